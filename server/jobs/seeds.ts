import { JobCategoryCatalogue } from '../../src/pickers/JobCategoryCatalogue.ts';
import { JobTitleCatalogue } from '../../src/pickers/JobTitleCatalogue.ts';
import { workplaces } from '../employer/data.ts';
import { departmentsOf, hospitalDepartments, recruiterOf } from '../employer/seeds.ts';
import type { Db } from '../http/db.ts';
import type { Fields } from '../http/endpoints.ts';
import { createDice, type Dice } from '../kit/dice.ts';
import { DAY, seconds } from '../kit/time.ts';
import * as texts from './texts.ts';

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

/** A position that is called like its department, as the people there are called. */
const calledAs: Partial<Record<texts.Field, string>> = { doctor: '科医生', technician: '师' };
const workerIn = (label: string, field: texts.Field) => label.replace(/科$/, calledAs[field] ?? '科');

const positionsByDepartment = new Map(
  JobCategoryCatalogue.groups.flatMap((group, g) =>
    JobCategoryCatalogue.departments[g]!.map((department, d) => [
      department.value,
      JobCategoryCatalogue.positions[g]![d]!.map(({ value: id, label }): Position => {
        const field = FIELDS[group.value] ?? 'office';
        const titles = allTitles.filter(({ value }) => value === id).map(({ text }) => text);
        return {
          id,
          label,
          categories: [id, department.value, group.value],
          titles: titles.length > 0 ? titles : [workerIn(label, field)],
          field,
        };
      }),
    ]),
  ),
);

/** The department of nurses, and the position that most of them have. */
export const NURSING = 10077;
export const STAFF_NURSE = 10079;

/** Nurses, outpatient nurses, head nurses, midwives and guides, about as often as hospitals look for them. */
const nursingPositions = [...Array(8).fill(STAFF_NURSE), 10165, 10165, 10078, 10160, 10080];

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
  return position.id === STAFF_NURSE ? `${dice.pick(wards)}护士` : dice.pick(position.titles);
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
/** So many have applied for each job that a seeded recruiter has online; their resumes are in the recruiter's list. */
export const RECEIVED = 45;
/** How long an employer looks for somebody. */
const ONLINE_FOR = seconds(58 * DAY);

/** Some thousands, the newest first, with those that seeded recruiters have online. */
export function seedJobs(db: Db, seededEmployers: readonly Fields[]): Job[] {
  const dice = createDice(7);
  const jobs = workplaces(db).flatMap(({ company, members, jobs: own }) =>
    (own ?? []).map(({ id }) => ({
      ...seedJob(id!, company, members[0]!, pickPosition(NURSING, dice), dice),
      resume_all: RECEIVED,
    })),
  );
  for (const company of seededEmployers) {
    const [departments, size] = [departmentsOf(company.id), company.company_size];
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
  return workplaces(db).flatMap(({ company, members, jobs: own }) =>
    Array.from({ length: own?.length ? FORMER_JOBS : 0 }, (_, index): Job => {
      const position = pickPosition(dice.pick(hospitalDepartments), dice);
      const job = { ...seedJob(FIRST_FORMER_JOB + index, company, members[0]!, position, dice), resume_all: 0 };
      const published = seconds(Date.now() - (1 + index * 9) * DAY);
      if (index === 0) return { ...job, published, status: 2 };
      return index === 1
        ? { ...job, published, status: 4, entered: { remark: REASON } }
        : { ...job, published, status: 3 };
    }),
  );
}

export const numbered = (lines: readonly string[]) => lines.map((line, index) => `${index + 1}. ${line}`).join('\n');

export function describeJob({ id, field, job_desc }: Job): string {
  if (job_desc !== undefined) return job_desc;
  const dice = createDice(id);
  return `岗位职责：\n${numbered(dice.some(texts.duties[field], 4))}\n\n任职要求：\n${numbered(dice.some(texts.requirements[field], 3))}`;
}
