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
    {(field) => (
      <>
        <TextRow title="获奖名称" {...field('name')} pageTitle="获奖情况" maxLength={300} aiContentType="award" />
        <MonthRow title="获奖时间" {...field('gain_time')} />
      </>
    )}
  </RecordEditorPage>
);

export const PatentEditPage = ({ id }: Props) => (
  <RecordEditorPage title="发明专利" provider={patentEditorProvider(id)} deleteQuestion="确定要删除当前发明专利？">
    {(field) => (
      <>
        <TextRow title="专利名称" {...field('title')} maxLength={50} />
        <TextRow title="专利描述" {...field('content')} maxLength={300} aiContentType="patent_content" />
        <OptionRow title="专利类型" {...field('type')} options={patentTypeOptions} />
      </>
    )}
  </RecordEditorPage>
);

export const ResearchProjectEditPage = ({ id }: Props) => (
  <RecordEditorPage title="科研课题" provider={researchProjectEditorProvider(id)} deleteQuestion="确定要删除当前课题？">
    {(field) => (
      <>
        <TextRow title="课题名称" {...field('title')} maxLength={500} />
        <TextRow title="课题描述" {...field('content')} maxLength={5000} aiContentType="research_content" />
        <OptionRow title="课题级别" {...field('level')} options={researchLevelOptions} />
        <OptionRow title="课题角色" {...field('role')} options={researchRoleOptions} />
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
      {(field, { factor, author_order }) => (
        <>
          {journal === SCI && (
            <NumberRow title="影响因子" {...field('factor')} value={factor === null ? '' : printReal(factor)} />
          )}
          <TextRow title="论文标题" {...field('title')} maxLength={500} />
          <TextRow title="论文描述" {...field('content')} maxLength={5000} aiContentType="thesis_content" />
          <OptionRow
            title="作者排名"
            {...field('author_order')}
            value={currentAuthorOrder(author_order)}
            options={authorOrderOptions}
          />
        </>
      )}
    </RecordEditorPage>
  );
}
