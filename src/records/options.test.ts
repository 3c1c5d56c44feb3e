/*
 * Checks the path from stored numbers to the texts on screen and back: option tables, name
 * patterns and salary texts. The label functions get values inside and just outside their tables,
 * the patterns get texts that must and must not match, and the salary functions get amounts in
 * yuan beside the picker's K and W labels. The last test builds job records, where the exact pay
 * and the coarse salary range compete for one line of text.
 */
import { expect, test } from 'vitest';
import { JobRecord } from './jobs.ts';
import {
  companyNatureLabel,
  companyScaleLabel,
  degreeLabel,
  educationFilterOptions,
  educationLevelLabel,
  lookupEducationLabel,
  lookupExperienceLabel,
  lookupJobSearchStatusLabel,
  organisationTypeOptions,
  salaryFilterOptions,
  salaryRangeLabel,
  valueOfLabel,
} from './options.ts';
import {
  emailPattern,
  jobNamePattern,
  majorNamePattern,
  nameTextPattern,
  organisationNamePattern,
} from './patterns.ts';
import {
  formatJobSalary,
  formatSalaryAmount,
  parseSalaryAmount,
  salaryOptionTree,
  salaryRangeText,
} from './salaryRange.ts';

// Most unknown values lie right beside a table's end: 12 follows the last salary range 11, and 9
// follows the last experience 8.
test('Stored values read as their labels; what no table knows stays empty', () => {
  expect([salaryRangeLabel(0), salaryRangeLabel(12), salaryRangeLabel(null)]).toEqual(['面议', '', '']);
  // Both functions read one table, yet 0 is empty for a person and "不限" for a job.
  expect([educationLevelLabel(0), educationLevelLabel(4), lookupEducationLabel(0)]).toEqual(['', '本科', '不限']);
  expect([degreeLabel(3), degreeLabel(10), lookupExperienceLabel(9)]).toEqual(['', '无学位', '']);
  expect([companyNatureLabel(0), companyNatureLabel(7), companyScaleLabel(0)]).toEqual(['其他', '', '']);
  expect([lookupJobSearchStatusLabel(0), lookupJobSearchStatusLabel(5)]).toEqual(['', '可随时到岗']);
});

// `toBeNull` matters here: a label that isn't found gives undefined, which must not pass for "no
// restriction".
test('"Negotiable" is a salary of its own, and only "all" lifts the restriction', () => {
  expect(valueOfLabel(salaryFilterOptions, '全部')).toBeNull();
  expect(valueOfLabel(salaryFilterOptions, '面议')).toBe(0);
  // "不限" with its 0 is gone and null stands in front; there is no 1 because the service has no
  // such level.
  expect(educationFilterOptions.map(({ value }) => value)).toEqual([null, 2, 3, 4, 5, 6]);
  expect(organisationTypeOptions.at(-1)).toEqual({ value: 0, label: '其他' });
});

// The patterns look for one unbroken run of enough characters. 'ab王' fails as a name because
// neither run is long enough, and '仁和 医院' because the blank splits four characters into two and
// two.
test.each([
  [jobNamePattern, ['护', 'a'], ['', '，。！']],
  [nameTextPattern, ['王芳', 'Anna', '王芳 Ann.', '王'.repeat(20)], ['王', 'Ann', 'ab王', '王 芳']],
  [majorNamePattern, ['护理', 'ICU'], ['护', 'IT']],
  [organisationNamePattern, ['仁和医院'], ['仁和', '仁和 医院']],
  [emailPattern, ['lin.yu@mail.example'], ['lin@mail', 'lin..yu@mail.example', ' lin@mail.example']],
])('%s', (pattern, good, bad) => {
  // Comparing the filtered list with an empty one makes a failure show the offending texts.
  expect(good.filter((text) => !pattern.test(text))).toEqual([]);
  expect(bad.filter((text) => pattern.test(text))).toEqual([]);
});

// The amounts are whole yuan: K stands for 1000 and W for 10000. In the range text 12500 shows as
// 12K, so the half is dropped.
test('A salary range goes from the picker to yuan and back', () => {
  // Index 0 to 9 plus 9 gives 9K to 18K, the ten steps above 8K.
  expect(salaryOptionTree.月薪['8K']).toEqual(Array.from({ length: 10 }, (_, index) => `${index + 9}K`));
  expect(salaryOptionTree.月薪['11K']?.slice(-6)).toEqual(['30K', '35K', '40K', '45K', '50K', '55K']);
  expect(salaryOptionTree.年薪['200W']).toEqual(['210W']);
  expect([parseSalaryAmount('15K'), parseSalaryAmount('20W'), parseSalaryAmount('')]).toEqual([15000, 200000, 0]);
  expect(salaryRangeText(4, 12500, 25000)).toBe('月薪 12K-25K');
  expect(salaryRangeText(5, 200000, 400000)).toBe('年薪 20W-40W');
  expect([salaryRangeText(null, 15000, 25000), formatSalaryAmount(null, 4)]).toEqual(['', '']);
});

// Here 8500 shows as 9 and 175000 as 18, unlike the range text above. A start of 0 makes the
// stored range 6 win, even though an end is given.
test.each<[string, Partial<JobRecord>]>([
  ['9-13K/月', { salary_start: 8500, salary_end: 13_000 }],
  ['18-25W/年', { salary_start: 175_000, salary_end: 250_000, salary_type: 5 }],
  ['8K-10K', { salary_start: 0, salary_end: 13_000, salary: 6 }],
  ['', {}],
])('A job pays %s', (text, pay) => expect(formatJobSalary(new JobRecord(pay))).toBe(text));
