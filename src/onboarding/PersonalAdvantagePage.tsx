/*
 * Lets the user tap tags in two groups and turns them into a text. The chosen tags live in the
 * wizard's state: a tap goes through toggleTag to one of the wizard's setters, and the watched
 * lists then redraw the buttons, the counts and the preview. Confirming closes the page with the
 * full text, while skipping closes it with nothing, which the caller takes as no change.
 */
import { useState } from 'preact/hooks';
import { useHolder, useRoute, useWatch } from '../pages/index.ts';
import { Icon } from '../ui/Icon.tsx';
import { Page } from '../ui/Page.tsx';
import { showModalSheet } from '../ui/sheet.tsx';
import { TextAction } from '../ui/TextAction.tsx';
import { showToast } from '../ui/toast.tsx';
import {
  composeAdvantageText,
  personalityStrengthTags,
  previewText,
  professionalSkillTags,
  TAG_LIMIT,
  toggleTag,
} from './advantage.ts';
import { Entrance } from './Entrance.tsx';
import { resumeWizardProvider } from './ResumeWizardController.ts';

/** Writes a personal advantage out of tags; closes with the text. The tags stay chosen for the next visit. */
export function PersonalAdvantagePage() {
  const route = useRoute();
  const wizard = useHolder(resumeWizardProvider);
  const skills = useWatch(resumeWizardProvider, ({ advantageTags }) => advantageTags);
  const traits = useWatch(resumeWizardProvider, ({ personalityTags }) => personalityTags);
  // Only steers the mark in the preview. It is local, so a reopened page shows its earlier tags
  // with none of them marked.
  const [lastPicked, setLastPicked] = useState('');

  // Makes the tap handler for one group from that group's list and setter, so the limit counts for
  // skills and traits separately.
  const toggle = (tags: readonly string[], keep: (tags: readonly string[]) => void) => (tag: string) => {
    const changed = toggleTag(tags, tag);
    // Null means the group is full: with six chosen, a seventh tap shows the toast and changes
    // nothing, while a tap on a chosen tag still removes it.
    if (!changed) return showToast(`最多选${TAG_LIMIT}项`);
    // Only a list that grew moves the mark. After a removal the old value may stay, since
    // Highlighted marks nothing when the text lacks it.
    if (changed.length > tags.length) setLastPicked(tag);
    keep(changed);
  };
  const showFullText = () =>
    showModalSheet(
      () => <p class="h-240 overflow-y-auto p-20 whitespace-pre-wrap">{composeAdvantageText(skills, traits)}</p>,
      { label: '个人优势', class: 'rounded-t-20 bg-surface' },
    );

  return (
    <Page
      right={<TextAction label="跳过" onClick={() => route.close()} />}
      bottom={
        <div class="shrink-0 px-15 pt-10 border-t-[0.5px] border-second">
          <section class="p-12 rounded-10 bg-subtle">
            <header class="flex items-center justify-between text-14">
              <h3 class="font-semibold">生成个人优势文案</h3>
              <button type="button" class="thumb min-h-30 text-on-tint" onClick={() => void showFullText()}>
                {'查看完整>>'}
              </button>
            </header>
            <p class="max-h-84 overflow-y-auto whitespace-pre-line text-13 leading-[1.6] text-secondary">
              <Highlighted text={previewText(skills, traits)} part={lastPicked} />
            </p>
          </section>
          <button
            type="button"
            aria-label="确定"
            class="block size-56 mx-auto my-10 grid place-items-center rounded-full bg-brand text-on-brand active:opacity-80"
            onClick={() => route.close(composeAdvantageText(skills, traits))}
          >
            <Icon name="check" size={28} />
          </button>
        </div>
      }
    >
      <Entrance kind="question" class="px-20 pb-20">
        <h1 class="pt-10 text-20 font-bold leading-[1.3]">选择以下标签快速完善个人优势</h1>
        <TagGroup
          name="专业技能"
          brackets={['（', '）']}
          tags={professionalSkillTags}
          chosen={skills}
          onTap={toggle(skills, wizard.setAdvantageTags)}
        />
        <TagGroup
          name="性格优点"
          brackets={['(', ')']}
          tags={personalityStrengthTags}
          chosen={traits}
          onTap={toggle(traits, wizard.setPersonalityTags)}
        />
      </Entrance>
    </Page>
  );
}

interface GroupProps {
  name: string;
  /**
   * Opening and closing sign around the count, as in 已选（2/6） for the skills and 已选(2/6) for the
   * traits.
   */
  brackets: [string, string];
  tags: readonly string[];
  chosen: readonly string[];
  onTap: (tag: string) => void;
}

/**
 * Keeps no state: what is pressed and counted follows from the chosen list alone. Tags longer than
 * six characters get the smaller type to fit a third of the width, so 扎实的专业知识 with seven is set
 * smaller than 专业知识丰富 with six.
 */
const TagGroup = ({ name, brackets: [open, close], tags, chosen, onTap }: GroupProps) => (
  <section class="mt-24">
    <header class="mb-12 flex items-baseline justify-between">
      <h3 class="text-18 font-bold">{name}</h3>
      <span class="text-13 text-secondary">
        已选{open}
        <span class="text-link">{chosen.length}</span>/{TAG_LIMIT}
        {close}
      </span>
    </header>
    <div class="grid grid-cols-3 gap-10">
      {tags.map((tag) => (
        <button
          key={tag}
          type="button"
          aria-pressed={chosen.includes(tag)}
          class={`thumb min-h-40 px-4 py-5 rounded-4 border bg-subtle leading-[1.25] ${tag.length > 6 ? 'text-11' : 'text-13'} ${
            chosen.includes(tag) ? 'border-brand text-link' : 'border-transparent'
          }`}
          onClick={() => onTap(tag)}
        >
          {tag}
        </button>
      ))}
    </div>
  </section>
);

function Highlighted({ text, part }: { text: string; part: string }) {
  // An empty part is ruled out first, because indexOf finds an empty string at 0 and would leave
  // an empty mark at the start. In 我的优势：专业基础扎实。 the tag 专业基础扎实 starts at 5, and the rest goes on
  // from 11.
  const start = part ? text.indexOf(part) : -1;
  if (start < 0) return text;
  return (
    <>
      {text.slice(0, start)}
      <mark class="bg-brand/27 text-inherit">{part}</mark>
      {text.slice(start + part.length)}
    </>
  );
}
