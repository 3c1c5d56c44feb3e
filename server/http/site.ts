import { readFile } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join, normalize } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, gzip } from 'node:zlib';
import { typeOf } from './files.ts';

const compressors = { br: promisify(brotliCompress), gzip: promisify(gzip) };

/** Serves the built app; every address that is no file is a page of the app. */
export function createSite(distDir: string) {
  const kept = new Map<string, Promise<Buffer>>();
  const keep = (name: string, make: () => Promise<Buffer>): Promise<Buffer> => {
    if (!kept.has(name)) kept.set(name, make());
    return kept.get(name)!;
  };

  return async (request: IncomingMessage, response: ServerResponse, path: string): Promise<void> => {
    const name = extname(path) ? normalize(path) : '/index.html';
    const type = typeOf(name);
    let body: Buffer;
    try {
      body = await keep(name, () => readFile(join(distDir, name)));
    } catch {
      kept.delete(name);
      response.writeHead(404).end();
      return;
    }
    const accepted = `${request.headers['accept-encoding']}`;
    const encoding = /text|json|svg|wasm/.test(type) && (['br', 'gzip'] as const).find((way) => accepted.includes(way));
    if (encoding) {
      const plain = body;
      body = await keep(`${name} ${encoding}`, () => compressors[encoding](plain));
      response.setHeader('content-encoding', encoding);
    }
    response.writeHead(200, {
      'content-type': type,
      'content-length': body.length,
      vary: 'accept-encoding',
      // Built files carry a digest in their names.
      'cache-control': name.startsWith('/assets/') ? 'public, max-age=31536000, immutable' : 'no-cache',
    });
    response.end(body);
  };
}
