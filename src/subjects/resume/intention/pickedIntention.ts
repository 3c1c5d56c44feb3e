import type { IntentionCategory, RegionNode } from '../../../records/resume.ts';
import { derived, valueCell } from '../../../state/index.ts';
import { jobIntentionProvider } from '../JobIntentionController.ts';

// What was picked for the job intention and isn't saved yet. Each picker opens with null, which shows the stored
// choice: whoever opens it has nothing to prepare.
export const pickedIntentionAreasProvider = valueCell<readonly RegionNode[] | null>(null);
export const pickedIntentionPositionsProvider = valueCell<readonly IntentionCategory[] | null>(null);

export const shownIntentionAreasProvider = derived(
  (ref) => ref.watch(pickedIntentionAreasProvider) ?? ref.watch(jobIntentionProvider).areas ?? [],
);
export const shownIntentionPositionsProvider = derived(
  (ref) => ref.watch(pickedIntentionPositionsProvider) ?? ref.watch(jobIntentionProvider).positions ?? [],
);

/** How a form shows what was picked. */
export const namesOf = (picks: readonly { readonly name: string | null }[] | null): string =>
  picks?.map(({ name }) => name ?? '').join(',') ?? '';
