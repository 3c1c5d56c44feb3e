import { RegionTable } from '../../src/pickers/RegionTable.ts';
import type { Fields } from '../http/endpoints.ts';
import { codes } from './filters.ts';

const { provinces, citiesByProvince } = RegionTable;

export const cityNames = new Map(citiesByProvince.flat().map(({ value, label }) => [value, label]));
const provinceNames = new Map(
  RegionTable.provinceCodes.map((code, index) => [code, RegionTable.provinceNames[index]!]),
);

export const placeOf = ({ province_id, city_id, area_id }: Fields) => ({
  province_name: provinceNames.get(province_id) ?? '',
  city_name: cityNames.get(city_id) ?? '',
  area_name: RegionTable.districtsOfCity(city_id).find(({ code }) => code === area_id)?.name ?? '',
});

const COUNTRY = { code: 0, name: '全国' };

/** An area and what lies around it, step by step: a district's city and province, a city's province, then the country. */
export function areaFrom(code: number, steps: number): { code: number; name: string } {
  const province = code - (code % 10_000);
  const city = code - (code % 100);
  const around = code === province ? [COUNTRY] : [{ code: province, name: provinceNames.get(province) ?? '' }];
  if (code !== city) around.unshift({ code: city, name: cityNames.get(city) ?? '' });
  return steps === 0 ? { code, name: '' } : (around[steps - 1] ?? COUNTRY);
}

export const liesIn = (company: Fields, area: number) =>
  area === 0 || [company.province_id, company.city_id, company.area_id].includes(area);

/** The provinces and cities that a text of codes names. */
export const areasOf = (text: unknown) =>
  codes(text).flatMap((id) => {
    const province = provinces.find(({ value }) => value === id);
    if (province) return [{ id, pid: 0, name: province.label, level: 1 }];
    const at = citiesByProvince.findLastIndex((cities) => cities.some(({ value }) => value === id));
    const city = citiesByProvince[at]?.find(({ value }) => value === id);
    return city ? [{ id, pid: provinces[at]?.value ?? 0, name: city.label, level: 2 }] : [];
  });
