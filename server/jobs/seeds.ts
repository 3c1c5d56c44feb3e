import { createDice } from '../kit/dice.ts';
import type { Dice } from '../kit/dice.ts';
import { seconds } from '../kit/time.ts';
import { DAY } from '../kit/time.ts';
import { JobCategoryCatalogue } from '../../src/pickers/JobCategoryCatalogue.ts';
import { JobTitleCatalogue } from '../../src/pickers/JobTitleCatalogue.ts';
import { RegionTable } from '../../src/pickers/RegionTable.ts';
import { workplaces } from '../employer/companies.ts';
import type { Db } from '../http/db.ts';
import type { Fields } from '../http/endpoints.ts';
import * as texts from './texts.ts';
import { employers } from '../kit/names.ts';
import { drawnPicture } from '../kit/pictures.ts';

export interface Job {
  id: number;
  company_id: number;
  /** The recruiter. */
  user_id: number;
  title: string;
  field: texts.Field;
  /** Position, department and group. */
  categories: number[];
  category_label: string;
  salary: number;
  education: number;
  experience: number;
  quantity: number;
  quick: number;
  promoted: boolean;
  view_count: number;
  collect_count: number;
  resume_all: number;
  /** 1 online, 2 in review, 3 offline, 4 rejected. */
  status: number;
  published: number;
  /** What its recruiter wrote; seeded jobs are described when they are opened. */
  job_desc?: string;
  /** What else its recruiter entered, as a job's page has it. */
  entered?: Fields;
  /** Where it is done, when that isn't the company's own place. */
  address?: Fields;
}

// Where the invented places of the employers' names lie, in their order there
const CITIES = [
  ...[330100, 330100, 330100, 330200, 330300, 310100, 510100, 350200, 440100, 320100, 320500, 110100],
  ...[420100, 430100, 500100, 370100, 440300, 410100, 350100, 370200, 340100, 610100, 360100, 530100],
];

interface Kind {
  /** What its logo says. */
  mark: string;
  nature: number;
  levels: number[];
  size: number;
  departments: number[];
}

const clinical = [10006, 10007, 10008, 10143, 10313, 10148, 10314, 10146, 10328, 10328, 10093];
const nursing = [10077, 10077, 10077, 10077];
const kind = (mark: string, nature: number, levels: number[], size: number, ...departments: number[]): Kind => ({
  ...{ mark, nature, levels, size, departments },
});

// By the kinds of the employers' names, in their order there
const KINDS = [
  kind('人民', 1, [1, 1, 2], 5, ...clinical, ...nursing, ...nursing, 10307),
  kind('中医', 1, [1, 2, 4], 4, 10009, 10009, 10009, 10147, 10328, ...nursing),
  kind('妇幼', 1, [2, 3, 4], 4, 10008, 10008, 10143, 10146, 10328, ...nursing),
  kind('肿瘤', 1, [1, 2], 5, 10153, 10153, 10007, 10328, 10303, ...nursing),
  kind('口腔', 2, [4, 6, 0], 2, 10145, 10145, 10145, 10335, ...nursing),
  kind('康复', 2, [5, 6], 3, 10147, 10147, 10009, 10316, ...nursing),
  kind('儿童', 1, [1, 3], 4, 10143, 10143, 10143, 10148, 10328, ...nursing),
  kind('眼科', 2, [5, 6, 0], 2, 10150, 10150, 10334, 10328, ...nursing),
  kind('社区', 5, [9, 8], 1, 10149, 10009, 10008, ...nursing),
  kind('疾控', 6, [0], 2, 10328, 10328, 10093, 10318),
  kind('体检', 2, [0], 2, 10328, 10328, 10006, 10335, ...nursing),
  kind('生物', 3, [0], 4, 10405, 10392, 10275, 10431, 10331, 10330),
];

const LARGEST = 5;
const FIRST_EMPLOYER = employers[0]!.id;

export function seedEmployers(): Fields[] {
  const dice = createDice(20261231);
  return employers.map(({ id, title: name }, index) => {
    const { mark, nature, levels, size } = KINDS[index % KINDS.length]!;
    const city_id = CITIES[Math.floor(index / KINDS.length)]!;
    const districts = RegionTable.districtsOfCity(city_id);
    const short_name = name.replace('有限公司', '').replace('市第一', '');
    return {
      id,
      name,
      short_name,
      ep_type: nature === 1 ? 1 : 2,
      ep_cert_no: '',
      hospital_level: dice.pick(levels),
      company_category: nature,
      company_type: nature,
      company_size: size,
      company_desc: dice.pick(texts.introductions).replace('{name}', name),
      logo: drawnPicture(mark),
      benefit: dice.some(texts.benefits, 3 + dice.below(4)),
      work_time_begin: '08:00',
      work_time_end: '17:30',
      break_time: 2,
      overtime: 1,
      province_id: city_id - (city_id % 10_000),
      city_id,
      area_id: dice.pick(districts.slice(0, 8)).code,
      address: `${dice.pick(texts.streets)}${1 + dice.below(300)}号`,
      mini_program_qrcode: '',
      is_famous: size === LARGEST ? 1 : 0,
      is_small: size === 1 ? 1 : 0,
      rmd: 0,
      quick: 0,
      check_flag: 1,
      bd_id: 0,
    };
  });
}

/** Who hires for a seeded employer. */
export function recruiterOf(companyId: number): Fields {
  const surname = texts.surnames[companyId % texts.surnames.length]!;
  const name = surname + ['老师', '女士', '先生'][companyId % 3];
  return {
    id: companyId + 10_000,
    name,
    avatar: drawnPicture(surname),
    post: texts.posts[companyId % texts.posts.length]!,
  };
}

export interface Position {
  id: number;
  label: string;
  categories: number[];
  titles: string[];
  field: texts.Field;
}

const FIELDS: Record<number, texts.Field> = {
  1001: 'doctor',
  1002: 'doctor',
  1003: 'technician',
  1004: 'nursing',
  1005: 'science',
  1007: 'science',
  1010: 'science',
  1011: 'science',
};

const allTitles = JobTitleCatalogue.titleGroups.flat();

const positionsByDepartment = new Map(
  JobCategoryCatalogue.groups.flatMap((group, g) =>
    JobCategoryCatalogue.departments[g]!.map((department, d) => [
      department.value,
      JobCategoryCatalogue.positions[g]![d]!.map(({ value: id, label }): Position => {
        const titles = allTitles.filter(({ value }) => value === id).map(({ text }) => text);
        return {
          id,
          label,
          categories: [id, department.value, group.value],
          titles: titles.length > 0 ? titles : [label],
          field: FIELDS[group.value] ?? 'office',
        };
      }),
    ]),
  ),
);

const NURSING = 10077;
const NURSE = 10079;
/** Nurses, outpatient nurses, head nurses, midwives and guides, about as often as hospitals look for them. */
const nursingPositions = [...Array(8).fill(NURSE), 10165, 10165, 10078, 10160, 10080];

export function pickPosition(department: number, dice: Dice): Position {
  const positions = positionsByDepartment.get(department)!;
  if (department !== NURSING) return dice.pick(positions);
  const id = dice.pick(nursingPositions);
  return positions.find((position) => position.id === id)!;
}

export const wards = [
  '病房',
  '手术室',
  'ICU',
  '急诊科',
  '血透室',
  '新生儿科',
  '门诊',
  '心内科',
  '骨科',
  '消毒供应中心',
];

function describePosition(position: Position, dice: Dice): string {
  return position.id === NURSE ? `${dice.pick(wards)}护士` : dice.pick(position.titles);
}

/** By field: the least education, and the lowest salary code that people ask for. */
const LEVELS: Record<texts.Field, { education: number[]; salary: number }> = {
  nursing: { education: [2, 3, 3, 4], salary: 4 },
  doctor: { education: [4, 4, 5, 6], salary: 6 },
  technician: { education: [3, 4, 4], salary: 4 },
  science: { education: [4, 5, 5, 6], salary: 6 },
  office: { education: [0, 3, 4], salary: 4 },
};

function seedJob(id: number, company: Fields, user_id: number, position: Position, dice: Dice): Job {
  const { education, salary } = LEVELS[position.field];
  const experience = dice.pick([0, 0, 1, 2, 3, 3, 4, 4, 5, 6]);
  return {
    id,
    company_id: company.id,
    user_id,
    title: describePosition(position, dice),
    field: position.field,
    categories: position.categories,
    category_label: position.label,
    salary: dice.roll() < 0.06 ? 0 : Math.min(11, salary + Math.floor(experience / 3) + dice.below(3)),
    education: dice.pick(education),
    experience,
    quantity: 1 + dice.below(6),
    quick: dice.roll() < 0.12 ? 1 : 0,
    promoted: dice.roll() < 0.003,
    view_count: 20 + dice.below(2000),
    collect_count: dice.below(60),
    resume_all: dice.below(90),
    status: 1,
    published: seconds() - Math.floor(dice.roll() ** 2 * seconds(60 * DAY)),
  };
}

const FIRST_JOB = 6001;
/** How long an employer looks for somebody. */
const ONLINE_FOR = seconds(58 * DAY);

/** Some thousands, the newest first, with those that seeded recruiters have online. */
export function seedJobs(db: Db, seededEmployers: readonly Fields[]): Job[] {
  const dice = createDice(7);
  const jobs = workplaces(db).flatMap(({ company, members, jobs: own }) =>
    (own ?? []).map(({ id }) => seedJob(id!, company, members[0]!, pickPosition(NURSING, dice), dice)),
  );
  for (const company of seededEmployers) {
    const { departments, size } = KINDS[(company.id - FIRST_EMPLOYER) % KINDS.length]!;
    for (let count = size * 3 + dice.below(size * 4); count > 0; count--) {
      const position = pickPosition(dice.pick(departments), dice);
      jobs.push(seedJob(FIRST_JOB + jobs.length, company, recruiterOf(company.id).id, position, dice));
    }
  }
  const oldest = Date.now() / 1000 - ONLINE_FOR;
  for (const job of jobs) if (job.id >= FIRST_JOB && job.published < oldest) job.status = 3;
  jobs.push(...seedFormerJobs(db));
  return jobs.sort((one, other) => other.published - one.published);
}

const FIRST_FORMER_JOB = 5101;
const FORMER_JOBS = 27;
const REASON = '职位描述中含有联系方式，请删除后重新发布';

/** What seeded recruiters looked for before: the newest is still in review, the next one was rejected. */
function seedFormerJobs(db: Db): Job[] {
  const dice = createDice(11);
  const wanted = [...clinical, ...nursing];
  return workplaces(db).flatMap(({ company, members, jobs: own }) =>
    Array.from({ length: own?.length ? FORMER_JOBS : 0 }, (_, index): Job => {
      const job = seedJob(FIRST_FORMER_JOB + index, company, members[0]!, pickPosition(dice.pick(wanted), dice), dice);
      const published = seconds(Date.now() - (1 + index * 9) * DAY);
      if (index === 0) return { ...job, published, status: 2 };
      return index === 1
        ? { ...job, published, status: 4, entered: { remark: REASON } }
        : { ...job, published, status: 3 };
    }),
  );
}

export function describeJob({ id, field, job_desc }: Job): string {
  if (job_desc !== undefined) return job_desc;
  const dice = createDice(id);
  const numbered = (lines: readonly string[]) => lines.map((line, index) => `${index + 1}. ${line}`).join('\n');
  return `岗位职责：\n${numbered(dice.some(texts.duties[field], 4))}\n\n任职要求：\n${numbered(dice.some(texts.requirements[field], 3))}`;
}
