// Holds the directions in which the folders may import each other, and who loads (docs/architecture.md says why).
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative, sep } from 'node:path';

/**
 * The order is the rule: a folder reads only those before it, so `net` may read platform, records
 * and state.
 */
const kit = ['platform', 'records', 'state', 'net', 'pages', 'ui', 'pickers', 'subjects'];
const rooms = [
  ...['auth', 'onboarding', 'jobs', 'applications', 'announcements', 'resume', 'attachments'],
  ...['ai', 'im', 'employer', 'interviews', 'billing', 'settings'],
];
/**
 * Replaces that rule for these folders: `state` stands after platform, yet may read records only.
 */
const readsLess: Record<string, string[]> = { platform: [], records: [], state: ['records'] };

const root = join(import.meta.dirname, '..');
/**
 * The first half finds import and export statements, the second `import('…')`. Only a `type` right
 * after the keyword counts: `import { type A }` is still a static load.
 */
const importPattern =
  /^\s*(?:import|export)\s+(type\s)?(?:[^'"`;]*?\sfrom\s+)?['"]([^'"]+)['"]|\b(import)\(\s*['"]([^'"]+)['"]/gm;

/**
 * Takes paths from the root with forward slashes, and gives the first broken rule or undefined.
 */
function findFault(file: string, target: string, loaded: 'type' | 'static' | 'on demand'): string | undefined {
  const [top, row = ''] = file.split('/');
  const [targetTop, targetRow = ''] = target.split('/');
  // Stands first, so that it binds the service and src/app too.
  if (targetRow === 'net' && row !== 'net' && target !== 'src/net/index.ts') return 'use src/net/index.ts';
  if (top === 'server') {
    const isView = targetTop === 'src' && (target.endsWith('.tsx') || ['pages', 'ui', 'app'].includes(targetRow));
    if (isView) return 'the service knows no views';
    const isList = /^server\/(\w+\/endpoints|rooms)\.ts$/.test(file);
    // hasEndpoints comes last because it reads the target from disk.
    return targetTop === 'server' && loaded !== 'type' && !isList && hasEndpoints(target)
      ? `endpoints are read by the list of their room only: move what both need to server/${targetRow}/data.ts`
      : undefined;
  }
  if (targetTop !== 'src') return `the app can't reach ${targetTop}/`;
  if (row === 'app') return undefined;
  // Both src/jobs/pages.ts and anything in src/jobs/pages/ are front doors.
  const isFrontDoor = rooms.includes(targetRow) && /^src\/\w+\/pages(\.ts)?$/.test(target);
  if (rooms.includes(row)) {
    // Holds for its own room as well: src/jobs/pages.ts may not load a view of src/jobs
    // statically, or whoever imports the door would load the room with it.
    if (/^src\/\w+\/pages\.ts$/.test(file) && loaded === 'static' && rooms.includes(targetRow) && !isFrontDoor)
      return "a front door loads its room on demand: use import('…'), or import type";
    if (row === targetRow || kit.includes(targetRow) || isFrontDoor) return undefined;
    return rooms.includes(targetRow)
      ? `rooms meet at their front doors only: use src/${targetRow}/pages.ts, or move what both need to src/subjects`
      : `a room reads from ${kit.join(', ')} only`;
  }
  if (!kit.includes(row)) return `src/${row} is no known folder: add it to scripts/check-imports.ts`;
  const readable = readsLess[row] ?? kit.slice(0, kit.indexOf(row));
  if (row === targetRow || readable.includes(targetRow)) return undefined;
  return `${row} reads from ${readable.join(', ') || 'itself'} only`;
}

const hasEndpoints = (file: string) => /^export const \w+: Endpoints\b/m.test(readFileSync(join(root, file), 'utf8'));

let faults = 0;
function report(file: string, code: string, index: number, fault: string) {
  faults++;
  // The line number is the count of line breaks before the index, plus one.
  console.error(`${file}:${code.slice(0, index).split('\n').length} ${fault}.`);
}

for (const folder of ['src', 'server']) {
  for (const entry of readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })) {
    const file = `${folder}/${entry.split(sep).join('/')}`;
    // A test may bring together whatever it needs.
    if (!/\.tsx?$/.test(file) || /\.test\.tsx?$/.test(file)) continue;
    const code = readFileSync(join(root, file), 'utf8');
    const ownLoad = code.indexOf('PageStatus.busyState');
    if (ownLoad >= 0 && [...rooms, 'subjects'].includes(file.split('/')[1]!))
      report(file, code, ownLoad, 'loads by itself: a LoadedHolder or a PagedList knows what it was begun over');
    for (const match of code.matchAll(importPattern)) {
      const [, isType, from, isCall, called] = match;
      // Exactly one of the two is set, depending on which half of the pattern matched.
      const specifier = from ?? called!;
      if (!specifier.startsWith('.')) continue;
      const target = relative(root, join(root, dirname(file), specifier))
        .split(sep)
        .join('/');
      const fault = findFault(file, target, isType ? 'type' : isCall ? 'on demand' : 'static');
      // A match may begin with blank lines, so the index moves on to its first visible character.
      if (fault) report(file, code, match.index + match[0].search(/\S/), `imports ${target}: ${fault}`);
    }
  }
}
// Leaves only now, so that one run prints all faults.
if (faults > 0) process.exit(1);
