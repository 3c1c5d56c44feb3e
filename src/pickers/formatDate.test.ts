/*
 * Checks date texts token by token, and the date at which a month field opens. The zone cases set
 * `process.env.TZ` before formatting, since offset and zone name are read at that moment.
 */
import { afterEach, describe, expect, it } from 'vitest';
import { dateOfMonthText, formatDateByTokens, toMomentText } from './formatDate.ts';

const zone = process.env.TZ;
afterEach(() => {
  process.env.TZ = zone;
});

describe('a date by tokens', () => {
  const march = new Date(2024, 2, 5, 0, 30, 7, 45);
  const afternoon = new Date(2024, 2, 10, 13, 4);
  const early = new Date(2024, 0, 1);
  early.setFullYear(987);

  it.each([
    [march, 'yyyy - mm - dd', '2024-03-05'],
    [march, 'yy m d', '2435'],
    [early, 'yyyy', '0987'],
    [march, 'MM M DD D', 'MarchMarTuesdayTue'],
    [afternoon, 'DD', 'Sunday'],
    [march, 'hh : nn am', '12:30AM'],
    [afternoon, 'hh h HH am', '0111' + '3PM'],
    [new Date(2024, 2, 5, 12), 'am', 'PM'],
    [march, 'SSS S uuu u', '045450000'],
    [march, 'w W WW', '11010'],
    [march, '\\yyyy / 年', 'yyyy/年'],
  ])('writes %s with %s as %s', (date, tokens, text) => {
    // The spaces only part the tokens and don't reach the text: `yy m d` gives 24, 3 and 5, so
    // "2435".
    expect(formatDateByTokens(date, tokens.split(' '))).toBe(text);
  });

  it('names the time zone', () => {
    process.env.TZ = 'Asia/Shanghai';
    expect(formatDateByTokens(march, ['z'])).toBe('+0800');
    process.env.TZ = 'America/St_Johns';
    // 210 minutes behind UTC are 3 hours and 30 minutes.
    expect(formatDateByTokens(march, ['z'])).toBe('-0330');
    process.env.TZ = 'UTC';
    expect(formatDateByTokens(march, ['z', 'Z'])).toBe('ZUTC');
  });

  it('counts weeks in calendar days where clocks change', () => {
    process.env.TZ = 'Asia/Shanghai';
    // 3 June is 154 days after 1 January, so (154 + 7) / 7 = 23; counted in elapsed hours, the one
    // lost to summer time would make it 22.
    expect(formatDateByTokens(new Date(1988, 5, 3), ['W'])).toBe('23');
  });
});

it('opens a month field where its text says', () => {
  const now = new Date(2026, 11, 31);
  const texts = ['2024-03', '至今', '', 'undefined-NaN'].map((text) =>
    toMomentText(dateOfMonthText(text, now)).slice(0, 10),
  );
  expect(texts).toEqual(['2024-03-01', '2027-01-01', '2026-12-31', '2026-12-31']);
});
