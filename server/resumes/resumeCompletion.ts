import type { Fields } from '../http/endpoints.ts';

const has = (key: string) => (resume: Fields) =>
  Array.isArray(resume[key]) ? resume[key].length > 0 : Boolean(resume[key]?.id);

interface Hint {
  key: string;
  group: string;
  title: string;
  tips: string;
  score: number;
  isFilled: (resume: Fields) => boolean;
}

const hints: Hint[] = [
  {
    key: 'base',
    group: 'base',
    title: '基本信息',
    tips: '补全姓名、性别、出生年月与籍贯',
    score: 15,
    // Whoever keeps their sex to themselves has 0 there, and has answered.
    isFilled: ({ resume }) => Boolean(resume.real_name && resume.sex != null && resume.birth && resume.native),
  },
  {
    key: 'hope',
    group: 'base',
    title: '求职意向',
    tips: '填写期望的职位与城市，推荐更准',
    score: 10,
    isFilled: ({ resume }) => Boolean(resume.job_intention?.length && resume.job_area?.length),
  },
  {
    key: 'job_history',
    group: 'experience',
    title: '工作/实习经历',
    tips: '写下最近一份工作或实习',
    score: 15,
    isFilled: has('job_history_list'),
  },
  {
    key: 'education',
    group: 'experience',
    title: '教育经历',
    tips: '写下最高学历',
    score: 15,
    isFilled: has('education_list'),
  },
  {
    key: 'description',
    group: 'experience',
    title: '个人优势',
    tips: '用几句话说出你的长处',
    score: 10,
    isFilled: ({ resume }) => (resume.description ?? '').length >= 20,
  },
  {
    key: 'job_cert',
    group: 'cert',
    title: '执业证书',
    tips: '单位会先看执业证书',
    score: 8,
    isFilled: has('job_cert_data'),
  },
  {
    key: 'job_title_cert',
    group: 'cert',
    title: '职称证书',
    tips: '请完善职称证书',
    score: 6,
    isFilled: has('job_title_cert'),
  },
  {
    key: 'training_cert',
    group: 'cert',
    title: '规培证书',
    tips: '请填写规培情况',
    score: 5,
    isFilled: has('training_cert'),
  },
  {
    key: 'professional',
    group: 'honour',
    title: '专业技能',
    tips: '写得具体些，更容易被搜到',
    score: 8,
    isFilled: ({ professional }) => (professional?.content ?? '').length >= 20,
  },
  {
    key: 'research',
    group: 'honour',
    title: '科研课题',
    tips: '补充参与过的课题，更容易被三级医院看到',
    score: 8,
    isFilled: (resume) => has('research_list')(resume) || has('thesis_list')(resume),
  },
];

/** How complete a resume is, and what would make it more so. */
export function completionOf(resume: Fields) {
  const missing = hints
    .filter(({ isFilled }) => !isFilled(resume))
    .map(({ isFilled: _, ...hint }) => ({ ...hint, level: hint.score > 9 ? 1 : 2, label: '建议完善' }));
  const score_todo = missing.reduce((sum, { score }) => sum + score, 0);
  return {
    score: 100 - score_todo,
    score_todo,
    completion: missing,
    fields: Object.fromEntries(missing.map(({ key, tips }) => [key, tips])),
  };
}
