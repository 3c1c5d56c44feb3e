import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { WebSocket, WebSocketServer } from 'ws';
import { personOf } from '../people/sessions.ts';
import { RELAYED } from './relay.ts';
import type { Service } from './service.ts';

/** Opens the app's sockets: to the service's own endpoints, or through to another host. */
export function createSocketRelay(service: Service) {
  const server = new WebSocketServer({ noServer: true });

  function open(request: IncomingMessage, socket: Duplex, head: Buffer, address: string) {
    const accept = (use: (client: WebSocket) => void) =>
      server.handleUpgrade(request, socket, head, (client) => {
        endOnError(client);
        use(client);
      });
    const refuse = (reason: string) => socket.end(`HTTP/1.1 ${reason}\r\nconnection: close\r\n\r\n`);
    if (!/^wss?:[^#]*$/.test(address) || !URL.canParse(address)) return refuse('400 Bad Request');
    const url = service.target(new URL(address));

    if (service.owns(url)) {
      const endpoint = service.openSocket(url);
      if (!endpoint) return refuse('404 Not Found');
      const query = Object.fromEntries(url.searchParams);
      return accept((client) => endpoint(client, { db: service.db, user: personOf(service.db, query.token), query }));
    }

    const away = new WebSocket(url, { headers: { [RELAYED]: '1' } });
    endOnError(away);
    const failed = () => refuse('502 Bad Gateway');
    away.once('error', failed);
    away.once('open', () => {
      away.off('error', failed);
      accept((client) => join(client, away));
    });
  }

  return {
    open,
    close() {
      for (const client of server.clients) client.terminate();
      server.close();
    },
  };
}

/** A frame that makes no sense ends the socket on which it came, and nothing else. */
const endOnError = (socket: WebSocket) => socket.on('error', () => socket.terminate());

function join(one: WebSocket, other: WebSocket) {
  for (const [from, to] of [
    [one, other],
    [other, one],
  ] as const) {
    from.on('message', (data, isBinary) => to.send(data, { binary: isBinary }));
    from.on('close', () => to.close());
    from.on('error', () => to.terminate());
  }
}
