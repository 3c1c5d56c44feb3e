/**
 * Holds the fixed table of reasons from which a job report is chosen: nine categories, each with a
 * heading, a line that explains it and its own short options. The table is plain read-only data in
 * display texts, without ids or codes, so whatever uses it has only these texts to go by.
 */
export interface ReportReasonCategory {
  title: string;
  description: string;
  options: readonly string[];
}

/**
 * Closes the list of every category, so this text alone doesn't tell which category was meant.
 */
const OTHER = '其他';

export const reportReasonCategories: readonly ReportReasonCategory[] = [
  {
    title: '违法',
    description: '在招聘过程中存在违法/违规言行或涉及政治等敏感',
    options: ['封建迷信', '涉黄涉赌', '政治敏感', OTHER],
  },
  {
    title: '违反劳动法',
    description: '在招聘过程中存在违反劳动法的情况',
    options: ['无底薪', '无薪资', '工时/试用期过长', '拖欠薪资', 'offer爽约/恶意解约', '劳动合同问题', OTHER],
  },
  {
    title: '向求职者收费',
    description: '涉及以各种名义直接或变相收取求职者费用',
    options: ['中介费/介绍费', '培训费', '押金/保证金', '服装/体检费', OTHER],
  },
  {
    title: '涉嫌诈骗',
    description: '在招聘过程中诱导求职者投资或诈骗求职者',
    options: ['诱导投资', '刷单诈骗', '引导转账', OTHER],
  },
  {
    title: '职位虚假',
    description: '实际沟通的岗位情况与招聘者发布的职位信息不符',
    options: ['职位信息不符', '薪资不符', '地点不符', '挂岗停招', OTHER],
  },
  {
    title: '招聘者身份虚假',
    description: '招聘者不是该招聘公司的员工',
    options: ['非本公司员工', '身份冒充', OTHER],
  },
  {
    title: '色情低俗',
    description: '招聘者所招岗位或沟通言行中存在色情低俗情况',
    options: ['低俗骚扰', '暗示陪侍', OTHER],
  },
  {
    title: '人身攻击/歧视',
    description: '招聘过程中存在辱骂、歧视、骚扰等情况',
    options: ['辱骂攻击', '性别歧视', '年龄歧视', OTHER],
  },
  {
    title: '求职体验问题',
    description: '招聘者及其公司有影响求职体验的情况',
    options: ['恶意已读不回', '频繁爽约', '沟通态度差', OTHER],
  },
];
