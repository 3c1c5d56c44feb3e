/*
 * Draws the candidate's resume as a scrolling column of cards beneath a floating tool bar, and
 * keeps it up to date while the page is open. One provider, resumeDetailProvider, is behind it
 * all: pulling to refresh and the diagnosis polling both load through its holder. The resume comes
 * down to Sections as a plain argument and is passed on to the cards, the chips for missing parts
 * and the privacy rows. None of these changes it here; each tap leads to another page or to a
 * helper that does the editing.
 */
import type { ComponentChildren } from 'preact';
import { useRef } from 'preact/hooks';
import { pushLocation, useListen, useSetUp } from '../pages/index.ts';
import { labelOf, resumeVisibilityOptions } from '../records/options.ts';
import type { ResumeDetail } from '../records/resume.ts';
import { ResumeStateView, useFreshResume } from '../subjects/resume/ResumeView.tsx';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { FormSelectRow } from '../ui/FormSelectRow.tsx';
import { Icon, type IconName } from '../ui/Icon.tsx';
import { Page } from '../ui/Page.tsx';
import { RefreshScrollView } from '../ui/RefreshScrollView.tsx';
import { DiagnosisEntry } from './DiagnosisEntry.tsx';
import { DiagnosisPolling } from './DiagnosisPolling.ts';
import { countedSections, isMissing } from './resumeTexts.ts';
import {
  AdvantageCard,
  AwardCard,
  BasicInfoCard,
  CertificateCard,
  CountCard,
  EducationCard,
  IntentionCard,
  MeetingCard,
  SkillsCard,
  WorkHistoryCard,
} from './sectionCards.tsx';
import { editMeetingText, editSkillsText } from './textSections.ts';
import { chooseVisibility } from './visibility.ts';

/** The candidate's own resume: each card leads to the editor of its section. */
export function MyResumePage() {
  useFreshResume();
  useDiagnosisPolling();
  return (
    <Page title="我的在线简历">
      <ResumeStateView>
        {(resume) => (
          <div class="relative h-full">
            <RefreshScrollView onRefresh={resumeDetailProvider.holder.load}>
              <Sections resume={resume} />
            </RefreshScrollView>
            <ToolBar />
          </div>
        )}
      </ResumeStateView>
    </Page>
  );
}

/**
 * A diagnosis that is being written is looked for every 30 seconds, six times at most: the seventh
 * tick brings the count to 7 and stops the timer. Later news of the resume may start the timer
 * again, but the count goes back to 0 only once the diagnosis is no longer being written, so that
 * timer ends at its first tick.
 */
function useDiagnosisPolling() {
  // A ref, not state: the polling has to outlast a render, and replacing it needs no new drawing.
  // It is null until the set-up has run, hence the optional calls below.
  const polling = useRef<DiagnosisPolling | null>(null);
  useSetUp(() => {
    polling.current = new DiagnosisPolling(() => resumeDetailProvider.holder.load());
    // Without this the interval would live on and keep loading a resume that nobody is looking at.
    return () => polling.current?.stop();
  });
  // The polling is fed by the very loads it makes: each result comes back through the provider,
  // and the one with a finished diagnosis ends the loading.
  useListen(resumeDetailProvider, ({ data }) => polling.current?.follow(data?.diagnosis));
}

function Sections({ resume }: { resume: ResumeDetail }) {
  // Each of the three carries its title, entries and summary together, so it can be spread
  // straight into a CountCard.
  const { theses, research, patents } = countedSections(resume);
  // Skills, meeting and awards are drawn only when present, under the exact opposite of the
  // conditions in MissingSections, so each is either a card or a chip. Change both places
  // together. The padding at the foot lets the last row scroll clear of the tool bar, which floats
  // over the content.
  return (
    <div class="pb-100">
      <DiagnosisEntry diagnosis={resume.diagnosis} />
      <BasicInfoCard resume={resume} />
      <IntentionCard resume={resume} />
      <WorkHistoryCard resume={resume} />
      <EducationCard resume={resume} />
      <AdvantageCard resume={resume} />
      <CertificateCard resume={resume} />
      {resume.professional && <SkillsCard resume={resume} />}
      {!isMissing(theses.entries) && <CountCard {...theses} />}
      {resume.meeting && <MeetingCard resume={resume} />}
      {!isMissing(resume.award_list) && <AwardCard resume={resume} />}
      {!isMissing(research.entries) && <CountCard {...research} />}
      {!isMissing(patents.entries) && <CountCard {...patents} />}
      <MissingSections resume={resume} />
      <Privacy resume={resume} />
    </div>
  );
}

const Caption = ({ text }: { text: string }) => (
  <h2 class="pt-24 pb-12 flex items-center justify-center gap-10 text-13 text-tertiary before:w-24 before:h-1 before:bg-outline after:w-24 after:h-1 after:bg-outline">
    {text}
  </h2>
);

/** What would make the resume stronger and isn't there yet. */
function MissingSections({ resume }: { resume: ResumeDetail }) {
  // The title is also the key of its button, so no two may be the same. The functions are only
  // called on a tap; the badge is left out where there is none.
  const chips: [title: string, missing: boolean, open: () => unknown, badge?: string][] = [
    ['专业技能', !resume.professional, editSkillsText, '专业加分'],
    ['获奖情况', isMissing(resume.award_list), () => pushLocation('/my/resume/award')],
    ['参加会议', !resume.meeting, editMeetingText],
    ['发表论文', isMissing(resume.thesis_list), () => pushLocation('/my/resume/thesis_list'), '实力加分'],
    ['科研课题', isMissing(resume.research_list), () => pushLocation('/my/resume/research_list'), '实力加分'],
    ['发明专利', isMissing(resume.patent_list), () => pushLocation('/my/resume/patent_list')],
  ];
  const shown = chips.filter(([, missing]) => missing);
  // With nothing missing the caption has to go too, not just the grid.
  if (shown.length === 0) return null;
  return (
    <section>
      <Caption text="完善以下大幅提升求职成功率" />
      <div class="px-20 grid grid-cols-2 gap-10">
        {shown.map(([title, , open, badge]) => (
          <button
            key={title}
            type="button"
            class="relative min-h-50 px-10 flex items-center justify-center gap-8 rounded-8 bg-chip text-14 active:opacity-60"
            onClick={() => void open()}
          >
            <Icon name="hint" size={18} class="text-accent" />
            {title}
            {badge && (
              <span class="absolute top-0 right-0 px-6 py-1 rounded-tr-[8px] rounded-bl-[8px] bg-warm text-10 leading-[1.5] text-orange">
                {badge}
              </span>
            )}
          </button>
        ))}
      </div>
    </section>
  );
}

function Privacy({ resume }: { resume: ResumeDetail }) {
  const visibility = resume.resume?.cat_status;
  // Names A and B give "A/B"; one without a name still takes its place, so A, null, B gives
  // "A//B". Without a list the value is undefined.
  const blocked = resume.company_black_list?.map(({ company_name }) => company_name ?? '').join('/');
  return (
    <section class="px-20">
      <Caption text="隐私设置" />
      <FormSelectRow
        title="简历公开状态"
        value={labelOf(resumeVisibilityOptions, visibility)}
        filled
        onClick={() => chooseVisibility(visibility)}
      />
      <FormSelectRow
        title="屏蔽单位"
        value={blocked}
        placeholder="暂未设置"
        filled
        onClick={() => pushLocation('/my/resume/blacklist')}
      />
    </section>
  );
}

/**
 * Taking the path's type from pushLocation lets the compiler refuse a path which that function
 * doesn't accept.
 */
const tools: [IconName, string, Parameters<typeof pushLocation>[0]][] = [
  ['document', '附件简历', '/my/resume/attachment_list'],
  ['eye', '预览简历', '/my/resume/preview'],
  ['book', '简历模板', '/my/resume/template'],
];

/**
 * Placed against the relative box around the scroll view, not inside the scrolled content, so it
 * stays put while the cards move.
 */
const ToolBar = (): ComponentChildren => (
  <nav class="absolute inset-x-20 bottom-15 h-50 flex items-center rounded-25 bg-surface shadow-[0_2px_14px_rgb(0_0_0/0.16)] dark:border dark:border-outline">
    {tools.map(([icon, title, location]) => (
      <button
        key={title}
        type="button"
        class="flex-1 h-full flex flex-col items-center justify-center gap-2 text-11 leading-[1.3] not-first:before:absolute not-first:before:left-0 not-first:before:h-20 not-first:before:w-1 not-first:before:bg-outline relative active:opacity-60"
        onClick={() => void pushLocation(location)}
      >
        <Icon name={icon} size={20} />
        {title}
      </button>
    ))}
  </nav>
);
