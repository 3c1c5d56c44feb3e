/*
 * Pins down the rules behind the wheels without drawing a sheet: columns are opened and turned as
 * plain values, and what they show is read back with `chosenIn`. The cases cover trees of texts,
 * regions, text sizes, years of study and the days offered for an interview. The region cases run
 * on the real table, so their names and codes must exist there.
 */
import { afterEach, describe, expect, it } from 'vitest';
import { chosenIn, openCascade, turnCascade } from './cascade.ts';
import { interviewDays } from './interviewCalendar.ts';
import { type OptionTree, optionsInTree, textSizeOf } from './optionPickers.ts';
import { openRegions, turnRegions } from './regionPicker.ts';
import { endYearsOf, openStudyYears, startYearsUntil, startYearText, withStartYear } from './studyYears.ts';

describe('linked wheels', () => {
  const kinds = ['本科', '专升本'];
  // The branches end at different depths: "10" and "08" in a list, "硕士" in a single text, "本科"
  // only at a third wheel. "10" is the first key, so an unmatched first wheel lands on it.
  const tree: OptionTree = new Map<string, OptionTree>([
    ['10', ['00', '30']],
    ['08', ['00', '15', '30']],
    ['硕士', '硕士学位'],
    ['本科', new Map([['学士学位', kinds]])],
  ]);
  const open = (...initial: string[]) =>
    openCascade(
      optionsInTree(tree),
      initial.map((text) => (option) => option === text),
    );

  // A text that isn't offered falls back to the first row of its own wheel, and the wheels before
  // it keep their choice: "08" with "45" opens on "08", "00".
  it.each([
    [
      ['08', '30'],
      ['08', '30'],
    ],
    [
      ['08', '45'],
      ['08', '00'],
    ],
    [
      ['', ''],
      ['10', '00'],
    ],
    [
      ['08', '15', '本科'],
      ['08', '15', ''],
    ],
    [
      ['硕士', '', '本科'],
      ['硕士', '硕士学位', ''],
    ],
    [
      ['本科', '', '专升本'],
      ['本科', '学士学位', '专升本'],
    ],
  ])('open %j on %j', (initial, shown) => {
    expect(chosenIn(open(...initial))).toEqual(shown);
  });

  it('start anew to the right of the turned one, and keep what lies to its left', () => {
    // Row 1 of the first wheel is "08", the second key. The third wheel stays, with an empty text,
    // since "08" ends after two.
    const turned = turnCascade(optionsInTree(tree), open('本科', '学士学位', '专升本'), 0, 1);
    expect(chosenIn(turned)).toEqual(['08', '00', '']);
    expect(chosenIn(turnCascade(optionsInTree(tree), turned, 1, 2))).toEqual(['08', '30', '']);
  });
});

describe('regions', () => {
  const names = (columns: ReturnType<typeof openRegions>) => chosenIn(columns).map((region) => region?.name);

  // "北京市" is no stored province name; it lands on "北京" because that is the first row. A district
  // code of 0 still brings the third wheel, and 东莞市 leaves that wheel without a choice.
  it.each([
    [{ provinceCode: 440000, cityCode: 440300, districtCode: 440305 }, ['广东省', '深圳市', '南山区']],
    [{ provinceName: '北京市', cityName: '北京市' }, ['北京', '北京市']],
    [{ provinceCode: 440000, cityCode: 441900, districtCode: 1 }, ['广东省', '东莞市', undefined]],
    [{ provinceCode: 999999, districtCode: 0 }, ['北京', '北京市', '东城区']],
    [{}, ['北京', '北京市']],
  ])('open %j on %j', (initial, shown) => {
    expect(names(openRegions(initial))).toEqual(shown);
  });

  it('have no third place in a city without districts', () => {
    const columns = openRegions({ provinceCode: 440000, districtCode: 440305 });
    const macau = columns[0]?.options.findIndex(({ name }) => name === '澳门') ?? -1;
    expect(names(turnRegions(columns, 0, macau))).toEqual(['澳门', '澳门半岛', undefined]);
  });

  // The names have 3, 7, 11 and 15 characters, one for each size. The extra 2 isn't added to the
  // full size of 18.
  it.each([
    ['南山区', 18, 18],
    ['阿坝藏族自治州', 16, 18],
    ['中沙群岛的岛礁及其海域', 12, 14],
    ['积石山保安族东乡族撒拉族自治县', 10, 12],
  ])('write "%s" at %i, in a wide wheel at %i', (name, narrow, wide) => {
    expect([textSizeOf(name), textSizeOf(name, 2)]).toEqual([narrow, wide]);
  });
});

describe('years of study', () => {
  // A start in 2015 offers the six years after it, or twelve from level 6 on. The usual length is
  // 4 years for level 4 and 3 for the rest, a doctor included.
  it.each([
    ['no year', 0, 0, 4, []],
    ['a bachelor', 2015, 2019, 4, [2021, 2020, 2019, 2018, 2017, 2016]],
    ['no level', 2015, 2018, undefined, [2021, 2020, 2019, 2018, 2017, 2016]],
    ['a doctor', 2015, 2018, 6, Array.from({ length: 12 }, (_, i) => 2027 - i)],
  ])('offer for %s what can follow, and its usual length after another enrolment', (_, start, end, level, offered) => {
    expect(endYearsOf({ startYear: start, endYear: end }, level)).toEqual(offered);
    expect(withStartYear({ startYear: 2014, endYear: 2020 }, start, level).endYear).toBe(end);
  });

  // 2020 lies within 2016 to 2021 and stays; 2030 doesn't and becomes 2015 + 4. 1980 is raised to
  // 1989, which 1984 can't follow, so the end becomes 1993.
  it.each([
    ['an unusual length', [2015, 2020], [2015, 2020]],
    ['an impossible end', [2015, 2030], [2015, 2019]],
    ['an end that is still to be chosen', [2015, 0], [2015, 0]],
    ['an end without a beginning', [0, 2019], [0, 0]],
    ['the time before the first row', [1980, 1984], [1989, 1993]],
  ])('open on %s', (_, [startYear = 0, endYear = 0], [start, end]) => {
    expect(openStudyYears({ startYear, endYear }, 4)).toEqual({ startYear: start, endYear: end });
  });

  it('leave the graduation open after the first enrolment year', () => {
    const years = withStartYear({ startYear: 0, endYear: 0 }, 2015, 4);
    expect([years, endYearsOf(years, 4)[0]]).toEqual([{ startYear: 2015, endYear: 0 }, 0]);
    const rows = startYearsUntil(2026);
    expect([rows[0], rows[1], rows.at(-1)].map((year) => startYearText(year ?? -1))).toEqual([
      '请选择',
      '2026年',
      '1990年以前',
    ]);
  });
});

describe('days for an interview', () => {
  const zone = process.env.TZ;
  afterEach(() => {
    process.env.TZ = zone;
  });
  const text = (date?: Date) => date && `${date.getMonth() + 1}-${date.getDate()}`;

  // In 1986 the clocks of Shanghai went forward on 4 May and back on 14 September.
  it.each([
    ['a Monday', '2026-05-18T10:00', '5-17', '5-18', '6-14'],
    ['a Saturday', '2026-05-23T10:00', '5-17', '5-23', '6-19'],
    ['a Sunday', '2026-05-24T10:00', '5-17', '5-24', '6-20'],
    ['clocks that go forward', '1986-05-01T00:10', '4-27', '5-1', '5-28'],
    ['clocks that go back', '1986-09-10T23:50', '9-7', '9-10', '10-7'],
  ])('are today and the next 27, on %s', (_, now, sunday, first, last) => {
    // Must come before the date is made: `now` names no zone and is read as local time.
    process.env.TZ = 'Asia/Shanghai';
    const days = interviewDays(new Date(now));
    const open = days.filter(({ enabled }) => enabled);
    // Five weeks from a Sunday are enough even on a Saturday: 6 days gone by and 28 open ones make
    // 34 of the 35.
    expect([days.length, text(days[0]?.date), open.length]).toEqual([35, sunday, 28]);
    expect([text(open[0]?.date), text(open.at(-1)?.date)]).toEqual([first, last]);
    // Counting a day as a fixed 24 hours could give one date twice in the week when the clocks go
    // back.
    expect(new Set(days.map(({ date }) => text(date))).size).toBe(35);
  });

  it('bear the lunar day, and on the first of a month its name', () => {
    const labels = (now: Date) => interviewDays(now).map(({ date, lunarLabel }) => `${text(date)} ${lunarLabel}`);
    expect(labels(new Date(2024, 1, 9))).toEqual(expect.arrayContaining(['2-10 一月', '2-11 初二']));
    // 22 March 2023 begins the leap second month, which bears the same name as the ordinary one.
    expect(labels(new Date(2023, 2, 20))).toContain('3-22 二月');
  });
});
