/*
 * Keeps files in a map from path to object URL and size, so that the `files` channel works without
 * a phone. The handlers and the picker share this map: `storeFile` and `remove` change it, and
 * `addressOf` leads to the bytes. Folders exist only as prefixes of paths.
 */
import { fromBase64 } from './bytes.ts';
import { contentTypeOf } from './contentTypes.ts';
import type { PickedFile, PickOptions } from './files.ts';
import { HostError, standInByDefault } from './host.ts';

/** Each file's own address, while the engine holds its bytes. */
const files = new Map<string, { address: string; size: number }>();

export function storeFile(path: string, content: Blob): void {
  // Revokes the old address first; replacing the entry alone would leave the old bytes held.
  remove(path);
  files.set(path, { address: URL.createObjectURL(content), size: content.size });
}

function remove(path: string): void {
  const file = files.get(path);
  if (file) URL.revokeObjectURL(file.address);
  files.delete(path);
}

function addressOf(path: string): string {
  const file = files.get(path);
  if (!file) throw new HostError('not_found', path);
  return file.address;
}

/** Plays the phone's files in a browser and in tests. */
export function standInFiles(): void {
  const handlers = {
    temporaryFolder: () => '/temporary',
    documentsFolder: () => '/documents',
    // The added slash keeps neighbours out: `/documents` finds `/documents/a/b.txt`, but not
    // `/documents2/c.txt`.
    list: ({ folder }: { folder: string }) =>
      [...files].filter(([path]) => path.startsWith(`${folder}/`)).map(([path, { size }]) => ({ path, size })),
    exists: ({ path }: { path: string }) => files.has(path),
    url: ({ path }: { path: string }) => addressOf(path),
    write: ({ path, bytes }: { path: string; bytes: string }) =>
      storeFile(path, new Blob([fromBase64(bytes)], { type: contentTypeOf(path) })),
    // The bytes are read in full before `storeFile` removes anything, so a file can be copied onto
    // itself.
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
    // `Files.pick` waits without a limit, so cancelling has to settle the promise too.
    input.addEventListener('cancel', () => resolve([]));
    input.addEventListener('change', () => {
      const picked = [...(input.files ?? [])].map((file) => {
        // A fresh folder for each file lets picked files of the same name stand side by side.
        const path = `/temporary/picked/${crypto.randomUUID()}/${file.name}`;
        storeFile(path, file);
        return { path, name: file.name, size: file.size };
      });
      resolve(picked);
    });
    input.click();
  });
}
