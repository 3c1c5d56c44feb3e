/*
 * Asks for the latest job title, either by search or by browsing the catalogue. Typing updates the
 * field and starts a search in the wizard; its hits replace the browser while there are some. A
 * tap in either list goes through the same answer function, which saves the title and moves to
 * /register/job_company. Typed text by itself is no answer, so the page has no next button.
 */
import { useState } from 'preact/hooks';
import { pushLocation, useHolder, useWatch } from '../../pages/index.ts';
import { GroupColumn } from '../../pickers/GroupColumn.tsx';
import { JobTitleCatalogue } from '../../pickers/JobTitleCatalogue.ts';
import { SearchField } from '../../ui/TextField.tsx';
import { resumeWizardProvider } from '../ResumeWizardController.ts';
import type { PositionSearchHit } from '../records.ts';
import { sendAnswer } from '../sendAnswer.ts';
import { QuestionPage } from './QuestionPage.tsx';

/**
 * The value identifies the title in the catalogue; the name is the text that is saved with it.
 */
type OnPick = (value: number, name: string) => void;

export function RegisterJobNamePage() {
  const wizard = useHolder(resumeWizardProvider);
  const stored = useWatch(resumeWizardProvider, (state) => state.latestWorkExperience?.job_name) ?? '';
  const hits = useWatch(resumeWizardProvider, (state) => state.positionHits);
  const [typed, setTyped] = useState<string | null>(null);

  // The hits live in the wizard and would outlast this page, so they are cleared first; coming
  // back then shows the browser. setTyped puts the picked title in the field in place of the
  // half-typed query.
  const answer = (value: number, name: string) => {
    wizard.clearPositionSearch();
    setTyped(name);
    sendAnswer(wizard.saveJobPosition(value, name));
    void pushLocation('/register/job_company');
  };
  return (
    <QuestionPage section="工作经历" question="你最近一份工作是" fills>
      <SearchField
        class="mb-20"
        label="你最近一份工作是"
        hint="请输入职位名称"
        value={typed ?? stored}
        onChange={(text) => {
          // The field is updated directly, without waiting for the search.
          setTyped(text);
          void wizard.searchPositions(text);
        }}
      />
      {hits.length > 0 ? <Hits hits={hits} onPick={answer} /> : <Browser onPick={answer} />}
    </QuestionPage>
  );
}

/**
 * Each title arrives in three pieces so that the match can be coloured, and is joined again for
 * the answer: '软件', '工程' and '师' give '软件工程师'. The parent in front is for reading and is not part
 * of the saved name. A hit without an id is passed on as 0.
 */
const Hits = ({ hits, onPick }: { hits: readonly PositionSearchHit[]; onPick: OnPick }) => (
  <ul class="-mx-10 grow min-h-0 overflow-y-auto overscroll-contain">
    {hits.map(({ id, parent, path, textPieces: [before, match, after] }, index) => (
      <li key={index}>
        <button
          type="button"
          class="w-full px-10 py-10 text-left active:bg-subtle"
          onClick={() => onPick(id ?? 0, `${before}${match}${after}`)}
        >
          <span class="block text-15">
            {parent}({before}
            <span class="text-link">{match}</span>
            {after})
          </span>
          <span class="mt-4 block text-12 text-tertiary">{path}</span>
        </button>
      </li>
    ))}
  </ul>
);

const { departmentList, titlesOfDepartment } = JobTitleCatalogue;

/**
 * Departments on the left, titles of the chosen one on the right. The section is keyed by the
 * index, so a change of department builds it anew and its scrolling starts at the top. Titles of 6
 * or more UTF-16 units get the smaller type and padding.
 */
function Browser({ onPick }: { onPick: OnPick }) {
  const [index, setIndex] = useState(0);
  const department = departmentList[index];
  return (
    <div class="-mx-20 grow min-h-0 flex border-t border-second">
      <GroupColumn groups={departmentList} index={index} onTap={setIndex} />
      <section key={index} class="grow min-w-0 px-15 pb-15 overflow-y-auto overscroll-contain">
        <h2 class="py-10 text-18 font-bold">{department?.label}</h2>
        <div class="grid grid-cols-2 gap-10">
          {department &&
            titlesOfDepartment(department.value).map(({ value, text }, i) => (
              <button
                key={i}
                type="button"
                class={`min-h-50 rounded-8 bg-subtle leading-[1.3] active:opacity-60 ${text.length < 6 ? 'px-10 text-14' : 'px-5 text-13'}`}
                onClick={() => onPick(value, text)}
              >
                <span class="line-clamp-2 break-words">{text}</span>
              </button>
            ))}
        </div>
      </section>
    </div>
  );
}
