/*
 * Holds the choices for the numbers and codes in a resume, and turns a stored value into the label
 * that people read. Lists of options serve pickers, and the label functions beside them look
 * values up in the same lists, so a choice and its label cannot drift apart. Personal details pass
 * through `personal`, which hides 0; other numbers go straight to `labelOf`. Language certificates
 * have text codes and need two steps, first the language and then the code.
 */
import {
  companyNatureOptions,
  jobSeekerIdentityOptions,
  labelOf,
  type Option,
  trainingStatusOptions,
} from './options.ts';
import type { LanguageCertificate } from './resume.ts';

type Options = readonly Option[];
/**
 * Admits null and undefined, so a field of a record can be passed without a check beforehand.
 */
type Value = number | null | undefined;

// About the person. What is stored as 0 was kept to themselves, and is shown nowhere.

const personal = (options: Options) => (value: Value) => (value ? labelOf(options, value) : '');

export const genderOptions: Options = [
  { value: 1, label: '男' },
  { value: 2, label: '女' },
  { value: 0, label: '保密' },
];
/**
 * Gives an empty text for 0 as well as for null, although the picker offers 0 as 保密.
 */
export const genderLabel = personal(genderOptions);

export const healthStatusOptions: Options = [
  { value: 1, label: '健康' },
  { value: 2, label: '良好' },
  { value: 3, label: '一般' },
  { value: 4, label: '较差' },
];
export const healthStatusLabel = personal(healthStatusOptions);

export const maritalStatusOptions: Options = [
  { value: 1, label: '已婚' },
  { value: 2, label: '未婚' },
  { value: 3, label: '保密' },
];
/**
 * The private choice has the value 3 here, not 0, so it passes the test in `personal` and is
 * looked up like the other two.
 */
export const maritalStatusLabel = personal(maritalStatusOptions);

export const politicalStatusOptions: Options = [
  { value: 1, label: '中共党员' },
  { value: 2, label: '中共预备党员' },
  { value: 3, label: '共青团员' },
  { value: 4, label: '民主党派' },
  { value: 5, label: '无党派人士' },
  { value: 6, label: '群众' },
];
export const politicalStatusLabel = personal(politicalStatusOptions);

export const jobSeekerIdentityLabel = personal(jobSeekerIdentityOptions);

// Certificates

export const titleLevelOptions: Options = [
  { value: 1, label: '暂未定级' },
  { value: 2, label: '初级技术职称证' },
  { value: 3, label: '中级技术职称证' },
  { value: 4, label: '副高级技术职称证' },
  { value: 5, label: '正高级技术职称证' },
];
export const titleLevelLabel = (value: Value) => labelOf(titleLevelOptions, value);

export const trainingStatusLabel = (value: Value) => labelOf(trainingStatusOptions, value);

/**
 * The order is that of the picker, not of the numbers: 5 comes second and 1 last. A position in
 * this list must not be taken for a value.
 */
export const practisingCertKindOptions: Options = [
  { value: 2, label: '执业医师' },
  { value: 5, label: '执业助理医师' },
  { value: 3, label: '执业药师' },
  { value: 4, label: '执业护士' },
  { value: 1, label: '暂无执业证书' },
];
export const practisingCertKindLabel = (value: Value) => labelOf(practisingCertKindOptions, value);

export const practisingCategoryOptions: Options = [
  { value: 1, label: '临床' },
  { value: 2, label: '中医' },
  { value: 3, label: '口腔' },
  { value: 4, label: '公共卫生' },
];

/**
 * These values are texts, so they need a lookup of their own beside the one for numbers.
 */
type Certs = readonly Option<string>[];
/**
 * Codes are compared exactly, including case: 'cet-4' finds 英语四级, while 'CET-4', null or an
 * unknown code gives an empty text.
 */
const certLabel = (options: Certs) => (value: string | null | undefined) =>
  options.find((option) => option.value === value)?.label ?? '';

export const englishCertOptions: Certs = [
  { value: 'cet-4', label: '英语四级' },
  { value: 'cet-6', label: '英语六级' },
  { value: 'cet-4-major', label: '英语专四' },
  { value: 'cet-8', label: '英语专八' },
  { value: 'none', label: '暂无' },
];
const englishCertLabel = certLabel(englishCertOptions);

/**
 * 'none' occurs in each of the three lists, so a code says which language it belongs to only
 * together with the number of the language.
 */
export const japaneseCertOptions: Certs = [
  { value: 'n1', label: '日语N1' },
  { value: 'n2', label: '日语N2' },
  { value: 'n3', label: '日语N3' },
  { value: 'n4', label: '日语N4' },
  { value: 'n5', label: '日语N5' },
  { value: 'none', label: '暂无' },
];
const japaneseCertLabel = certLabel(japaneseCertOptions);

export const russianCertOptions: Certs = [
  { value: 'a1', label: '俄语ТЭУ/A1' },
  { value: 'a2', label: '俄语ТБУ/A2' },
  { value: 'b1', label: '俄语ТРКИ-I/B1' },
  { value: 'b2', label: '俄语ТРКИ-II/B2' },
  { value: 'c1', label: '俄语ТРКИ-III/C1' },
  { value: 'c2', label: '俄语TРКИ-IV/C2' },
  { value: 'none', label: '暂无' },
];
const russianCertLabel = certLabel(russianCertOptions);

/**
 * The order carries meaning: `language` 1 is English, 2 Japanese and 3 Russian. A new language has
 * to be added at the place that its number gives.
 */
const languageLabels = [englishCertLabel, japaneseCertLabel, russianCertLabel];

/**
 * The numbers start at 1 and the list at 0. For `language` 2 and `cert` 'n1' the index is 1, which
 * finds the Japanese lookup and 日语N1. A null language gives the index -1 and a 4 gives 3; neither
 * has a lookup, so the result is an empty text.
 */
export const languageCertLabel = ({ language, cert }: LanguageCertificate): string =>
  languageLabels[(language ?? 0) - 1]?.(cert) ?? '';

// Work

/** The kinds of employer that somebody wants to work for. */
export const unitTypeOptions: Options = [{ value: 0, label: '不限' }, ...companyNatureOptions.slice(1)];
/**
 * Here 0 is an answer, 不限, and goes to `labelOf` as it is instead of being hidden as in the
 * personal details.
 */
export const unitTypeLabel = (value: Value) => labelOf(unitTypeOptions, value);

/** Each profession has five titles, from the lowest to the highest. */
const titles = (first: number, ...labels: string[]): Options => labels.map((label, i) => ({ value: first + i, label }));

/**
 * Lies outside the blocks of the professions, which begin at 21, so it cannot clash with one of
 * their titles.
 */
export const NO_TITLE = 1;
/** The professional title that an employer has given. */
export const workTitleOptions: Options = [
  { value: NO_TITLE, label: '无职称' },
  ...titles(21, '助理医师', '医师', '主治医师', '副主任医师', '主任医师'),
  ...titles(31, '护士', '护师', '主管护师', '副主任护师', '主任护师'),
  ...titles(41, '药士', '药师', '主管药师', '副主任药师', '主任药师'),
  ...titles(51, '中药士', '中药师', '主管中药师', '副主任中药师', '主任中药师'),
  ...titles(61, '技士', '技师', '主管技师', '副主任技师', '主任技师'),
];
/**
 * Titles count up from the first number of their block: 33 is the third from 31, 主管护师. Inserting a
 * label inside a block would shift the meaning of stored numbers after it.
 */
export const workTitleLabel = (value: Value) => labelOf(workTitleOptions, value);

// Research and publications

export const patentTypeOptions: Options = [
  { value: 1, label: '发明创造专利' },
  { value: 2, label: '实用新型专利' },
  { value: 3, label: '外观设计专利' },
];
export const patentTypeLabel = (value: Value) => labelOf(patentTypeOptions, value);

export const researchLevelOptions: Options = [
  { value: 1, label: '国家级' },
  { value: 2, label: '省部级' },
  { value: 3, label: '市厅级' },
  { value: 4, label: '校级' },
  { value: 5, label: '其他' },
];
export const researchLevelLabel = (value: Value) => labelOf(researchLevelOptions, value);

export const researchRoleOptions: Options = [
  { value: 1, label: '主持人' },
  { value: 2, label: '第一参与者' },
  { value: 3, label: '第二参与者' },
  { value: 4, label: '第三参与制' },
  { value: 5, label: '其他' },
];
export const researchRoleLabel = (value: Value) => labelOf(researchRoleOptions, value);

/**
 * The last kind is 9, not 4, so the values cannot be worked out from the positions.
 */
export const journalKindOptions: Options = [
  { value: 1, label: 'SCI论文' },
  { value: 2, label: '中文核心期刊' },
  { value: 3, label: '统计源期刊' },
  { value: 9, label: '其他期刊' },
];

/**
 * No choice has the value 3; `currentAuthorOrder` maps it before a lookup.
 */
export const authorOrderOptions: Options = [
  { value: 1, label: '第一作者' },
  { value: 2, label: '共同第一作者' },
  { value: 4, label: '通讯作者' },
  { value: 5, label: '共同通讯作者' },
  { value: 6, label: '其他作者' },
];
/** Older papers have a 3, which is no choice any more. */
export const currentAuthorOrder = (value: Value) => (value === 3 ? 6 : value);
/**
 * An old 3 becomes 6 first and so reads 其他作者. Null and undefined pass through unchanged.
 */
export const authorOrderLabel = (value: Value) => labelOf(authorOrderOptions, currentAuthorOrder(value));
