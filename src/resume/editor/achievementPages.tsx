import { useMemo } from 'preact/hooks';
import { useWatch } from '../../pages/index.ts';
import { printReal } from '../../records/index.ts';
import { labelOf } from '../../records/options.ts';
import {
  authorOrderOptions,
  currentAuthorOrder,
  journalKindOptions,
  patentTypeOptions,
  researchLevelOptions,
  researchRoleOptions,
} from '../../records/resumeOptions.ts';
import {
  awardEditorProvider,
  journalKindProvider,
  patentEditorProvider,
  researchProjectEditorProvider,
  SCI,
  thesisEditorProvider,
} from './achievements.ts';
import { MonthRow, NumberRow, OptionRow, TextRow } from './rows.tsx';
import { RecordEditorPage } from './SectionEditorPage.tsx';

interface Props {
  /** Without it a new entry is written. */
  id?: number;
}

export const ResumeAwardPage = ({ id }: Props) => (
  <RecordEditorPage title="获奖情况" provider={awardEditorProvider(id)} deleteQuestion="确定要删除当前获奖情况吗？">
    {({ name, gain_time }, change) => (
      <>
        <TextRow
          title="获奖名称"
          value={name}
          pageTitle="获奖情况"
          maxLength={300}
          aiContentType="award"
          onChange={(text) => change({ name: text })}
        />
        <MonthRow title="获奖时间" value={gain_time} onChange={(month) => change({ gain_time: month })} />
      </>
    )}
  </RecordEditorPage>
);

export const PatentEditPage = ({ id }: Props) => (
  <RecordEditorPage title="发明专利" provider={patentEditorProvider(id)} deleteQuestion="确定要删除当前发明专利？">
    {(patent, change) => (
      <>
        <TextRow title="专利名称" value={patent.title} maxLength={50} onChange={(title) => change({ title })} />
        <TextRow
          title="专利描述"
          value={patent.content}
          maxLength={300}
          aiContentType="patent_content"
          onChange={(content) => change({ content })}
        />
        <OptionRow
          title="专利类型"
          options={patentTypeOptions}
          value={patent.type}
          onChange={(type) => change({ type })}
        />
      </>
    )}
  </RecordEditorPage>
);

export const ResearchProjectEditPage = ({ id }: Props) => (
  <RecordEditorPage title="科研课题" provider={researchProjectEditorProvider(id)} deleteQuestion="确定要删除当前课题？">
    {(project, change) => (
      <>
        <TextRow title="课题名称" value={project.title} maxLength={500} onChange={(title) => change({ title })} />
        <TextRow
          title="课题描述"
          value={project.content}
          maxLength={5000}
          aiContentType="research_content"
          onChange={(content) => change({ content })}
        />
        <OptionRow
          title="课题级别"
          options={researchLevelOptions}
          value={project.level}
          onChange={(level) => change({ level })}
        />
        <OptionRow
          title="课题角色"
          options={researchRoleOptions}
          value={project.role}
          onChange={(role) => change({ role })}
        />
      </>
    )}
  </RecordEditorPage>
);

/** A new paper is added to a kind of journal. */
export function ThesisEditPage({ id, journal: kind = SCI }: Props & { journal?: number }) {
  useMemo(() => journalKindProvider.holder.setState(kind), [kind]);
  const provider = thesisEditorProvider(id);
  const journal = useWatch(provider, (thesis) => thesis.journal);
  return (
    <RecordEditorPage
      title={labelOf(journalKindOptions, journal)}
      provider={provider}
      deleteQuestion="确定要删除当前论文？"
    >
      {(thesis, change) => (
        <>
          {journal === SCI && (
            <NumberRow
              title="影响因子"
              value={thesis.factor === null ? '' : printReal(thesis.factor)}
              onChange={(factor) => change({ factor })}
            />
          )}
          <TextRow title="论文标题" value={thesis.title} maxLength={500} onChange={(title) => change({ title })} />
          <TextRow
            title="论文描述"
            value={thesis.content}
            maxLength={5000}
            aiContentType="thesis_content"
            onChange={(content) => change({ content })}
          />
          <OptionRow
            title="作者排名"
            options={authorOrderOptions}
            value={currentAuthorOrder(thesis.author_order)}
            onChange={(author_order) => change({ author_order })}
          />
        </>
      )}
    </RecordEditorPage>
  );
}
