import { firstCharacters } from '../records/characters.ts';

export const TAG_LIMIT = 6;
export const LONGEST_ADVANTAGE = 2000;

export const professionalSkillTags = [
  '专业知识丰富',
  '专业基础扎实',
  '扎实的专业知识',
  '丰富的临床经验',
  '准确的判断疾病的症状和病情',
  '具备良好的团队合作能力',
  '独立完成相关技能操作',
  '熟悉常用药物的剂量和用法',
  '发表专业学术论文',
  '完成规范化培训',
];

export const personalityStrengthTags = [
  ...['有拼劲', '强烈的职业使命感', '乐于帮助他人', '耐心仔细', '钻研精神', '敬业精神', '为人善良'],
  ...['良好的沟通表达能力', '责任心强', '不推卸责任', '开朗大方', '抗压能力强', '较强的适应能力', '性格沉稳'],
  ...['为人谦虚', '做事认真负责', '成熟稳重', '陈恳踏实', '工作态度认真', '执行力强', '做事积极主动'],
  ...['应变能力强', '反应快', '做事麻利'],
];

/** The tags after a tap on one of them; null when there is no room for another. */
export function toggleTag(tags: readonly string[], tag: string): readonly string[] | null {
  if (tags.includes(tag)) return tags.filter((one) => one !== tag);
  return tags.length < TAG_LIMIT ? [...tags, tag] : null;
}

/** What the resume says. */
export const composeAdvantageText = (skills: readonly string[], traits: readonly string[]): string =>
  `我的优势：${skills.join('、')}${traits.length > 0 ? `\n\n我的性格：${traits.join('、')}。` : ''}`;

/** A shorter form, to watch while tags are tapped. */
export const previewText = (skills: readonly string[], traits: readonly string[]): string =>
  [skills.length > 0 && `我的优势：${skills.join('、')}。`, traits.length > 0 && `\n我的性格：${traits.join('、')}。`]
    .filter(Boolean)
    .join('');

const anyOf = (tags: readonly string[]) => `(?:(?:${tags.join('|')})、?)*`;
/** Lines that hold nothing but our tags: nobody has written them. */
const COMPOSED = new RegExp(
  `我的优势：${anyOf(professionalSkillTags)}(?:\n\n我的性格：${anyOf(personalityStrengthTags)}。)?(?=\n|$)`,
);

/** A composed text takes the place of the one composed before it, and never of what somebody has written. */
export function insertComposed(written: string, composed: string): string {
  const joined = COMPOSED.test(written)
    ? written.replace(COMPOSED, () => composed)
    : [written.trim(), composed].filter(Boolean).join('\n\n');
  return firstCharacters(joined, LONGEST_ADVANTAGE);
}
