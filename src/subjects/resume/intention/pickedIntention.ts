import type { IntentionCategory, RegionNode } from '../../../records/resume.ts';
import { derived, valueCell } from '../../../state/index.ts';
import { type JobIntentionState, jobIntentionProvider } from '../JobIntentionController.ts';

/**
 * What was picked for the job intention and isn't saved yet. Each picker opens with null, which shows the stored choice:
 * whoever opens it has nothing to prepare.
 */
function picksOver<P>(storedIn: (intention: JobIntentionState) => readonly P[] | null) {
  const picked = valueCell<readonly P[] | null>(null);
  const shown = derived((ref): readonly P[] => ref.watch(picked) ?? storedIn(ref.watch(jobIntentionProvider)) ?? []);
  return { picked, shown };
}

export const { picked: pickedIntentionAreasProvider, shown: shownIntentionAreasProvider } = picksOver<RegionNode>(
  ({ areas }) => areas,
);
export const { picked: pickedIntentionPositionsProvider, shown: shownIntentionPositionsProvider } =
  picksOver<IntentionCategory>(({ positions }) => positions);

/** How a form shows what was picked. */
export const namesOf = (picks: readonly { readonly name: string | null }[] | null): string =>
  picks?.map(({ name }) => name ?? '').join(',') ?? '';
