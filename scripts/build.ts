import { rmSync } from 'node:fs';
import { mkdtemp } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build } from 'vite';

/**
 * Builds the app into a folder of its own, so that two runs never disturb each other; it goes when the process ends.
 * Any mode but `production` has the gallery in it.
 */
export async function buildApp(mode = 'production'): Promise<string> {
  const outDir = await mkdtemp(join(tmpdir(), 'lanxiutong-'));
  process.on('exit', () => rmSync(outDir, { recursive: true, force: true }));
  await build({ mode, logLevel: 'warn', build: { outDir, emptyOutDir: true } });
  return outDir;
}
