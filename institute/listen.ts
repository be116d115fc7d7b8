import { once } from 'node:events';
import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { createAdaptorServer } from '@hono/node-server';

type Fetch = (request: Request) => Response | Promise<Response>;

export interface Listening {
  port: number;
  stop: () => Promise<void>;
}

/**
 * Listens on both addresses that "localhost" stands for, and on no other, so that nothing else can
 * answer in its place. Port 0 takes any free one.
 */
export async function listen(fetch: Fetch, port: number): Promise<Listening> {
  const first = await open(fetch, port, '127.0.0.1');
  const taken = (first.address() as AddressInfo).port;
  try {
    const second = await open(fetch, taken, '::1');
    return { port: taken, stop: () => close(first, second) };
  } catch (error) {
    const { code } = error as NodeJS.ErrnoException;
    // A machine without IPv6 has the first address only.
    if (code !== 'EADDRINUSE') return { port: taken, stop: () => close(first) };
    await close(first);
    if (port) throw error;
    return listen(fetch, port);
  }
}

async function open(fetch: Fetch, port: number, host: string) {
  const server = createAdaptorServer({ fetch }) as Server;
  server.listen(port, host);
  await once(server, 'listening');
  return server;
}

async function close(...servers: Server[]) {
  for (const server of servers) {
    server.close();
    server.closeAllConnections();
    await once(server, 'close');
  }
}
