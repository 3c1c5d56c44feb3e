/*
 * Keeps the announcements that people have saved and hands them out in pages. One person starts
 * with the four from `titles`, and somebody without an entry gets an empty list.
 */
import { table } from './db.ts';
import type { Endpoints } from './endpoints.ts';
import { pageOf } from './jobSearch.ts';

const NURSE = 1001;

/**
 * The place in this list also decides id, level, organization, `rmd` and creation day, so
 * reordering changes those too. Days go back by six, from 2026-12-28 to 2026-12-10; a fifth entry
 * would give 2026-12-4, without the leading zero.
 */
const titles: [title: string, origin: string, departments: string[], status: string][] = [
  ['岚城市卫生健康委员会所属事业单位 2027 年公开招聘护理人员公告', '岚城市卫生健康委员会', ['护理'], '即将开始'],
  ['岚城仁和医院 2027 年度第一批合同制护士招聘公告', '岚城仁和医院', ['护理', '急诊科'], '正在进行中'],
  ['岚山市第一人民医院公开招聘高层次人才及紧缺专业人员公告', '岚山市第一人民医院', ['内科', '外科'], '正在进行中'],
  ['青岚县总医院 2026 年下半年编外人员招聘公告', '青岚县总医院', ['护理', '药学', '检验'], '已截止'],
];

/** The announcements that somebody keeps, by the person's id. */
export const favouriteAnnouncements = table(
  () =>
    new Map([
      [
        NURSE,
        titles.map(([title, origin, cat_name, status], index) => ({
          ...{
            id: 80_001 + index,
            title,
            type: '招聘公告',
            origin,
            hospital_level: index === 2 ? '三甲' : '',
            cat_name,
          },
          ...{ organization: index % 2 ? '编外' : '编内', rmd: index === 0 ? 1 : 0, status, new: 0 },
          ...{ create_time: `2026-12-${28 - index * 6}`, start_time: '2027-01-04', end_time: '2027-01-18' },
        })),
      ],
    ]),
);

export const favouriteAnnouncementEndpoints: Endpoints = {
  'POST /v3/collection/gonggao/index': ({ db, user, body }) =>
    pageOf(favouriteAnnouncements(db).get(user.id) ?? [], body),
};
