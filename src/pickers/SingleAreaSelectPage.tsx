/*
 * Shows provinces at the left and the cities of the marked one at the right. Tapping a province
 * only swaps the state for that province's cities; tapping a row at the right, or the clear
 * action, closes the route with a node. The id that was passed in decides where the page opens and
 * which entries look picked.
 */
import { useState } from 'preact/hooks';
import { useRoute } from '../pages/index.ts';
import { RegionNode } from '../records/resume.ts';
import { Icon } from '../ui/Icon.tsx';
import { TextAction } from '../ui/TextAction.tsx';
import { initSelection, showProvince } from './areaSelection.ts';
import { GroupColumn } from './GroupColumn.tsx';
import { PickerPage } from './PickerPage.tsx';
import { type RegionEntry, RegionTable } from './RegionTable.ts';

/** One place for a search or a wish: a city, a whole province, or the whole country. Closes with a `RegionNode`. */
export function SingleAreaSelectPage({ areaId }: { areaId?: number | null }) {
  const route = useRoute();
  // The initializer runs on the first render only, so a later change of `areaId` moves the ticks
  // but not the marked province.
  const [{ selectedIndex, cities }, setState] = useState(() => initSelection(areaId));
  const province = RegionTable.provinces[selectedIndex];
  // Must stay below the hooks, which have to run in the same order on every render. It also
  // narrows the type for the callbacks that follow.
  if (!province) return null;

  // The parent id is that of the group on show, so a city taken from the group with value 0 gets
  // `pid` 0.
  const pickCity = ({ value, label }: RegionEntry) =>
    route.close(new RegionNode({ id: value, pid: province.value, name: label, level: 2 }));
  const pickProvince = () =>
    route.close(new RegionNode({ id: province.value, pid: 0, name: province.label, level: 1 }));
  // Clearing is a result too: it closes with id 0, unlike the cross of `PickerPage`, which closes
  // with nothing.
  const clear = () => route.close(new RegionNode({ id: 0, name: '全国' }));

  // A group is coloured as chosen only if `areaId` is the province itself, not one of its cities,
  // and never for value 0. The key on the right side rebuilds it for each province, so its scroll
  // position starts at the top again.
  return (
    <PickerPage title="选择城市地区" action={<TextAction label="清除" onClick={clear} />}>
      <div class="h-full flex border-t border-second">
        <GroupColumn
          groups={RegionTable.provinces.map((one) => ({ ...one, isChosen: one.value !== 0 && one.value === areaId }))}
          index={selectedIndex}
          onTap={(index) => setState(showProvince(index))}
        />
        <div key={selectedIndex} class="grow min-w-0 overflow-y-auto overscroll-contain">
          {province.value === 0 ? (
            <h2 class="h-50 px-20 flex items-center font-bold">{province.label}</h2>
          ) : (
            <AreaRow
              label={`全${province.label}`}
              isWhole
              isPicked={province.value === areaId}
              onClick={pickProvince}
            />
          )}
          {cities.map((city) => (
            <AreaRow
              key={city.value}
              label={city.label}
              isPicked={city.value === areaId}
              onClick={() => pickCity(city)}
            />
          ))}
        </div>
      </div>
    </PickerPage>
  );
}

interface AreaRowProps {
  label: string;
  /**
   * Sets the bold, slightly higher row for a whole province apart from its cities.
   */
  isWhole?: boolean;
  isPicked: boolean;
  onClick: () => void;
}

const AreaRow = ({ label, isWhole = false, isPicked, onClick }: AreaRowProps) => (
  <button
    type="button"
    aria-pressed={isPicked}
    class={`w-full pl-20 pr-10 flex items-center gap-10 text-left text-15 active:bg-subtle ${
      isWhole ? 'min-h-50 font-bold' : 'min-h-45'
    }`}
    onClick={onClick}
  >
    <span class="grow min-w-0 truncate">{label}</span>
    {isPicked && <Icon name="check" class="text-link" />}
  </button>
);
