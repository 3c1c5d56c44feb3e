import { Files } from '../platform/files.ts';

const UNITS = ['B', 'K', 'M', 'G'];

/** "1.50K"; 1024 of a unit are still told in that unit. */
export function formatCacheSize(bytes: number): string {
  let [size, unit] = [bytes, 0];
  while (size > 1024 && unit < UNITS.length - 1) {
    size /= 1024;
    unit++;
  }
  return `${size.toFixed(2)}${UNITS[unit]}`;
}

const cachedFiles = async () => Files.list(await Files.temporaryFolder());

export async function measureCache(): Promise<number> {
  const files = await cachedFiles();
  return files.reduce((sum, { size }) => sum + size, 0);
}

/** What can't be deleted stays; the rest goes all the same. */
export async function clearCache(): Promise<void> {
  const deletions = (await cachedFiles()).map(({ path }) => Files.delete(path));
  for (const result of await Promise.allSettled(deletions))
    if (result.status === 'rejected') console.log(`[cache] a file stays: ${result.reason}`);
}
