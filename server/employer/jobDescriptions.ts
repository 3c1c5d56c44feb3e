/*
 * Composes a job description from the title, the facts as "name: value" lines and the company's
 * benefits. The first matching pattern picks the field, which supplies duties and requirements.
 */
import type { Fields } from '../http/endpoints.ts';
import { numbered } from '../jobs/seeds.ts';
import { duties, type Field, requirements } from '../jobs/texts.ts';
import { createDice } from '../kit/dice.ts';

/**
 * Order decides, since the first match wins: 外科护士 is nursing by its 护, although the last pattern
 * would make it doctor by 外科. Specialities therefore come after occupations.
 */
const fields: [about: RegExp, field: Field][] = [
  [/护|助产/, 'nursing'],
  [/医师|医生|大夫|主任|规培/, 'doctor'],
  [/技师|技士|检验|影像|放射|超声|药师|药剂|康复|病理/, 'technician'],
  [/研究|研发|临床监查|实验|注册|生物/, 'science'],
  [/内科|外科|妇产|儿科|口腔|眼科|中医|麻醉|急诊|皮肤/, 'doctor'],
];

/** A description from what a recruiter has entered so far, in words that fit the kind of work. */
export function describeDuties(title: string, facts: string, { benefit }: Fields) {
  const field = fields.find(([about]) => about.test(`${title}\n${facts}`))?.[1] ?? 'office';
  const fact = (name: string) => new RegExp(`^${name}: (.+)$`, 'm').exec(facts)?.[1];
  const [education, experience] = [fact('学历要求'), fact('工作经验')];
  // The seed depends on the title alone, so asking again for the same title starts from the same
  // dice.
  const dice = createDice([...title].reduce((sum, character) => sum + character.charCodeAt(0), 0));
  const responsibilities = numbered(dice.some(duties[field], 5));
  const asked = [
    ...(education ? [education === '不限' ? '学历不限' : `${education}及以上学历，相关专业毕业`] : []),
    ...(experience ? [experience === '不限' ? '经验不限，欢迎应届毕业生' : `工作经验：${experience}`] : []),
    ...requirements[field].slice(0, 3),
  ];
  const offered = benefit?.length ? `\n\n我们提供：\n${benefit.join('、')}。` : '';
  const content = `岗位职责：\n${responsibilities}\n\n任职要求：\n${numbered(asked)}${offered}`;
  return { content, responsibilities, requirements: numbered(asked) };
}
