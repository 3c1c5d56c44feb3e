import { educationLevelOptions } from '../../src/records/options.ts';
import { englishCertOptions, patentTypeOptions } from '../../src/records/resumeOptions.ts';
import type { Fields } from '../http/endpoints.ts';

/** One thing that an uploaded resume says, and the form in which it can be corrected. */
export interface Finding {
  module: string;
  module_text: string;
  field_text: string;
  evidence: string;
  /** The part of the resume that it belongs to. */
  section: string;
  /** The entry that it changes; none when it adds one. */
  entryId?: number;
  fields: Fields[];
}

const basics = { module: 'base', module_text: '基本信息', section: 'resume' };
const jobs = { module: 'experience', module_text: '工作经历', section: 'job_history_list' };

const found: Finding[] = [
  {
    ...basics,
    field_text: '个人优势',
    evidence: '个人简介：七年临床护理经验，其中重症监护五年',
    fields: [
      {
        key: 'description',
        label: '个人优势',
        type: 'textarea',
        required: true,
        value:
          '七年临床护理经验，其中重症监护五年。熟悉呼吸机、血液净化与床旁超声，参与抢救 300 余例，带教新护士 12 名。',
      },
    ],
  },
  {
    ...basics,
    field_text: '参加工作时间',
    evidence: '2020.06 起就职于青禾区人民医院',
    fields: [{ key: 'work_time', label: '参加工作时间', type: 'date', required: true, value: '2020-06' }],
  },
  {
    ...jobs,
    field_text: '东篱医学院附属医院',
    evidence: '2019.07—2020.05 东篱医学院附属医院急诊科实习，轮转抢救室与观察区',
    fields: [
      { key: 'company_name', label: '单位名称', required: true, value: '东篱医学院附属医院' },
      { key: 'department', label: '科室', value: '急诊科' },
      { key: 'job_name', label: '岗位', required: true, value: '实习护士' },
      { key: 'start_time', label: '开始时间', type: 'date', required: true, value: '2019-07' },
      { key: 'end_time', label: '结束时间', type: 'date', required: true, until_today: true, value: '2020-05' },
      {
        key: 'job_content',
        label: '工作内容',
        type: 'textarea',
        value: '轮转抢救室与观察区，协助分诊与静脉通路建立。',
      },
    ],
  },
  {
    module: 'education',
    module_text: '教育经历',
    section: 'education_list',
    field_text: '东篱医学院（在职）',
    evidence: '2024 年考入东篱医学院护理管理专业，在职攻读硕士学位',
    fields: [
      { key: 'school', label: '学校', required: true, value: '东篱医学院' },
      { key: 'profess', label: '专业', required: true, value: '护理管理' },
      {
        key: 'education',
        label: '学历',
        type: 'select',
        required: true,
        value: 5,
        options: educationLevelOptions.slice(1),
      },
      { key: 'mentor', label: '导师', value: '', visible_when: { field: 'education', in_: [5, 6] } },
      { key: 'start_time', label: '入学时间', type: 'date', required: true, value: '2024-09' },
      { key: 'end_time', label: '毕业时间', type: 'date', required: true, until_today: true, value: '' },
    ],
  },
  {
    module: 'award',
    module_text: '获奖情况',
    section: 'award_list',
    field_text: '岚城护理技能竞赛二等奖',
    evidence: '2025 年 5 月获岚城护理技能竞赛（重症组）二等奖',
    fields: [
      { key: 'name', label: '获奖名称', required: true, value: '岚城护理技能竞赛二等奖' },
      { key: 'gain_time', label: '获奖时间', type: 'date', required: true, value: '2025-05' },
    ],
  },
  {
    module: 'language_cert',
    module_text: '语言证书',
    section: 'language_cert_list',
    field_text: '英语证书',
    evidence: '英语六级，能阅读英文护理文献',
    fields: [
      { key: 'cert', label: '证书', type: 'select', required: true, value: 'cet-6', options: englishCertOptions },
    ],
  },
  {
    module: 'patent',
    module_text: '发明专利',
    section: 'patent_list',
    field_text: '气管插管固定装置',
    evidence: '实用新型专利：一种重症患者气管插管固定装置（第一发明人）',
    fields: [
      { key: 'title', label: '专利名称', required: true, value: '一种重症患者气管插管固定装置' },
      { key: 'type', label: '专利类型', type: 'select', required: true, value: 2, options: patentTypeOptions },
    ],
  },
];

/** The value for the resume: an open end is written out. */
export const storedValue = ({ until_today, value }: Fields) => (until_today && value === '' ? '至今' : value);

/** What a document says that this resume doesn't hold yet. */
export function findingsFor(resume: Fields): Finding[] {
  const holds = ({ section, fields }: Finding) => {
    const entries: Fields[] = [resume[section] ?? []].flat();
    return entries.some((entry) => fields.every((field) => !field.required || entry[field.key] === storedValue(field)));
  };
  return found.filter((finding) => !holds(finding));
}
