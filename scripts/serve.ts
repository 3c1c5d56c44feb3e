import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { createServer, type Plugin } from 'vite';
import { attachSockets, middleware } from '../server/http/main.ts';
import { createService } from '../server/http/service.ts';

/**
 * The app as it is being written and the local service, at one address. Port 0 takes a free one.
 * Without `live`, a file that changes meanwhile doesn't reload the page.
 */
export async function serveDev(port: number, { live = true } = {}): Promise<{ url: string; close(): Promise<void> }> {
  const service = createService();
  const localService: Plugin = {
    name: 'local-service',
    configureServer({ middlewares, httpServer }) {
      middlewares.use(middleware(service));
      attachSockets(service, httpServer as Server);
    },
  };
  const vite = await createServer({
    plugins: [localService],
    logLevel: 'warn',
    server: { port, host: '127.0.0.1', strictPort: true, ...(!live && { hmr: false, watch: null }) },
  });
  await vite.listen();
  const address = vite.httpServer?.address() as AddressInfo;
  return { url: `http://127.0.0.1:${address.port}`, close: () => vite.close() };
}
