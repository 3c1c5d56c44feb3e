import { cbc } from '@noble/ciphers/aes.js';
import { utf8ToBytes } from '@noble/ciphers/utils.js';
import { config } from '../../src/platform/config.ts';
import type { Db } from '../http/db.ts';
import { type Endpoints, type Fields, refuse, reply, withoutLogin, withoutSignature } from '../http/endpoints.ts';
import { CDN_URL, WEB_URL } from '../http/settings.ts';
import { pageOf } from '../kit/paging.ts';
import { codePicture } from '../kit/pictures.ts';
import { placeOf } from '../kit/places.ts';
import { drawPdf } from '../kit/printing.ts';
import { dayOf, timeText } from '../kit/time.ts';
import { announcements, favouriteAnnouncements, shownAnnouncement, statusOf } from './data.ts';
import { type Announcement, announcementTypes } from './seeds.ts';
import { applicationForm, postTable, textOf } from './texts.ts';

const favouritesOf = (db: Db, userId: number) => favouriteAnnouncements(db).get(userId) ?? [];

const suits = (value: unknown, asked: unknown) => !asked || value === asked;

function search(db: Db, filter: Fields) {
  const words = `${filter.keywords ?? ''}`.split(/\s+/).filter(Boolean);
  const types = `${filter.type || ''}`.split(',').filter(Boolean).map(Number);
  const found = announcements(db).filter(
    (one) =>
      (types.length === 0 || types.includes(one.type)) &&
      suits(one.origin, filter.origin) &&
      suits(one.province_id, filter.province_id) &&
      suits(one.city_id, filter.city_id) &&
      suits(one.hospital_level, filter.hospital_level) &&
      suits(one.organization, filter.organization) &&
      suits(one.rmd, filter.rmd) &&
      (!filter.cat_name || one.cat_name.includes(filter.cat_name)) &&
      (!filter.expired || (filter.expired === 2) === (statusOf(one) === '已截止')) &&
      words.every((word) => one.title.includes(word)),
  );
  const page = pageOf(found, filter);
  return { ...page, list: page.list.map(shownAnnouncement) };
}

function announcementOf(db: Db, id: unknown): Announcement {
  const found = announcements(db).find((one) => one.id === Number(id));
  if (!found) throw refuse(404, '该公告已下线');
  return found;
}

const seal = (html: string) =>
  Buffer.from(
    cbc(utf8ToBytes(config.announcementContentKey), utf8ToBytes(config.announcementContentIv)).encrypt(
      utf8ToBytes(html),
    ),
  ).toString('base64');

const documents: Record<string, { title: string; write: (announcement: Announcement) => string }> = {
  'announcement.pdf': {
    title: '公告全文.pdf',
    write: ({ title, ...rest }) => `<h2>${title}</h2>${textOf({ title, ...rest })}`,
  },
  'posts.xls': { title: '附件1：岗位计划表.xls', write: postTable },
  'form.doc': { title: '附件2：应聘人员报名表.doc', write: applicationForm },
};

const filesOf = ({ id, type }: Announcement) => {
  const names = type === 1 ? (id % 4 === 0 ? [] : Object.keys(documents)) : id % 2 ? ['announcement.pdf'] : [];
  return names.map((name) => ({ title: documents[name]!.title, url: `${CDN_URL}gonggao/${id}/${name}` }));
};

const stepOf = (one: Announcement) => ({
  type: announcementTypes[one.type],
  create_time: dayOf(one.published),
  id: one.id,
});

/** What came out of one recruitment, in the order in which it came. */
const processOf = (db: Db, recruitment: number) =>
  announcements(db)
    .filter((one) => one.recruitment === recruitment)
    .reverse();

function detailOf(db: Db, announcement: Announcement) {
  const { id, type, origin, title, cat_name, province_id, city_id, published, ends, recruitment } = announcement;
  const others = announcements(db).filter(
    (one) => one.type === 1 && one.origin === origin && one.recruitment !== recruitment,
  );
  return {
    detail: {
      ...{ id, type, origin, title, cat_name, province_id, city_id },
      ...placeOf({ province_id, city_id, area_id: 0 }),
      content: seal(textOf(announcement)),
      qrcode: '',
      create_time: dayOf(published),
      end_time: timeText(ends).slice(0, 16),
      files: filesOf(announcement),
      url: '',
      associate: [],
    },
    wx_qun: codePicture(`${WEB_URL}qun/${province_id}`),
    wx_qun_url: '',
    process_list: processOf(db, recruitment).map(shownAnnouncement),
    history_list: others.slice(0, 4).map((one) => ({
      title: one.title,
      process: processOf(db, one.recruitment).map(stepOf),
    })),
  };
}

const STYLE =
  '<meta charset="utf-8"><style>@page{size:A4;margin:18mm}body{font:14px/1.7 "Noto Sans CJK SC",sans-serif}table{border-collapse:collapse;width:100%}td,th{border:1px solid #888;padding:4px 6px}</style>';

export const announcementEndpoints: Endpoints = {
  'POST /v3/gonggao/search': withoutLogin(({ db, body }) => search(db, body)),

  'POST /v3/gonggao/detail': withoutLogin(({ db, user, body }) => {
    const announcement = announcementOf(db, body.id);
    const is_collect = user !== undefined && favouritesOf(db, user.id).includes(announcement.id);
    return { ...detailOf(db, announcement), is_collect, is_subscribe: false };
  }),

  'POST /v3/gonggao/qrcode': withoutLogin(({ db, body }) =>
    codePicture(`${WEB_URL}zhaopingonggao/${announcementOf(db, body.id).id}.html`),
  ),

  'POST /v3/collection/gonggao/index': ({ db, user, body }) => {
    const kept = favouritesOf(db, user.id).map((id) => shownAnnouncement(announcementOf(db, id)));
    return pageOf(kept, body);
  },

  'POST /v3/collection/gonggao/check': ({ db, user, body }) =>
    favouritesOf(db, user.id).includes(Number(body.resource_id)),

  'POST /v3/collection/gonggao/toggle_collect': ({ db, user, body }) => {
    const { id } = announcementOf(db, body.id);
    const kept = favouritesOf(db, user.id);
    const isKept = kept.includes(id);
    favouriteAnnouncements(db).set(user.id, isKept ? kept.filter((one) => one !== id) : [id, ...kept]);
    return !isKept;
  },

  'GET /cdn/gonggao/:id/:name': withoutSignature(async ({ db, params }) => {
    const found = documents[params.name ?? ''];
    if (!found) throw refuse(404, '文件不存在');
    const html = `${STYLE}${found.write(announcementOf(db, params.id))}`;
    if (params.name?.endsWith('.pdf')) {
      return reply(await drawPdf(html), { headers: { 'content-type': 'application/pdf' } });
    }
    // Word and Excel open tables that are written as HTML.
    const type = params.name?.endsWith('.xls') ? 'application/vnd.ms-excel' : 'application/msword';
    return reply(Buffer.from(html), { headers: { 'content-type': type } });
  }),
};
