import { type RegionEntry, RegionTable } from './RegionTable.ts';
import { isProvinceCode } from './regionCodes.ts';

interface AreaSelectState {
  readonly selectedIndex: number;
  readonly cities: readonly RegionEntry[];
}

export const showProvince = (selectedIndex: number): AreaSelectState => ({
  selectedIndex,
  cities: RegionTable.citiesByProvince[selectedIndex] ?? [],
});

/** The province of an area and its cities; a city of no province falls back to the hot cities. */
export function initSelection(areaId: number | null | undefined): AreaSelectState {
  const index = areaId == null ? -1 : RegionTable.provinceIndexOf(areaId);
  if (index >= 0) return showProvince(index);
  return areaId == null || isProvinceCode(areaId) ? { selectedIndex: 0, cities: [] } : showProvince(0);
}
