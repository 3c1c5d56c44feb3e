import { boughtTemplates, isMember } from '../billing/data.ts';
import { ownOrder, placeOrder } from '../billing/orderData.ts';
import { type Db, table } from '../http/db.ts';
import { type Call, type Endpoints, refuse, reply, withoutSignature } from '../http/endpoints.ts';
import { CDN_URL } from '../http/settings.ts';
import { drawPages, drawPdf } from '../kit/printing.ts';
import type { Person } from '../people/data.ts';
import { resumes } from './data.ts';
import { type Design, resumeDocument } from './resumeDocument.ts';

interface Template extends Design {
  id: number;
  name: string;
  /** In fen. */
  price: number;
  listPrice: number;
  onlyMembers?: boolean;
}

const white = '#ffffff';
const templates: Template[] = [
  {
    id: 1001,
    name: '晴空蓝 · 清爽通用',
    price: 600,
    listPrice: 990,
    colour: '#2f6fde',
    ink: white,
    head: 'band',
    title: 'bar',
  },
  {
    id: 1002,
    name: '素白 · 经典黑白',
    price: 0,
    listPrice: 0,
    colour: '#22262b',
    ink: white,
    head: 'plain',
    title: 'line',
  },
  {
    id: 1003,
    name: '青竹 · 护理与康复',
    price: 600,
    listPrice: 990,
    colour: '#0f8f7e',
    ink: white,
    head: 'band',
    title: 'filled',
  },
  {
    id: 1004,
    name: '暮山紫 · 医师与科研，论文课题更醒目',
    price: 600,
    listPrice: 990,
    colour: '#6a4fb3',
    ink: white,
    head: 'centred',
    title: 'line',
  },
  {
    id: 1005,
    name: '鎏金 · 管理岗位',
    price: 600,
    listPrice: 990,
    onlyMembers: true,
    colour: '#3a2f1c',
    ink: '#f9dda4',
    head: 'band',
    title: 'line',
  },
];

function accessOf(db: Db, user: Person, { id, price }: Template): 'PURCHASED' | 'VIP' | 'FREE' | 'NONE' {
  if (boughtTemplates(db).has(`${user.id} ${id}`)) return 'PURCHASED';
  if (isMember(db, user.id)) return 'VIP';
  return price === 0 ? 'FREE' : 'NONE';
}

function known({ params }: Pick<Call, 'params'>): Template {
  const template = templates.find(({ id }) => `${id}` === params.id);
  if (!template) throw refuse(404, '模板不存在或已下架');
  return template;
}

function documentFor({ db, user, params }: Call): string {
  const template = known({ params });
  const resume = resumes(db).get(user.id);
  if (!resume) throw refuse(2001, '请先完善在线简历');
  const watermark = accessOf(db, user, template) === 'NONE' ? '岚岫通 · 预览' : '';
  return resumeDocument(resume, user.mobile, template, watermark);
}

/** Every page is asked for on its own; they are all drawn at once. */
const drawn = table(() => new Map<string, Promise<Buffer[]>>());
const KEPT = 20;

function pagesFor(call: Call): Promise<Buffer[]> {
  const html = documentFor(call);
  const known = drawn(call.db);
  const pages = known.get(html) ?? drawPages(html);
  known.set(html, pages);
  pages.catch(() => known.delete(html));
  const [oldest] = known.keys();
  if (known.size > KEPT && oldest) known.delete(oldest);
  return pages;
}

const TEMPLATE = '/v1/candidate/resume_templates/:id';

export const resumeTemplates: Endpoints = {
  'GET /v1/candidate/resume_templates': ({ db, user }) => ({
    list: templates.map((template) => {
      const access = accessOf(db, user, template);
      return {
        ...{ id: template.id, name: template.name, code: `resume_${template.id}` },
        ...{ cover_url: `${CDN_URL}template/${template.id}.svg`, version: '1' },
        ...{ price_cents: template.price, price_original: template.listPrice },
        ...{ is_vip_exclusive: template.onlyMembers ? 1 : 0, vip_active: isMember(db, user.id) },
        ...{ entitled: access !== 'NONE', entitledReason: access },
      };
    }),
    ...{ total: templates.length, page: 1, page_size: 50 },
  }),

  [`GET ${TEMPLATE}`]: (call: Call) => {
    const { id, name, price } = known(call);
    return { id, name, code: `resume_${id}`, price_cents: price, preview_images: [] };
  },
  [`GET ${TEMPLATE}/access_rights`]: (call: Call) => {
    const access = accessOf(call.db, call.user, known(call));
    return { has_access: access !== 'NONE', access_type: access === 'PURCHASED' ? 'purchase' : access.toLowerCase() };
  },
  [`GET ${TEMPLATE}/purchase/offer`]: (call: Call) => {
    const { id, price, listPrice } = known(call);
    return { original_price: listPrice, offer_price: price, iap_product_id: `com.tovarune.template.${id}` };
  },
  [`POST ${TEMPLATE}/orders`]: (call: Call) => {
    const { db, user } = call;
    const template = known(call);
    if (accessOf(db, user, template) === 'PURCHASED') throw refuse(400, '您已拥有该模板');
    if (template.onlyMembers) throw refuse(402, '该模板为会员专享，请先开通会员');
    const { order } = placeOrder(db, user, {
      ...{ biz_scene: 'CANDIDATE_RESUME_TEMPLATE', sku_code: `RESUME_TEMPLATE_${template.id}` },
      ...{ product_name: `简历模板 ${template.name}`, total_amount: template.price },
      deliver: () => void boughtTemplates(db).add(`${user.id} ${template.id}`),
    });
    return { order_number: order.order_number, iap_token: '', status: order.status };
  },
  'GET /v1/candidate/resume_templates/orders/:number': ({ db, user, params }) => {
    const { order_number, status } = ownOrder(db, user, params.number);
    return { order_number, status };
  },

  [`POST ${TEMPLATE}/preview`]: async (call: Call) => {
    const pages = await pagesFor(call);
    const picture = pages[call.body.page_index ?? 0];
    if (!picture) throw refuse(404, '没有这一页');
    return reply(picture, { headers: { 'content-type': 'image/jpeg', 'x-page-count': `${pages.length}` } });
  },
  [`POST ${TEMPLATE}/download`]: async (call: Call) => {
    if (accessOf(call.db, call.user, known(call)) === 'NONE') throw refuse(402, '请先购买该模板');
    return reply(await drawPdf(documentFor(call)), { headers: { 'content-type': 'application/pdf' } });
  },

  'GET /cdn/template/:file': withoutSignature(({ params }) => {
    const template = known({ params: { id: `${params.file}`.replace('.svg', '') } });
    return reply(coverOf(template), { headers: { 'content-type': 'image/svg+xml' } });
  }),
};

const coverText = (x: number, y: number, size: number, text: string, look: string) =>
  `<text x="${x}" y="${y}" font-size="${size}" ${look}>${text}</text>`;

/** An example page, small. */
function coverOf({ colour, ink, head, title }: Design): string {
  const onHead = head === 'band' ? ink : colour;
  const anchor = head === 'centred' ? 'text-anchor="middle"' : '';
  const x = head === 'centred' ? 175 : 28;
  const sections = ['求职意向', '工作经历', '教育经历', '专业技能'].map((name, i) => {
    const y = 140 + i * 88;
    const mark = {
      bar: `<path d="M28 ${y - 13}v16" stroke="${colour}" stroke-width="4"/>`,
      line: `<path d="M28 ${y + 7}h294" stroke="${colour}" stroke-width="2"/>`,
      filled: `<rect x="28" y="${y - 16}" width="294" height="22" rx="3" fill="${colour}"/>`,
    }[title];
    const fill = title === 'filled' ? ink : title === 'line' ? colour : '#2b2f36';
    const lines = [24, 38, 52].map((down, at) => `<path d="M28 ${y + down}h${[294, 270, 180][at]}"/>`).join('');
    return `${mark}${coverText(38, y, 14, name, `font-weight="bold" fill="${fill}"`)}<g stroke="#d5dae3" stroke-width="5">${lines}</g>`;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 350 495" font-family="sans-serif">
  <rect width="350" height="495" fill="#fff"/>${head === 'band' ? `<rect width="350" height="104" fill="${colour}"/>` : ''}
  ${coverText(x, 52, 28, '沈知夏', `font-weight="bold" fill="${onHead}" ${anchor}`)}
  ${coverText(x, 80, 13, '女 · 27岁 · 本科 · 5年经验', `fill="${onHead}" ${anchor}`)}
  ${head === 'plain' ? `<path d="M0 102h350" stroke="${colour}" stroke-width="3"/>` : ''}${sections.join('')}</svg>`;
}
