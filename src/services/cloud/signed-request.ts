import { settings } from '../../settings';

export interface CloudKeys {
  accessKeyId: string;
  secretAccessKey: string;
}

/** Sends a request with the signature by which the cloud knows whose it is. */
export async function sendSigned(
  service: 's3' | 'rekognition',
  keys: CloudKeys,
  address: string,
  request: RequestInit,
) {
  const { AwsClient } = await import('aws4fetch');
  const client = new AwsClient({ ...keys, service, region: settings.cloudRegion, retries: 0 });
  return client.fetch(address, request);
}
