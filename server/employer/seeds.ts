/*
 * Invents the employers: one complete workplace that belongs to RECRUITER, and a plain company
 * record for each entry of `employers`. An entry's position decides its character, as KINDS
 * repeats every twelve entries and CITIES moves on once in twelve. Departments and recruiters are
 * not stored but worked out from the company's id whenever asked. The order of `employers`, KINDS
 * and CITIES must therefore stay matched.
 */
import { RegionTable } from '../../src/pickers/RegionTable.ts';
import type { Fields } from '../http/endpoints.ts';
import { createDice } from '../kit/dice.ts';
import { employers } from '../kit/names.ts';
import { drawnPicture } from '../kit/pictures.ts';
import { RECRUITER } from '../people/data.ts';
import type { Workplace } from './data.ts';
import * as texts from './texts.ts';

/**
 * Each call builds new objects, so a change to one result does not reach another. The company's id
 * 4001 is repeated in the certification and the albums and has to be changed in all of them
 * together.
 */
export const seedWorkplaces = (): Workplace[] => [
  {
    members: [RECRUITER],
    company: {
      id: 4001,
      name: '岚城仁和医院',
      short_name: '仁和医院',
      ep_type: 1,
      ep_cert_no: '12330100MB0000001X',
      hospital_level: 1,
      company_category: 1,
      company_type: 1,
      company_size: 5,
      company_desc:
        '岚城仁和医院始建于1958年，开放床位1200张，设临床医技科室46个。医院重视护理人才培养，提供分层培训、夜班补贴与人才公寓。',
      logo: drawnPicture('仁和'),
      benefit: ['五险一金', '带薪年假', '人才公寓', '夜班补贴', '学历提升'],
      work_time_begin: '08:00',
      work_time_end: '17:30',
      break_time: 2,
      overtime: 1,
      job_count: 2,
      province_id: 330000,
      city_id: 330100,
      area_id: 330106,
      address: '仁和路18号',
      mini_program_qrcode: '',
      is_famous: 1,
      is_small: 0,
      rmd: 1,
      quick: 0,
      check_flag: 1,
      bd_id: 0,
    },
    certification: {
      id: 4101,
      user_id: RECRUITER,
      company_id: 4001,
      auth_type: 1,
      certificate: 'certificate/2026/3/7/renhe.jpg',
      reason: '',
      status: 2,
      deal_time: '2026-03-08 10:20:00',
      created_at: '2026-03-07 16:05:12',
      updated_at: '2026-03-08 10:20:00',
    },
    albums: ['门诊', '病房', '花园'].map((place, index) => ({
      id: 4201 + index,
      company_id: 4001,
      img_url: drawnPicture(place),
      created_at: '2026-03-09 09:00:00',
    })),
    jobs: [
      { id: 5001, status: 1 },
      { id: 5002, status: 1 },
    ],
  },
];

// Where the invented places of the employers' names lie, in their order there
const CITIES = [
  ...[330100, 330100, 330100, 330200, 330300, 310100, 510100, 350200, 440100, 320100, 320500, 110100],
  ...[420100, 430100, 500100, 370100, 440300, 410100, 350100, 370200, 340100, 610100, 360100, 530100],
];

interface Kind {
  /** What its logo says. */
  mark: string;
  /**
   * Becomes both category and type of the company; 1 also gives `ep_type` 1, and all others give
   * 2.
   */
  nature: number;
  /**
   * One is drawn for each employer. A level written twice has two places in the draw, so [1, 1, 2]
   * favours 1.
   */
  levels: number[];
  size: number;
  /**
   * Repeated on purpose wherever a department should come up more often.
   */
  departments: number[];
}

const clinical = [10006, 10007, 10008, 10143, 10313, 10148, 10314, 10146, 10328, 10328, 10093];
/**
 * Four equal entries beside the eleven clinical ones make nursing 4 of 15 in
 * `hospitalDepartments`.
 */
const nursing = [10077, 10077, 10077, 10077];
/** What hospitals look for, about as often as they do. */
export const hospitalDepartments = [...clinical, ...nursing];

const kind = (mark: string, nature: number, levels: number[], size: number, ...departments: number[]): Kind => ({
  mark,
  nature,
  levels,
  size,
  departments,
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
/**
 * `departmentsOf` counts from this id while `seedEmployers` counts by index, so both find the same
 * kind only if the ids run on without gaps. The id 14 above this one gives 14 % 12 = 2, the third
 * kind, just as index 14 does.
 */
const FIRST_EMPLOYER = employers[0]!.id;

/** In which departments a seeded employer looks for people. */
export const departmentsOf = (companyId: number): number[] =>
  KINDS[(companyId - FIRST_EMPLOYER) % KINDS.length]!.departments;

export function seedEmployers(): Fields[] {
  // One dice serves all employers, and the properties below draw from it in the order they are
  // written. Adding or moving a draw changes what the later ones get.
  const dice = createDice(20261231);
  return employers.map(({ id, title: name }, index) => {
    const { mark, nature, levels, size } = KINDS[index % KINDS.length]!;
    // Index 25 has kind 25 % 12 = 1 and city 25 / 12 rounded down, 2. The 24 cities are enough for
    // 288 employers; more names need more cities.
    const city_id = CITIES[Math.floor(index / KINDS.length)]!;
    const districts = RegionTable.districtsOfCity(city_id);
    // 岚城市第一人民医院 would become 岚城人民医院.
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
  // Even ids give 女士, odd ones 先生. The same company thus has the same recruiter each time.
  const name = surname + ['女士', '先生'][companyId % 2];
  return {
    id: companyId + 10_000,
    name,
    avatar: drawnPicture(surname),
    post: texts.posts[companyId % texts.posts.length]!,
  };
}
