/*
 * Holds the built-in tables to their known content in two ways. Counts and relations between
 * entries show what kind of thing has gone wrong, and a digest over the JSON text notices changes
 * that leave the counts alone, a different order included. Whoever changes a table on purpose has
 * to renew its expected counts and digest along with it.
 */
import { createHash } from 'node:crypto';
import { describe, expect, it } from 'vitest';
import { JobCategoryCatalogue } from './JobCategoryCatalogue.ts';
import { JobTitleCatalogue } from './JobTitleCatalogue.ts';
import { LunarCalendar } from './LunarCalendar.ts';
import { RegionTable } from './RegionTable.ts';
import { provinceCodeOf } from './regionCodes.ts';

// A digest stands for every code, name and place in a table: what is stored and sent refers to them.
const digest = (table: unknown) => createHash('sha256').update(JSON.stringify(table)).digest('hex').slice(0, 16);

describe('the work areas', () => {
  const { provinces, citiesByProvince } = RegionTable;
  // The list at index 0 belongs to no province: its hot places repeat entries of the other lists,
  // so it is left out to count each city once.
  const cities = citiesByProvince.slice(1).flat();

  it('holds every place under its province', () => {
    expect([provinces.length, citiesByProvince.length, cities.length]).toEqual([35, 35, 390]);
    expect(new Set(cities.map(({ value }) => value)).size).toBe(390);
    for (const [index, list] of citiesByProvince.entries()) {
      // A list must come down to a single province code, the one at the same index: 441900 gives
      // 440000.
      if (index)
        expect(new Set(list.map(({ value }) => provinceCodeOf(value)))).toEqual(new Set([provinces[index]?.value]));
    }
    // Compares whole entries, so a hot place must agree with its original in name as well as in
    // code.
    for (const hot of citiesByProvince[0] ?? []) expect(cities).toContainEqual(hot);
    expect(digest([provinces, citiesByProvince])).toBe('19f2e77d4bce43f0');
  });

  // 131000 belongs to 130000, since only the last four digits are dropped. Index 34 is the last of
  // 35.
  it.each([
    [441900, 19, '东莞 lies in 广东'],
    [131000, 3, 'a thousands digit makes no province'],
    [710900, 34, '台湾 stands last'],
    [999999, -1, 'no such province'],
  ])('finds the province of %i at %i: %s', (code, index) => {
    expect(RegionTable.provinceIndexOf(code)).toBe(index);
  });
});

describe('the addresses', () => {
  const { provinceNames, provinceCodes, citiesOfProvince, districtsOfCity } = RegionTable;

  it('holds the cities and districts of every province', () => {
    // Each text reads cities/districts, as "澳门 2/0" for two cities without any district.
    const counts = provinceNames.map((name) => {
      const cities = citiesOfProvince(name);
      return `${name} ${cities.length}/${cities.flatMap(({ code }) => districtsOfCity(code)).length}`;
    });
    const expected = [
      '北京 1/16, 天津 1/16, 河北省 11/173, 山西省 11/119, 内蒙 12/102, 辽宁省 14/100, 吉林省 9/60',
      '黑龙江省 13/132, 上海 1/17, 江苏省 13/101, 浙江省 11/91, 安徽省 16/105, 福建省 9/85, 江西省 11/100',
      '山东省 16/138, 河南省 18/174, 湖北省 17/99, 湖南省 14/122, 广东省 22/126, 广西 14/111, 海南省 19/7',
      '重庆 1/38, 四川省 21/183, 贵州省 9/88, 云南省 16/129, 西藏 7/74, 陕西省 10/107, 甘肃省 14/86',
      '青海省 8/43, 宁夏 5/22, 新疆 18/95, 台湾 22/371, 香港 3/18, 澳门 2/0',
    ];
    expect(counts.join(', ')).toBe(expected.join(', '));
    const table = provinceNames.map((name) => citiesOfProvince(name).map((city) => [city, districtsOfCity(city.code)]));
    expect(digest([provinceNames, provinceCodes, table])).toBe('9e9ac879d898d00e');
  });

  it('lists in the order of the codes', () => {
    const codes = provinceNames.flatMap((name) => citiesOfProvince(name)).map(({ code }) => code);
    const lists = [
      provinceCodes,
      codes,
      ...codes.map((code) => districtsOfCity(code).map((district) => district.code)),
    ];
    // The copy matters: `sort` works in place, and without the copy the list would be compared
    // with itself and pass in whatever order.
    for (const list of lists) expect(list).toEqual([...list].sort((a, b) => a - b));
  });

  it('knows a province by its stored name only, and a city without districts', () => {
    expect(citiesOfProvince('北京')).toEqual([{ name: '北京市', code: 110100 }]);
    // An unknown province, an unknown city code and a city without districts all answer with an
    // empty list, so a caller can't tell them apart by the result.
    expect([citiesOfProvince('北京市'), citiesOfProvince(''), districtsOfCity(441900), districtsOfCity(1)]).toEqual([
      [],
      [],
      [],
      [],
    ]);
  });
});

describe('the job categories', () => {
  const { groups, departments, positions } = JobCategoryCatalogue;

  it('holds every group, department and position', () => {
    expect([groups.length, departments.flat().length, positions.flat(2).length]).toEqual([12, 49, 314]);
    // Positions are nested by group and then by department; equal lengths keep them in step with
    // `departments`.
    expect(positions.map((group) => group.length)).toEqual(departments.map((group) => group.length));
    // Departments and positions share one range of values, so no number may stand for both.
    expect(new Set([...departments.flat(), ...positions.flat(2)].map(({ value }) => value)).size).toBe(49 + 314);
    expect(digest([groups, departments, positions])).toBe('175ab5e56316b521');
  });
});

describe('the job titles', () => {
  const { departmentList, titleGroups, titlesOfDepartment } = JobTitleCatalogue;

  it('holds every department and title', () => {
    // These are 27 groups for 55 departments, so the two lists can't be paired by index.
    expect(titleGroups.map((group) => group.length).join()).toBe(
      '27,16,23,8,17,10,5,7,5,7,8,14,14,7,12,22,8,25,7,15,35,9,13,17,11,18,1',
    );
    expect(departmentList).toHaveLength(55);
    expect(digest([departmentList, titleGroups])).toBe('9eb538df726f748e');
  });

  it('offers titles under every department, and the right ones', () => {
    const titles = new Map(departmentList.map(({ label, value }) => [label, titlesOfDepartment(value)]));
    // Keeps the departments without titles, so that a failure names them.
    expect([...titles].filter(([, offered]) => !offered.length)).toEqual([]);
    expect(titles.get('内科')?.[0]).toEqual({ value: 10011, label: '内科', text: '内科医生' });
    expect(titles.get('护理')?.[0]).toEqual({ value: 10079, label: '护理部', text: '护士' });
    expect(titles.get('药房/药店')?.map(({ text }) => text)).toContain('药师/执业药师');
    expect(titles.get('IVD研发')?.[0]).toEqual({ value: 10427, label: 'IVD研发', text: '诊断试剂研发' });
  });
});

describe('the lunar years', () => {
  const { monthInfoTable, newYearTable, dayNumber } = LunarCalendar;
  // A packed date has the day in the lowest 5 bits, the month in the next 4 and the year above:
  // year 2024, month 2, day 10 make 2024 * 512 + 2 * 32 + 10 = 1036362.
  const newYearOf = (index: number) => {
    const packed = newYearTable[index] ?? 0;
    return dayNumber(packed >> 9, (packed >> 5) & 15, packed & 31);
  };

  it('joins each year to the next one without a gap', () => {
    expect([monthInfoTable.length, newYearTable.length]).toEqual([225, 225]);
    expect(monthInfoTable.slice(1).filter((info) => info >> 13)).toHaveLength(82);
    // Stops at 223, because the last entry, 224, has no next new year to measure against.
    for (let index = 1; index < 224; index++) {
      const info = monthInfoTable[index] ?? 0;
      // The low 13 bits mark the months of 30 days; with the zeros removed, the length of the text
      // is their number.
      const longMonths = (info & 0x1fff).toString(2).replaceAll('0', '').length;
      // A set bit above those 13 means a thirteenth month. Twelve months with 6 long ones give 348
      // + 6 = 354 days, thirteen with 7 give 377 + 7 = 384.
      const days = 29 * (info >> 13 ? 13 : 12) + longMonths;
      expect([index, newYearOf(index + 1) - newYearOf(index)]).toEqual([index, days]);
    }
    expect(digest([monthInfoTable, newYearTable])).toBe('091744f7d5478f70');
  });
});
