/*
 * Draws the list pages for patents, research projects and theses, each with a line of counts above
 * its entries. A page hands CountedPage two functions, one for the summary and one for the lists,
 * and both are called with the same resume, so the numbers and the entries belong together. The
 * head of a list leads to the editor's path without an id, an entry to the same path with its own.
 */
import type { ComponentChildren } from 'preact';
import { pushLocation } from '../pages/index.ts';
import { printReal } from '../records/index.ts';
import type { ResumeDetail, ResumeThesis } from '../records/resume.ts';
import {
  authorOrderLabel,
  journalKindOptions,
  patentTypeLabel,
  researchLevelLabel,
  researchRoleLabel,
} from '../records/resumeOptions.ts';
import { ResumeStateView } from '../subjects/resume/ResumeView.tsx';
import { Page } from '../ui/Page.tsx';
import { TextTag } from '../ui/TextTag.tsx';
import { SCI } from './editor/achievements.ts';
import { ResumeListCard, SummaryLine } from './ResumeCard.tsx';
import { countOf } from './resumeTexts.ts';

interface PageProps {
  title: string;
  /**
   * Texts and numbers in the order they are read. Counts must stay numbers: SummaryLine picks out
   * the parts to stress by their type, so "3" as a string would look like the words around it.
   */
  summary: (resume: ResumeDetail) => readonly (string | number)[];
  children: (resume: ResumeDetail) => ComponentChildren;
}

/** How many there are, and below that all of them. */
const CountedPage = ({ title, summary, children }: PageProps) => (
  <Page title={title}>
    <ResumeStateView>
      {(resume) => (
        <div class="pb-20">
          <div class="px-20 py-15 border-b border-second">
            <SummaryLine parts={summary(resume)} />
          </div>
          {children(resume)}
        </div>
      )}
    </ResumeStateView>
  </Page>
);

/**
 * Empty tags are dropped here, so callers may pass '' for one that doesn't apply. The tag's text
 * is its key, so one entry shouldn't have the same tag twice.
 */
const Entry = ({ title, tags }: { title: string | null; tags: string[] }) => (
  <>
    <span class="text-15 leading-[1.5] line-clamp-2 break-words">{title}</span>
    <span class="mt-6 flex flex-wrap gap-8">
      {tags.filter(Boolean).map((tag) => (
        <TextTag key={tag} text={tag} />
      ))}
    </span>
  </>
);

/**
 * The second number is a part of the first, not added to it: three patents, two of them of type 2,
 * read as 3 and 2.
 */
export const PatentListPage = () => (
  <CountedPage
    title="发明专利"
    summary={(resume) => [
      '共发明专利',
      countOf(resume.patent_list),
      '个，实用型专利',
      countOf(resume.patent_list, ({ type }) => type === 2),
      '个',
    ]}
  >
    {(resume) => (
      <ResumeListCard
        title="发明专利"
        entries={resume.patent_list}
        onAdd={() => pushLocation('/my/resume/patent')}
        onOpen={({ id }) => pushLocation('/my/resume/patent', id)}
      >
        {({ title, type }) => <Entry title={title} tags={[patentTypeLabel(type)]} />}
      </ResumeListCard>
    )}
  </CountedPage>
);

/**
 * Counted in the same way, with the projects of role 1 as the second number. The tags show the
 * level before the role.
 */
export const ResearchProjectListPage = () => (
  <CountedPage
    title="科研课题"
    summary={(resume) => [
      '共科研课题',
      countOf(resume.research_list),
      '个，主持项目',
      countOf(resume.research_list, ({ role }) => role === 1),
      '个',
    ]}
  >
    {(resume) => (
      <ResumeListCard
        title="我的课题"
        entries={resume.research_list}
        onAdd={() => pushLocation('/my/resume/research')}
        onOpen={({ id }) => pushLocation('/my/resume/research', id)}
      >
        {({ title, level, role }) => (
          <Entry title={title} tags={[researchLevelLabel(level), researchRoleLabel(role)]} />
        )}
      </ResumeListCard>
    )}
  </CountedPage>
);

/**
 * The impact factor is shown for SCI journals only. Comparing with null keeps a factor of 0, and
 * the empty text in the other cases is removed by Entry.
 */
const thesisTags = ({ journal, author_order, factor }: ResumeThesis) => [
  authorOrderLabel(author_order),
  journal === SCI && factor !== null ? `影响因子${printReal(factor)}` : '',
];

/**
 * Each kind of journal has its own card, even with no thesis in it, so one can be added to any
 * kind. Adding passes the kind along as an object, where opening passes the bare id. The total
 * above is taken from the whole list, not from the cards.
 */
export const ThesisListPage = () => (
  <CountedPage
    title="发表论文"
    summary={(resume) => [
      '共发表论文',
      countOf(resume.thesis_list),
      '篇，第一作者',
      countOf(resume.thesis_list, ({ author_order }) => author_order === 1),
      '篇',
    ]}
  >
    {(resume) =>
      journalKindOptions.map(({ value, label }) => (
        <ResumeListCard
          key={value}
          title={label}
          entries={resume.thesis_list?.filter(({ journal }) => journal === value)}
          onAdd={() => pushLocation('/my/resume/thesis_item', { journal: value })}
          onOpen={({ id }) => pushLocation('/my/resume/thesis_item', id)}
        >
          {(thesis) => <Entry title={thesis.title} tags={thesisTags(thesis)} />}
        </ResumeListCard>
      ))
    }
  </CountedPage>
);
