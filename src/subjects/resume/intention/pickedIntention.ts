import type { IntentionCategory, RegionNode } from '../../../records/resume.ts';
import { derived, valueCell } from '../../../state/index.ts';
import { type JobIntentionState, jobIntentionProvider } from '../JobIntentionController.ts';

interface Pick {
  readonly id: number | null;
}

/**
 * What was picked for the job intention and isn't saved yet. Each picker opens with null, which shows the stored choice:
 * whoever opens it has nothing to prepare. What was picked before the resume had come is added to what it has.
 */
function picksOver<P extends Pick>(storedIn: (intention: JobIntentionState) => readonly P[] | null) {
  const picked = valueCell<readonly P[] | null>(null);
  const isEarly = valueCell(false);
  const shown = derived((ref): readonly P[] => {
    const stored = storedIn(ref.watch(jobIntentionProvider)) ?? [];
    const picks = ref.watch(picked);
    if (!picks) return stored;
    return ref.watch(isEarly) ? [...stored.filter(({ id }) => !picks.some((pick) => pick.id === id)), ...picks] : picks;
  });
  const replace = (picks: readonly P[]): void => {
    isEarly.holder.setState(storedIn(jobIntentionProvider.read()) === null);
    picked.holder.setState(picks);
  };
  return { picked, shown, replace };
}

export const {
  picked: pickedIntentionAreasProvider,
  shown: shownIntentionAreasProvider,
  replace: replaceIntentionAreas,
} = picksOver<RegionNode>(({ areas }) => areas);
export const {
  picked: pickedIntentionPositionsProvider,
  shown: shownIntentionPositionsProvider,
  replace: replaceIntentionPositions,
} = picksOver<IntentionCategory>(({ positions }) => positions);

/** How a form shows what was picked. */
export const namesOf = (picks: readonly { readonly name: string | null }[] | null): string =>
  picks?.map(({ name }) => name ?? '').join(',') ?? '';
