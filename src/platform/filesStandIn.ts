import { fromBase64 } from './bytes.ts';
import { contentTypeOf } from './contentTypes.ts';
import type { PickedFile, PickOptions } from './files.ts';
import { HostError, standInByDefault } from './host.ts';

/** Each file's own address; the engine holds its bytes. */
const addresses = new Map<string, string>();

export function storeFile(path: string, content: Blob): void {
  remove(path);
  addresses.set(path, URL.createObjectURL(content));
}

function remove(path: string): void {
  const address = addresses.get(path);
  if (address) URL.revokeObjectURL(address);
  addresses.delete(path);
}

function addressOf(path: string): string {
  const address = addresses.get(path);
  if (!address) throw new HostError('not_found', path);
  return address;
}

/** Plays the phone's files in a browser and in tests. */
export function standInFiles(): void {
  const handlers = {
    temporaryFolder: () => '/temporary',
    documentsFolder: () => '/documents',
    exists: ({ path }: { path: string }) => addresses.has(path),
    url: ({ path }: { path: string }) => addressOf(path),
    write: ({ path, bytes }: { path: string; bytes: string }) =>
      storeFile(path, new Blob([fromBase64(bytes)], { type: contentTypeOf(path) })),
    copy: async ({ from, to }: { from: string; to: string }) =>
      storeFile(to, await (await fetch(addressOf(from))).blob()),
    delete: ({ path }: { path: string }) => remove(path),
    pick,
  };
  standInByDefault('files', handlers as Record<string, (args: unknown) => unknown>);
}

function pick({ from, multiple = false, extensions = [] }: PickOptions): Promise<PickedFile[]> {
  const input = document.createElement('input');
  input.type = 'file';
  input.multiple = multiple;
  input.accept = from === 'documents' ? extensions.map((one) => `.${one}`).join() : 'image/*';
  if (from === 'camera') input.capture = 'environment';
  return new Promise((resolve) => {
    input.addEventListener('cancel', () => resolve([]));
    input.addEventListener('change', () => {
      const picked = [...(input.files ?? [])].map((file) => {
        const path = `/temporary/picked/${crypto.randomUUID()}/${file.name}`;
        storeFile(path, file);
        return { path, name: file.name, size: file.size };
      });
      resolve(picked);
    });
    input.click();
  });
}
