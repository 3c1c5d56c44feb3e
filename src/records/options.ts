/**
 * The fixed choices of forms, filters and tabs. The values are those the service stores; the order is the order on
 * screen.
 */
export interface Option<V = number> {
  /**
   * `labelOf` compares it with ===, so a stored 4 finds its label and a text "4" doesn't.
   */
  readonly value: V;
  readonly label: string;
}

/** How announcements name their choices. */
interface TextOption {
  /**
   * Same role as in `Option`, but with the label under `text` these tables don't fit `labelOf`,
   * `valueOfLabel` or `withAll`.
   */
  readonly value: number;
  readonly text: string;
}

/**
 * Tables hold plain numbers; null enters only through `withAll`.
 */
type Options = readonly Option[];

/** The text of a stored value; empty when nothing is stored, or when the table doesn't know it. */
export const labelOf = (options: readonly Option<number | null>[], value: number | null | undefined): string =>
  (value ?? null) === null ? '' : (options.find((option) => option.value === value)?.label ?? '');

/** What a picker's label stands for. */
export const valueOfLabel = <V>(options: readonly Option<V>[], label: string): V | undefined =>
  options.find((option) => option.label === label)?.value;

/**
 * Binds a table to a label function. 0 is looked up like any other number, so the result for 0
 * depends on whether the table has such an entry, while null and undefined give an empty text.
 */
const lookup = (options: Options) => (value: number | null | undefined) => labelOf(options, value);

/** For filters of several choices: null asks for no restriction, while 0 can be a choice of its own. */
const withAll = (options: Options): readonly Option<number | null>[] => [{ value: null, label: '全部' }, ...options];

// What jobs ask for and pay

export const salaryOptions: Options = [
  { value: 0, label: '面议' },
  { value: 1, label: '1.5K以下' },
  { value: 2, label: '2K-3K' },
  { value: 3, label: '3K-4.5K' },
  { value: 4, label: '4.5K-6K' },
  { value: 5, label: '6K-8K' },
  { value: 6, label: '8K-10K' },
  { value: 7, label: '10K-15K' },
  { value: 8, label: '15K-20K' },
  { value: 9, label: '20K-30K' },
  { value: 10, label: '30K-50K' },
  { value: 11, label: '50K以上' },
];
/**
 * 6 gives "8K-10K", 0 gives "面议", and null gives an empty text.
 */
export const salaryRangeLabel = lookup(salaryOptions);
/**
 * Keeps 0, since "面议" is a real choice: null first, then the twelve ranges.
 */
export const salaryFilterOptions = withAll(salaryOptions);

/**
 * "不限" has to stay first, because the filter below drops it by position.
 */
export const experienceOptions: Options = [
  { value: 0, label: '不限' },
  { value: 1, label: '应届生' },
  { value: 2, label: '1年以下' },
  { value: 3, label: '1-3年' },
  { value: 4, label: '3-5年' },
  { value: 5, label: '5-10年' },
  { value: 6, label: '10-15年' },
  { value: 7, label: '15-20年' },
  { value: 8, label: '20年以上' },
];
export const lookupExperienceLabel = lookup(experienceOptions);
/**
 * Without "不限", null is the one way to ask for no restriction; the values are null and then 1 to
 * 8.
 */
export const experienceFilterOptions = withAll(experienceOptions.slice(1));

/** The service has no level 1. */
export const educationLevelOptions: Options = [
  { value: 0, label: '不限' },
  { value: 2, label: '大专以下' },
  { value: 3, label: '大专' },
  { value: 4, label: '本科' },
  { value: 5, label: '硕士' },
  { value: 6, label: '博士' },
];
/** What a job asks for: 0 is "不限". */
export const lookupEducationLabel = lookup(educationLevelOptions);
/** What a person has: 0 means that nothing was entered. */
export const educationLevelLabel = (value: number | null | undefined): string =>
  value ? lookupEducationLabel(value) : '';
/**
 * Drops 0 by position as well, which leaves null, 2, 3, 4, 5 and 6.
 */
export const educationFilterOptions = withAll(educationLevelOptions.slice(1));

// Schools and degrees

export const enrolmentTypeOptions: Options = [
  { value: 1, label: '统招' },
  { value: 2, label: '定向' },
  { value: 3, label: '委托培养' },
];
export const enrolmentTypeLabel = lookup(enrolmentTypeOptions);

/**
 * The labels become the keys of `studyFormTree`, so two equal labels would merge into one branch
 * there.
 */
export const studyFormOptions: Options = [
  { value: 1, label: '全日制' },
  { value: 2, label: '成教' },
  { value: 3, label: '函授' },
  { value: 4, label: '自考' },
];
export const studyFormLabel = lookup(studyFormOptions);

/**
 * 0 is a real choice here. What was never entered has to be null, or it would read as "本科".
 */
export const bachelorKindOptions: Options = [
  { value: 0, label: '本科' },
  { value: 1, label: '专升本' },
];
export const bachelorKindLabel = lookup(bachelorKindOptions);

/**
 * 4 to 6 match the numbers of the levels 本科, 硕士 and 博士 above. "无学位" has 10 and comes first on
 * screen, so the order can't be derived from the values.
 */
export const degreeOptions: Options = [
  { value: 10, label: '无学位' },
  { value: 4, label: '学士学位' },
  { value: 5, label: '硕士学位' },
  { value: 6, label: '博士学位' },
];
export const degreeLabel = lookup(degreeOptions);

/** The levels of the registration's education step, with the flags that travel with each. */
export const wizardEducationOptions = educationLevelOptions
  .slice(1)
  .map((option) => ({ ...option, fulltime: option.value === 2 ? 1 : 0, profess: 1 }));

// Trees for linked columns: each label leads to the labels that may follow it

const enrolmentTypeLabels = enrolmentTypeOptions.map(({ label }) => label);

/**
 * Each form of study leads to the same three kinds of enrolment: "函授" opens 统招, 定向 and 委托培养. The
 * branches share one array, so a change to it would show in all of them.
 */
export const studyFormTree: Readonly<Record<string, readonly string[]>> = Object.fromEntries(
  studyFormOptions.map(({ label }) => [label, enrolmentTypeLabels]),
);

const bachelorKinds = bachelorKindOptions.map(({ label }) => label);

/**
 * The depth differs by branch: 大专 ends after the degree, while 本科 has a third column for the kind
 * of bachelor. Code that walks the tree has to expect both an array and an object.
 */
export const degreeChoiceTree = {
  大专: ['无学位'],
  本科: { 学士学位: bachelorKinds, 无学位: bachelorKinds },
} as const;

/**
 * The keys repeat the labels of levels 2 to 6 in their order, and the spread puts 大专 and 本科 in the
 * middle to keep it. The degrees are spelled as in `degreeOptions`, so `valueOfLabel` can turn a
 * picked text back into its number; a label changed in one place has to change in the other.
 */
export const educationDegreeTree = {
  大专以下: ['无学位'],
  ...degreeChoiceTree,
  硕士: ['硕士学位', '无学位'],
  博士: ['博士学位', '无学位'],
} as const;

// People

export const trainingStatusOptions: Options = [
  { value: 3, label: '已规培' },
  { value: 2, label: '规培中' },
  { value: 1, label: '未规培' },
  { value: 4, label: '无需规培' },
];

export const jobSeekerIdentityOptions: Options = [
  { value: 1, label: '应届生/在校生' },
  { value: 2, label: '职场人' },
];

/**
 * The numbers start at 2, so a stored 0 or 1 reads as an empty text.
 */
export const jobSearchStatusOptions: Options = [
  { value: 2, label: '暂不找工作' },
  { value: 3, label: '看看好机会' },
  { value: 4, label: '正在找工作' },
  { value: 5, label: '可随时到岗' },
];
export const lookupJobSearchStatusLabel = lookup(jobSearchStatusOptions);

/**
 * 0 is the most open setting, not a missing one, so a check for truthiness would mistake it for
 * nothing stored.
 */
export const resumeVisibilityOptions: Options = [
  { label: '对所有单位公开', value: 0 },
  { label: '仅对投递单位公开', value: 1 },
];

/**
 * Yields null, 1 and 2, with null for both.
 */
export const genderFilterOptions = withAll([
  { value: 1, label: '男' },
  { value: 2, label: '女' },
]);

// Employers

export const companyNatureOptions: Options = [
  { value: 0, label: '其他' },
  { value: 1, label: '公立医院' },
  { value: 2, label: '民营医院' },
  { value: 3, label: '生物药企' },
  { value: 4, label: '科研院校' },
  { value: 5, label: '诊所药房' },
  { value: 6, label: '政府机关' },
];
/**
 * 0 gives "其他", while null stays empty.
 */
export const companyNatureLabel = lookup(companyNatureOptions);

/** The same natures where people choose one: "其他" comes last. */
export const organisationTypeOptions: Options = [...companyNatureOptions.slice(1), ...companyNatureOptions.slice(0, 1)];

/**
 * Has no entry for 0, so an unset scale sent as 0 shows nothing.
 */
export const companyScaleOptions: Options = [
  { value: 1, label: '50人以下' },
  { value: 2, label: '50~199人' },
  { value: 3, label: '200-499人' },
  { value: 4, label: '500-999人' },
  { value: 5, label: '1000人以上' },
];
export const companyScaleLabel = lookup(companyScaleOptions);

/**
 * "未定级" is 0 but stands last on screen. As an entry of its own it makes a stored 0 readable, in
 * contrast to null.
 */
export const hospitalLevelOptions: Options = [
  { value: 1, label: '三甲' },
  { value: 2, label: '三乙' },
  { value: 3, label: '三级' },
  { value: 4, label: '二甲' },
  { value: 5, label: '二乙' },
  { value: 6, label: '二级' },
  { value: 7, label: '一甲' },
  { value: 8, label: '一乙' },
  { value: 9, label: '一级' },
  { value: 0, label: '未定级' },
];
export const hospitalLevelLabel = lookup(hospitalLevelOptions);

/**
 * Bare texts without numbers: a tag is identified by its wording.
 */
export const presetBenefitTags: readonly string[] = [
  '五险一金',
  '住房补助',
  '无试用期',
  '健身俱乐部',
  '年底双薪',
  '绩效奖金',
  '股票期权',
  '加班补助',
  '全勤奖',
  '餐补',
  '通讯补贴',
  '节日福利',
  '高温补贴',
  '带薪休假',
  '弹性工作',
];

// Filters of lists; 0 asks for everything

/** In days. */
export const chatStartRangeOptions: Options = [
  { value: 0, label: '全部' },
  { value: 7, label: '7天内' },
  { value: 30, label: '30天内' },
  { value: 90, label: '90天内' },
];

/**
 * "全部" is the number 0 here, not the null of `withAll`, so the two kinds of filter can't share a
 * check for "no restriction".
 */
export const jobStatusFilterOptions: Options = [
  { value: 0, label: '全部' },
  { value: 1, label: '招聘中' },
  { value: 2, label: '已下线' },
];

export const kestoJournalTypeOptions: Options = [
  { label: '全部', value: 0 },
  { label: '已获取', value: 1 },
  { label: '已消耗', value: 2 },
];

export const announcementMajorOptions: readonly TextOption[] = [
  { value: 0, text: '不限' },
  { value: 1, text: '临床医学' },
  { value: 2, text: '中医' },
  { value: 3, text: '护士/护理' },
  { value: 4, text: '医技' },
  { value: 5, text: '行政管理' },
  { value: 6, text: '科研院校' },
  { value: 7, text: '其他' },
];

export const announcementHospitalLevelOptions: readonly TextOption[] = [
  { value: 0, text: '不限' },
  { value: 1, text: '三甲' },
];

/**
 * 0 lifts the restriction, as in the other announcement filters; `noticeTypeOptions` below has no
 * such entry.
 */
export const announcementEmploymentFormOptions: readonly TextOption[] = [
  { value: 0, text: '不限' },
  { value: 1, text: '事业编' },
  { value: 2, text: '备案制' },
  { value: 3, text: '人事代理' },
  { value: 4, text: '合同制' },
  { value: 5, text: '劳务派遣' },
];

export const noticeTypeOptions: readonly TextOption[] = [
  { value: 1, text: '招聘公告' },
  { value: 2, text: '通知公示' },
];

/**
 * Uses `type` and `name` as its keys, so the label helpers above don't apply to it.
 */
export const feedbackTypeOptions = [
  { type: 1, name: '建议' },
  { type: 2, name: '问题' },
  { type: 3, name: '其他' },
];

// Tabs; `type` names the list that a tab shows

export interface TabOption extends Option {
  /**
   * Has a meaning only within its own set of tabs: 'view' is "看过我" for candidates but "我看过" in the
   * history.
   */
  readonly type: string;
}

/**
 * Each tab's value is its position, counted from 0, so moving an entry renumbers the tabs. In
 * `collectionTabs` 职位 is 0, 单位 is 1 and 招聘公告 is 2.
 */
const tabs = (...entries: [label: string, type: string][]): readonly TabOption[] =>
  entries.map(([label, type], value) => ({ label, value, type }));

export const candidateInteractionTabs = tabs(['对我感兴趣', 'collection'], ['看过我', 'view'], ['新职位', 'newjobs']);
/**
 * "看过我" is 'viewMe' here and 'view' for candidates, so the types of the two sets are not
 * interchangeable.
 */
export const employerInteractionTabs = tabs(
  ['对我感兴趣', 'collection'],
  ['看过我', 'viewMe'],
  ['我看过', 'viewHistory'],
);
export const collectionTabs = tabs(['职位', 'job'], ['单位', 'company'], ['招聘公告', 'gonggao']);
export const historyTabs = tabs(['我看过', 'view'], ['沟通', 'chat'], ['投递', 'casting']);

/** The headers of the registration's steps; people without work experience skip the first. */
export const wizardSectionTitles = ['工作经历', '教育经历', '求职期望'] as const;
/**
 * The same titles without the first, so each index moves down by one: "教育经历" is 1 above and 0
 * here.
 */
export const wizardSectionTitlesWithoutWork = ['教育经历', '求职期望'] as const;

/**
 * The two rows only keep the lines short; the result is one flat list of 14 words.
 */
export const hotSearchKeywords: readonly string[] = [
  ...['护士', '检验', '康复', '麻醉', '放射', '药剂师', '口腔'],
  ...['儿科', '中医', '骨科', '眼科', '超声', '肿瘤', '急诊'],
];

/**
 * Gives four paths for each kind, such as default-female1.png to default-female4.png. They carry
 * no host, so a caller has to put one in front.
 */
const avatars = (kind: string) =>
  [1, 2, 3, 4].map((number) => `/assets/mini_program/avatars/default-${kind}${number}.png`);

/** On the image host. */
export const defaultAvatarPaths = { female: avatars('female'), male: avatars('male') };
