import { userIdOf } from '../../src/records/imAccounts.ts';
import { lookupEducationLabel } from '../../src/records/options.ts';
import { seededEmployers } from '../employer/data.ts';
import type { Fields } from '../http/endpoints.ts';
import { NURSING, type Position, pickPosition, STAFF_NURSE, wards } from '../jobs/seeds.ts';
import { duties, type Field } from '../jobs/texts.ts';
import { createDice, type Dice } from '../kit/dice.ts';
import { colleges } from '../kit/names.ts';
import { drawnPicture } from '../kit/pictures.ts';
import { areasOf } from '../kit/places.ts';
import { DAY, thisYear, timeText } from '../kit/time.ts';
import { contacts } from '../people/contacts.ts';
import * as texts from './candidateTexts.ts';
import { positionsOf } from './positions.ts';

const HOME_CITY = 330100;

/** Nearly half are nurses, as among those who really look. */
const DEPARTMENTS = [
  ...Array<number>(12).fill(NURSING),
  ...[10006, 10006, 10007, 10008, 10143, 10313, 10145, 10009, 10314, 10148],
  ...[10328, 10328, 10328, 10275, 10405, 10093],
];

const EDUCATIONS: Record<Field, number[]> = {
  nursing: [2, 3, 3, 3, 4, 4, 4, 5],
  doctor: [4, 4, 4, 5, 5, 6],
  technician: [3, 3, 4, 4, 5],
  science: [4, 5, 5, 6],
  office: [3, 4, 4, 5],
};
const AGE_AT_GRADUATION: Record<number, number> = { 2: 19, 3: 21, 4: 23, 5: 26, 6: 29 };
const YEARS_OF_STUDY: Record<number, number> = { 2: 3, 3: 3, 4: 4, 5: 3, 6: 3 };
const LOWEST_SALARY: Record<Field, number> = { nursing: 4, doctor: 6, technician: 4, science: 6, office: 4 };
/** Professional titles by field, from the lowest; people without a scale of their own have none. */
const TITLES: Partial<Record<Field, number>> = { nursing: 31, doctor: 21, technician: 61 };
const PHYSICIAN = 2;
const CERTIFICATES: Partial<Record<Field, number>> = { nursing: 4, doctor: PHYSICIAN };

const month = (year: number, ofYear: number) => `${year}-${String(ofYear).padStart(2, '0')}`;

/** The tables are long and these few thousand people ask for the same few entries. */
const remembered = <T>(find: (id: number) => T) => {
  const known = new Map<number, T>();
  return (id: number): T => {
    if (!known.has(id)) known.set(id, find(id));
    return known.get(id)!;
  };
};
const areaOf = remembered((id) => areasOf(id)[0]!);
const positionOf = remembered((id) => positionsOf(id)[0]!);

const universities = colleges.filter((_, index) => index % 5 < 3);
const vocationalSchools = colleges.filter((_, index) => index % 5 > 2);

function findPlaces() {
  const hospitals = seededEmployers.filter(({ hospital_level }) => hospital_level > 0);
  const cities: number[] = [...new Set(seededEmployers.map(({ city_id }) => city_id))];
  return {
    hospitals,
    cities,
    hospitalsIn: new Map(cities.map((city) => [city, hospitals.filter(({ city_id }) => city_id === city)])),
    laboratories: seededEmployers.filter(({ hospital_level }) => hospital_level === 0),
  };
}

/** Where people live and work. Looked up late: chats know these people too, and are read before the employers. */
let found: ReturnType<typeof findPlaces> | undefined;
const places = () => (found ??= findPlaces());

function pickAreas(dice: Dice): Fields[] {
  const { cities } = places();
  const home = dice.roll() < 0.4 ? HOME_CITY : dice.pick(cities);
  const near = cities.filter((city) => city !== home && Math.floor(city / 10_000) === Math.floor(home / 10_000));
  return [home, ...(dice.roll() < 0.3 ? dice.some(near, 1) : [])].map(areaOf);
}

function workHistory(user_id: number, position: Position, city: number, years: number, dice: Dice): Fields[] {
  const { field, label } = position;
  const { hospitals, hospitalsIn, laboratories } = places();
  const employers = dice.some(
    field === 'science' ? laboratories : (hospitalsIn.get(city) ?? hospitals),
    Math.min(3, 1 + Math.floor(years / 4)),
  );
  const rank = Math.min(4, Math.floor(years / 5));
  return employers.map((employer, index): Fields => {
    const part = years / employers.length;
    const from = thisYear() - Math.round(part * (index + 1));
    const until = index === 0 ? '至今' : month(thisYear() - Math.round(part * index), 2);
    const scale = TITLES[field];
    const title = scale ? scale + Math.max(0, rank - index) : 1;
    return {
      id: user_id * 10 + index,
      user_id,
      company_name: employer.name,
      hospital_level: employer.hospital_level,
      category: position.id,
      department: field === 'nursing' ? dice.pick(wards) : positionOf(position.id).name,
      job_name: position.id === STAFF_NURSE ? '护士' : label.split('/')[0],
      start_time: month(from, 3 + dice.below(6)),
      end_time: until,
      job_end_on: index === 0 ? 1 : 0,
      job_content: `${dice.some(duties[field], 2).join('；')}。`,
      title,
      title_start: month(from, 9),
      title_end: until,
      title_end_on: index === 0 ? 1 : 0,
    };
  });
}

function schooling(user_id: number, field: Field, highest: number, graduated: number, dice: Dice): Fields[] {
  const levels = highest > 4 ? [highest, 4] : [highest];
  let end = graduated;
  return levels.map((education, index): Fields => {
    const { title: school, top985, top211 } = dice.pick(education > 3 ? universities : vocationalSchools);
    const start = end - YEARS_OF_STUDY[education]!;
    const entry = {
      id: user_id * 10 + 5 + index,
      user_id,
      school,
      top985,
      top211,
      profess: dice.pick(texts.majorsOf[field]),
      education,
      upgrading: 0,
      education_type: 1,
      training_type: 1,
      diploma: education > 3 ? education : 10,
      mentor: '',
      research: '',
      start_time: month(start, 9),
      end_time: month(end, 6),
    };
    end = start;
    return entry;
  });
}

const fill = (text: string, at: string, years: number) => text.replace('{at}', at).replace('{years}', `${years}`);

/** A whole resume, in the form in which candidates with an account keep theirs. */
function seedResume(user_id: number, dice: Dice, known?: { name: string; avatar: string }): Fields {
  const position = pickPosition(known ? NURSING : dice.pick(DEPARTMENTS), dice);
  const { field } = position;
  const sex = known || dice.roll() < (field === 'nursing' ? 0.93 : 0.5) ? 2 : 1;
  const real_name = known?.name ?? dice.pick(texts.surnames) + dice.pick(texts.givenNames[sex]);
  const education = dice.pick(EDUCATIONS[field]);
  const years = dice.roll() < 0.12 ? 0 : 1 + Math.floor(dice.roll() ** 1.8 * 26);
  const rank = Math.min(4, Math.floor(years / 5));
  const age = AGE_AT_GRADUATION[education]! + years;
  const job_area = pickAreas(dice);
  const jobs = years ? workHistory(user_id, position, job_area[0]!.id, years, dice) : [];
  const at = jobs[0]?.department ?? (field === 'nursing' ? dice.pick(wards) : position.label);
  const opening = fill(dice.pick(years ? texts.openings.settled : texts.openings.fresh), at, years);
  const wanted = [...new Set([position.id, pickPosition(position.categories[1]!, dice).id])].map(positionOf);
  const job_intention_data = dice.roll() < 0.35 ? wanted : wanted.slice(0, 1);
  const seen = Date.now() - dice.roll() ** 2.5 * 45 * DAY;
  const cert = CERTIFICATES[field];
  return {
    resume: {
      id: user_id,
      user_id,
      real_name,
      sex,
      age,
      birth: month(thisYear() - age, 1 + dice.below(12)),
      avatar: known?.avatar ?? (dice.roll() < 0.15 ? '' : drawnPicture(real_name[0]!)),
      identity_type: years ? 2 : 1,
      education,
      education_label: lookupEducationLabel(education),
      service_year: years ? `${years}年` : '应届生',
      work_time: years ? month(thisYear() - years, 7) : '',
      graduation_time: month(thisYear() - years, 6),
      job_salary:
        dice.roll() < 0.08 ? 0 : LOWEST_SALARY[field] + Math.floor(rank / 2) + dice.below(2) + (education > 4 ? 1 : 0),
      job_nature: 1,
      job_industry: dice.pick([0, 1, 1, 2]),
      job_cert: cert ?? 1,
      job_level: 1 + rank,
      description:
        dice.roll() < 0.12 ? '' : `${opening}。${dice.some(texts.strengths[field], 1 + dice.below(2)).join('；')}。`,
      job_area,
      area: job_area[0]!.name,
      registration: '',
      native: '',
      job_intention: job_intention_data.map(({ id }) => `${id}`),
      job_intention_data,
      job_intention_text: job_intention_data.map(({ name }) => name).join(),
      job_intention_extra: '',
      training_status: field === 'doctor' ? 3 : 4,
      cat_status: dice.roll() < 0.04 ? 1 : 0,
      status: 1,
      job_search_status: dice.pick([2, 3, 3, 4, 4, 4, 5, 5]),
      politics: 6,
      marital: 3,
      ethnic: '汉族',
      height: null,
      health: 1,
      refresh_time: timeText(seen),
      initialized: 1,
    },
    job_history_list: jobs,
    education_list: schooling(user_id, field, education, thisYear() - years, dice),
    ...certificates(user_id, cert, education, years, dice),
    professional: { id: user_id * 10 + 4, user_id, content: dice.some(texts.skills[field], 3).join('、') },
    meeting: null,
    thesis_list: [],
    patent_list: [],
    research_list: [],
    attachment_list: [],
    company_black_list: [],
  };
}

function certificates(user_id: number, cert: number | undefined, education: number, years: number, dice: Dice) {
  const own = (place: number) => ({ id: user_id * 10 + place, user_id });
  const graduated = thisYear() - years;
  const cert_type = cert === PHYSICIAN ? 1 : null;
  return {
    job_cert_data:
      cert && years ? { ...own(1), cert, cert_type, gain_time: month(graduated, 8), scope: '', area: '' } : null,
    job_title_cert:
      years > 4
        ? { ...own(2), level: Math.min(5, 2 + Math.floor(years / 8)), gain_time: month(graduated + 4, 7), profess: '' }
        : null,
    training_cert: null,
    language_cert_list: education > 3 ? [{ ...own(3), language: 1, cert: dice.pick(['cet-4', 'cet-4', 'cet-6']) }] : [],
    award_list:
      years > 5 && dice.roll() < 0.3
        ? [{ ...own(6), name: '院级优秀员工', gain_time: month(graduated + years - 2, 5) }]
        : [],
  };
}

const CANDIDATES = 2400;
const FIRST_CANDIDATE = 30_001;

let seeded: readonly Fields[] | undefined;

/**
 * Some thousands who look for work, the nurses of the seeded chats among them; a resume has its owner's id. They have no
 * account, so nobody changes them, and services that run side by side share them.
 */
export function seededCandidates(): readonly Fields[] {
  if (seeded) return seeded;
  const dice = createDice(4242);
  seeded = [
    ...contacts.map(({ identifier, name, avatar }) => seedResume(userIdOf(identifier), dice, { name, avatar })),
    ...Array.from({ length: CANDIDATES }, (_, index) => seedResume(FIRST_CANDIDATE + index, dice)),
  ];
  return seeded;
}
