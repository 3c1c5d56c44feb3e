/*
 * Draws the rounded bar that both guest pages share: a button for the area, a thin divider, and
 * whatever the caller passes as children. It keeps no state; a picked area goes to onPickArea and
 * shows only once the caller hands it back as `area`.
 */
import type { ComponentChildren } from 'preact';
import { pushSlideUpRoute } from '../pages/index.ts';
import { SingleAreaSelectPage } from '../pickers/pages.ts';
import type { RegionNode } from '../records/resume.ts';
import { Icon } from '../ui/Icon.tsx';

interface Props {
  /**
   * Null shows as 全国 and opens the picker with areaId 0.
   */
  area: RegionNode | null;
  onPickArea: (area: RegionNode) => void;
  children: ComponentChildren;
}

/** Where a guest looks for work, and beside it for what. */
export function GuestSearchBar({ area, onPickArea, children }: Props) {
  const choose = async () => {
    const picked = await pushSlideUpRoute<RegionNode>(<SingleAreaSelectPage areaId={area?.id ?? 0} />);
    // Leaving the picker without a choice keeps the area as it was.
    if (picked) onPickArea(picked);
  };
  return (
    <div class="h-44 flex items-center rounded-22 bg-chip text-14">
      <button
        type="button"
        aria-label={`地区：${area?.name || '全国'}`}
        class="shrink-0 max-w-100 h-full pl-15 pr-8 flex items-center gap-2 active:opacity-50"
        onClick={choose}
      >
        <span class="truncate">{area?.name || '全国'}</span>
        <Icon name="chevronDown" size={14} class="text-tertiary" />
      </button>
      <span class="shrink-0 w-1 h-16 bg-outline" />
      {children}
    </div>
  );
}
