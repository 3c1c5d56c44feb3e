/*
 * Shows the number of picks, with the limit if there is one, and a removable chip for each. It
 * holds no state: a chip disappears only when the parent passes a shorter list.
 */
import { haptic } from '../platform/haptics.ts';
import { Icon } from '../ui/Icon.tsx';

interface Props<P> {
  picks: readonly P[];
  /**
   * Null leaves the chip without text, and the spoken label then has only the verb.
   */
  labelOf: (pick: P) => string | null;
  /** None for a single choice. */
  limit?: number;
  /**
   * Gets the same object that stands in `picks`, so the parent may find it by identity.
   */
  onRemove: (pick: P) => void;
}

/** What is picked so far: a tap takes it back. */
export const PickedChips = <P,>({ picks, labelOf, limit, onRemove }: Props<P>) => (
  <div class="shrink-0 px-15 pb-8">
    <h2 class="text-18 font-semibold leading-[32px]">
      已选（<span class="text-link">{picks.length}</span>
      {limit !== undefined && `/${limit}`}）
    </h2>
    {picks.length > 0 && (
      // An open keyboard leaves no room for them.
      <ul class="pt-8 pb-4 flex flex-wrap gap-x-8 gap-y-12 [@media(max-height:460px)]:hidden">
        {picks.map((pick, i) => (
          <li key={i} class="max-w-full">
            <button
              type="button"
              aria-label={`移除 ${labelOf(pick) ?? ''}`}
              class="thumb max-w-full h-28 px-10 flex items-center gap-6 rounded-4 border-[0.7px] border-brand bg-tint text-12 font-semibold text-link active:opacity-60"
              onClick={() => {
                // The feedback comes before the callback, whatever the parent then does with the
                // pick.
                haptic('tap');
                onRemove(pick);
              }}
            >
              <span class="min-w-0 truncate">{labelOf(pick)}</span>
              <Icon name="close" size={12} strokeWidth={2.5} />
            </button>
          </li>
        ))}
      </ul>
    )}
  </div>
);
