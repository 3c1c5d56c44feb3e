/*
 * Builds the province and city lists of the area picker from two cells: the areas shown as picked
 * and the index of the open province. The holder watches both, and its methods write to these
 * cells instead of changing its own state, so each change comes back as freshly built lists. The
 * toggles answer whether the pick was taken.
 */
import { type RegionEntry, RegionTable } from '../../../pickers/RegionTable.ts';
import { isProvinceCode, provinceCodeOf } from '../../../pickers/regionCodes.ts';
import { togglePick, withoutPick } from '../../../pickers/togglePick.ts';
import { RegionNode } from '../../../records/resume.ts';
import { pageHolder, type Ref, StateHolder, valueCell } from '../../../state/index.ts';
import { pickedIntentionAreasProvider, shownIntentionAreasProvider } from './pickedIntention.ts';

export const AREA_LIMIT = 5;

/** The province whose cities are shown; 0 stands for the hot cities. */
export const intentionProvinceIndexProvider = valueCell(0);

export interface ProvinceRow extends RegionEntry {
  /** How many of its cities are picked; 1 when it is picked as a whole. */
  readonly count: number;
  readonly isSelect: boolean;
}

export interface CityRow extends RegionEntry {
  readonly parent_id: number;
  readonly isSelect: boolean;
  /** Its whole province is picked. */
  readonly disabled: boolean;
}

interface IntentionCityPickerState {
  readonly provinces: readonly ProvinceRow[];
  readonly cities: readonly CityRow[];
}

function buildLists(areas: readonly RegionNode[], provinceIndex: number): IntentionCityPickerState {
  const ids = new Set(areas.map(({ id }) => id ?? 0));
  // Counts picked ids, not the rows on show, so 440100 and 441900 give Guangdong 2 while another
  // province is open.
  const citiesIn = (province: number) =>
    [...ids].filter((id) => !isProvinceCode(id) && provinceCodeOf(id) === province).length;
  return {
    provinces: RegionTable.provinces.map((province) => {
      const isSelect = ids.has(province.value) && province.value !== 0;
      return { ...province, isSelect, count: isSelect ? 1 : citiesIn(province.value) };
    }),
    cities: (RegionTable.citiesByProvince[provinceIndex] ?? []).map((city) => {
      // Taken from the city's own code, because the hot cities mix provinces: 440100 gives 440000.
      const parent_id = provinceCodeOf(city.value);
      const disabled = ids.has(parent_id);
      // A picked province outranks its cities: with 110000 and 110100 both picked, Beijing's row
      // is disabled and not selected.
      return { ...city, parent_id, disabled, isSelect: !disabled && ids.has(city.value) };
    }),
  };
}

/** Up to five areas to work in: cities, or whole provinces in place of theirs. Made anew with every change. */
class IntentionCityPickerNotifier extends StateHolder<IntentionCityPickerState> {
  constructor(ref: Ref) {
    super(ref, buildLists(ref.watch(shownIntentionAreasProvider), ref.watch(intentionProvinceIndexProvider)));
  }

  /**
   * The index is a position in the province list, not a region code.
   */
  selectProvince = (index: number): void => intentionProvinceIndexProvider.holder.setState(index);

  /** False when five areas are picked already. */
  toggleCity = ({ value, parent_id, label }: CityRow): boolean =>
    this.toggle(new RegionNode({ id: value, pid: parent_id, name: label, level: 3 }));

  toggleWholeProvince = (): boolean => {
    const index = this.ref.read(intentionProvinceIndexProvider);
    const province = this.state.provinces[index];
    // The hot cities can't be picked as a whole. Nothing was refused, so the answer is true.
    if (!index || !province) return true;
    const node = new RegionNode({ id: province.value, pid: 0, name: province.label, level: 1 });
    // The cities on show belong to this province and give way to it: 440100, 9, 440300 become 9,
    // 440000.
    return this.toggle(node, this.state.cities);
  };

  removeArea = (area: RegionNode): void =>
    pickedIntentionAreasProvider.holder.setState(withoutPick(this.ref.read(shownIntentionAreasProvider), area));

  private toggle(node: RegionNode, parts?: readonly CityRow[]): boolean {
    // Starts from the shown areas, so the first tap builds on the stored choice. Null means
    // refused and leaves the cell as it was.
    const picks = togglePick(this.ref.read(shownIntentionAreasProvider), node, AREA_LIMIT, parts);
    if (picks) pickedIntentionAreasProvider.holder.setState(picks);
    return picks !== null;
  }
}

export const intentionCityPickerProvider = pageHolder((ref) => new IntentionCityPickerNotifier(ref));
