import type { ComponentChildren } from 'preact';
import { useWatch } from '../../pages/index.ts';
import { wizardSectionTitles, wizardSectionTitlesWithoutWork } from '../../records/options.ts';
import { ResumeView } from '../../subjects/resume/ResumeView.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { Entrance } from '../Entrance.tsx';
import { resumeWizardProvider } from '../ResumeWizardController.ts';

export const WORKING = 2;

interface HeaderProps {
  names: readonly string[];
  current: number;
}

/** How far the person is in the registration. */
const RegisterStepHeader = ({ names, current }: HeaderProps) => (
  <ol class="px-20 pt-10 pb-20 flex gap-5 text-12 text-secondary">
    {names.map((name, i) => (
      <li
        key={name}
        aria-current={i === current ? 'step' : undefined}
        class={`flex-1 ${i > current ? 'opacity-30' : ''}`}
      >
        <span class="block h-6 mb-4 rounded-4 bg-brand" />
        {name}
      </li>
    ))}
  </ol>
);

interface Props {
  /** Which part of the resume the question belongs to. */
  section?: (typeof wizardSectionTitles)[number];
  question?: string;
  caption?: string;
  /** Saves the answer and leads on; null while something is missing, nothing where the answer itself leads on. */
  onNext?: (() => unknown) | null;
  /** Forms fade in; a single question rises slowly. */
  entrance?: 'form' | 'question';
  /** As high as the screen: a part of the content scrolls by itself. */
  fills?: boolean;
  children: ComponentChildren;
}

/** One question of the registration, for a page that scrolls. It waits for the stored resume, as the steps do. */
export function QuestionPage(props: Props) {
  const { section, question, caption = '下一步 ', onNext, entrance = 'question', fills, children } = props;
  const isWorking = useWatch(resumeWizardProvider, ({ basics }) => basics?.identity_type === WORKING);
  const names: readonly string[] =
    isWorking || section === wizardSectionTitles[0] ? wizardSectionTitles : wizardSectionTitlesWithoutWork;
  return (
    <ResumeView>
      {() => (
        <div class={`flex flex-col ${fills ? 'h-full' : 'min-h-full'}`}>
          {section && <RegisterStepHeader names={names} current={names.indexOf(section)} />}
          <Entrance kind={entrance} class={`grow px-20 flex flex-col ${fills ? 'min-h-0' : ''}`}>
            {question && <h1 class="pt-10 pb-20 text-20 font-bold leading-[1.3]">{question}</h1>}
            {children}
          </Entrance>
          {onNext !== undefined && (
            <div class="sticky bottom-0 bg-surface">
              <PrimaryButtonBar caption={caption} onClick={onNext} />
            </div>
          )}
        </div>
      )}
    </ResumeView>
  );
}

export const QuestionLabel = ({ children }: { children: ComponentChildren }) => (
  <h2 class="mt-24 mb-8 text-16 font-bold">{children}</h2>
);
