import { Service, inject } from '@angular/core';
import { type ApiResponse, Requests } from '../core/requests';
import { settings } from '../settings';

/** What a place is called. Most places lack some of it. */
interface FoundAddress extends Partial<ApiResponse> {
  address?: {
    road?: string;
    neighbourhood?: string;
    suburb?: string;
    city?: string;
    town?: string;
    village?: string;
  };
}

/** Asks the address service what is at a place. */
@Service()
export class AddressProvider {
  private readonly requests = inject(Requests);

  find({ latitude, longitude }: { latitude: string; longitude: string }, language: string) {
    const address = new URL(settings.addressService);
    address.searchParams.set('format', 'jsonv2');
    address.searchParams.set('lat', latitude);
    address.searchParams.set('lon', longitude);
    address.searchParams.set('accept-language', language);
    return this.requests.get<FoundAddress>(address.href);
  }
}

/** Street, part of the town, and town, in one line. */
export function addressLine({ address = {} }: FoundAddress) {
  const { road, suburb, neighbourhood, city, town, village } = address;
  return [road, suburb ?? neighbourhood, city ?? town ?? village].filter(Boolean).join(' ');
}
