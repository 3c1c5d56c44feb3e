import { toBase64 } from './bytes.ts';
import { standInFiles } from './filesStandIn.ts';
import { callHost } from './host.ts';

interface StoredFile {
  path: string;
  size: number;
}

export interface PickedFile extends StoredFile {
  name: string;
}

export interface PickOptions {
  /** Pictures come from the gallery, or from the camera; other files from the phone's documents. */
  from: 'gallery' | 'camera' | 'documents';
  multiple?: boolean;
  /** Without a dot; for documents. */
  extensions?: string[];
}

standInFiles();

const ask = <T>(method: string, args: object = {}, limit?: number) => callHost<T>('files', method, args, limit);

async function answered<T>(answer: Promise<T | null>, what: string): Promise<T> {
  const value = await answer;
  if (value === null) throw new Error(`the host gave no ${what}`);
  return value;
}

/**
 * A name for a file on this phone, made of one that came from elsewhere: it can't lead out of its folder, and it fits
 * into the 255 bytes that a name may have.
 */
export function sanitizeFileName(name: string): string {
  // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what is taken out
  const plain = name.replace(/[\s:]+/g, '_').replace(/[/\\\x00-\x1f\x7f]/g, '_');
  if (/^\.*$/.test(plain)) return '_';
  const dot = plain.lastIndexOf('.');
  const end = dot > 0 && plain.length - dot <= 10 ? plain.slice(dot) : '';
  return [...plain.slice(0, plain.length - end.length)].slice(0, 60).join('') + end;
}

/** The phone's files, by their absolute path. In a browser they last as long as the page. */
export const Files = {
  /** What the phone may clear at any time. */
  temporaryFolder: () => answered(ask<string>('temporaryFolder'), 'folder'),
  documentsFolder: () => answered(ask<string>('documentsFolder'), 'folder'),

  /** Every file below the folder, also in folders inside it. */
  list: async (folder: string) => (await ask<StoredFile[]>('list', { folder }, 0)) ?? [],
  exists: async (path: string) => (await ask<boolean>('exists', { path })) === true,
  /** An address that a picture or a request of the page can use. */
  url: (path: string) => answered(ask<string>('url', { path }), 'address'),
  read: async (path: string): Promise<Blob> => (await fetch(await Files.url(path))).blob(),

  /** Makes the folders that are missing, and replaces a file that is there. */
  async write(path: string, bytes: Uint8Array): Promise<void> {
    await ask('write', { path, bytes: toBase64(bytes) }, 0);
  },
  async copy(from: string, to: string): Promise<void> {
    await ask('copy', { from, to }, 0);
  },
  async delete(path: string): Promise<void> {
    await ask('delete', { path });
  },

  /** The phone's own picker; none when the person cancels. */
  pick: async (options: PickOptions): Promise<PickedFile[]> => (await ask<PickedFile[]>('pick', options, 0)) ?? [],
};
