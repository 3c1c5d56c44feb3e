import { provinceCodeOf } from './regionCodes.ts';
import areas from './tables/areas.json';
import divisions from './tables/divisions.json';

export interface RegionEntry {
  readonly value: number;
  readonly label: string;
}

export interface RegionOption {
  readonly name: string;
  readonly code: number;
}

const ROOT = 86;

const childrenOf = (code: number): RegionOption[] =>
  Object.entries((divisions as Record<string, Record<string, string>>)[code] ?? {}).map(([child, name]) => ({
    name,
    code: Number(child),
  }));

const provinces = childrenOf(ROOT);

/**
 * Two tables that don't line up. Work areas (`provinces`, `citiesByProvince`) have short names, hot cities at index 0
 * and Taiwan last; addresses (`provinceNames` and what follows) go down to districts. Pass from one to the other by
 * code, never by index or name.
 */
export const RegionTable = {
  provinces: areas.map(({ value, label }): RegionEntry => ({ value, label })) as readonly RegionEntry[],
  citiesByProvince: areas.map(({ cities }) => cities) as readonly (readonly RegionEntry[])[],

  /** The place in `provinces` of the province that a work area belongs to, or -1. */
  provinceIndexOf: (code: number) => {
    const province = provinceCodeOf(code);
    return RegionTable.provinces.findIndex(({ value }) => value === province);
  },

  provinceNames: provinces.map(({ name }) => name) as readonly string[],
  provinceCodes: provinces.map(({ code }) => code) as readonly number[],

  citiesOfProvince: (provinceName: string) => {
    const province = provinces.find(({ name }) => name === provinceName);
    return province ? childrenOf(province.code) : [];
  },

  districtsOfCity: (cityCode: number) => childrenOf(cityCode),
};
