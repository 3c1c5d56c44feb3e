import { JobCategoryCatalogue } from '../../src/pickers/JobCategoryCatalogue.ts';
import { RegionTable } from '../../src/pickers/RegionTable.ts';

const ids = (text: unknown): number[] =>
  String(text ?? '')
    .split(',')
    .filter(Boolean)
    .map(Number);

const { departments, positions } = JobCategoryCatalogue;

/** The positions that a text of ids names, as a resume holds them. */
export const positionsOf = (text: unknown) =>
  ids(text).flatMap((id) =>
    positions.flatMap((group, g) =>
      group.flatMap((department, d) =>
        department
          .filter(({ value }) => value === id)
          .map(({ label }) => ({ id, pid: departments[g]?.[d]?.value ?? 0, name: label, level: 3 })),
      ),
    ),
  );

const { provinces, citiesByProvince } = RegionTable;

/** The provinces and cities that a text of codes names. */
export const areasOf = (text: unknown) =>
  ids(text).flatMap((id) => {
    const province = provinces.find(({ value }) => value === id);
    if (province) return [{ id, pid: 0, name: province.label, level: 1 }];
    const at = citiesByProvince.findLastIndex((cities) => cities.some(({ value }) => value === id));
    const city = citiesByProvince[at]?.find(({ value }) => value === id);
    return city ? [{ id, pid: provinces[at]?.value ?? 0, name: city.label, level: 2 }] : [];
  });
