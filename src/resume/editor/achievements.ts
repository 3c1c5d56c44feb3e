import { ResearchProject, ResumeAward, ResumePatent, ResumeThesis } from '../../records/resume.ts';
import { valueCell } from '../../state/index.ts';
import { entryEditors } from '../../subjects/resume/RecordEditor.ts';
import { ResumeApi } from '../../subjects/resume/ResumeApi.ts';

export const awardEditorProvider = entryEditors('award_list', {
  make: () => new ResumeAward(),
  missing: ({ name, gain_time }) => (!name && '请填写获奖名称') || (!gain_time && '请选择获奖时间'),
  save: ResumeApi.saveAward,
  delete: ResumeApi.deleteAward,
});

export const patentEditorProvider = entryEditors('patent_list', {
  make: () => new ResumePatent(),
  missing: ({ title, content, type }) =>
    (!title && '请填写专利名称') || (!content && '请填写专利描述') || (!type && '请选择专利类型'),
  save: ResumeApi.savePatent,
  delete: ResumeApi.deletePatent,
});

export const researchProjectEditorProvider = entryEditors('research_list', {
  make: () => new ResearchProject(),
  missing: ({ title, content, level, role }) =>
    (!title && '请填写课题标题') ||
    (!content && '请填写课题描述') ||
    (!level && '请选择课题级别') ||
    (!role && '请选择参与角色'),
  save: ResumeApi.saveResearchProject,
  delete: ResumeApi.deleteResearchProject,
});

/** The only kind of journal that has an impact factor. */
export const SCI = 1;
/** The kind of journal that a new paper is added to. */
export const journalKindProvider = valueCell(SCI);

export const thesisEditorProvider = entryEditors('thesis_list', {
  make: () => new ResumeThesis({ journal: journalKindProvider.read() }),
  missing: ({ journal, factor, title, content, author_order }) =>
    (journal === SCI && !factor && '请填写影响因子') ||
    (!title && '请填写论文标题') ||
    (!content && '请填写论文描述') ||
    (!author_order && '请选择作者排序'),
  save: ResumeApi.saveThesis,
  delete: ResumeApi.deleteThesis,
});
