/*
 * Lets the user choose the company's benefits from preset tags and add tags of their own. The page
 * keeps two lists: `offered`, which has a button for each tag, and `selected`, which is what gets
 * saved. `CustomBenefit` runs in a sheet, checks the typed text and closes with it, after which
 * the page puts the new tag into both lists. Saving replaces the stored benefits with the whole
 * selection.
 */
import { useState } from 'preact/hooks';
import { useHolder, useRoute, useSetUp } from '../../pages/index.ts';
import { deepEqual } from '../../records/index.ts';
import { presetBenefitTags } from '../../records/options.ts';
import { CompanyEditorClosedEvent } from '../../state/events.ts';
import { EventBus } from '../../state/index.ts';
import { Page } from '../../ui/Page.tsx';
import { perform } from '../../ui/perform.ts';
import { showModalSheet } from '../../ui/sheet.tsx';
import { TextAction } from '../../ui/TextAction.tsx';
import { TextField } from '../../ui/TextField.tsx';
import { showCenterToast } from '../../ui/toast.tsx';
import { useLeaveGuard } from '../../ui/useLeaveGuard.ts';
import { companyProfileProvider } from './companyProfile.ts';

const MOST = 10;
/**
 * Counted in characters after trimming; see `save` in `CustomBenefit`.
 */
const LONGEST = 6;

/**
 * Shows the toast as well as answering, so it belongs in handlers and not in rendering, where it
 * would show again with each draw.
 */
const isFull = (selected: readonly string[]): boolean => {
  if (selected.length >= MOST) showCenterToast('最多选择10个福利');
  return selected.length >= MOST;
};

/** What the company offers beside the salary; candidates see it with every job. */
export function CompanyBenefitsPage({ benefits }: { benefits: readonly string[] }) {
  const route = useRoute();
  const { update } = useHolder(companyProfileProvider);
  // Held in state so that it stays as it was on opening, even if the stored benefits change.
  // Duplicates are dropped, since the tags also serve as keys of the buttons.
  const [before] = useState(() => [...new Set(benefits)]);
  const [selected, select] = useState<readonly string[]>(before);
  // Presets come first, then the company's own tags; the set drops stored tags that are presets
  // too. With presets A, B and stored B, C the buttons are A, B, C.
  const [offered, offer] = useState(() => [...new Set([...presetBenefitTags, ...before])]);
  const [typed, setTyped] = useState('');
  useLeaveGuard(() => !deepEqual(selected, before));
  // Fired from the function that the set-up returns and not from `save`, so it does not depend on
  // anything being saved.
  useSetUp(() => () => EventBus.fire(new CompanyEditorClosedEvent()));

  // Deselecting works at the limit as well; only adding is checked. A tag that is taken out and
  // chosen again moves to the end.
  const toggle = (benefit: string) => {
    if (selected.includes(benefit)) select(selected.filter((one) => one !== benefit));
    else if (!isFull(selected)) select([...selected, benefit]);
  };
  const add = async () => {
    // Checked before the sheet opens, so nobody types a tag that there is no room for.
    if (isFull(selected)) return;
    const added = await showModalSheet<string>(
      (close) => <CustomBenefit initialValue={typed} onType={setTyped} offered={offered} onSave={close} />,
      { label: '添加单位福利', class: 'rounded-t-16 bg-surface' },
    );
    // Cancelling closes the sheet without a value.
    if (!added) return;
    // The tag goes into both lists: without this one it would be saved but have no button to
    // deselect it.
    offer([...offered, added]);
    select([...selected, added]);
  };
  const save = async () => {
    // An empty selection is refused here, so this page cannot clear the benefits altogether.
    if (selected.length === 0) return showCenterToast('请选择单位福利');
    if (await perform(() => update({ benefit: selected }), { running: '保存中..', done: '保存成功' })) route.close();
  };

  return (
    <Page right={<TextAction label="保存" onClick={save} />}>
      <div class="px-16 pb-30">
        <header class="flex items-baseline gap-10">
          <h1 class="grow text-18 font-semibold">编辑单位福利</h1>
          <p class="text-20 font-semibold text-tertiary">
            <span class="text-link">{selected.length}/</span>
            {MOST}
          </p>
        </header>
        <p class="mt-10 mb-24 text-13 leading-[1.4] text-tertiary">选择单位提供的福利信息，吸引更多的求职者关注</p>
        <div class="grid grid-cols-3 gap-10">
          {offered.map((benefit) => (
            <button
              key={benefit}
              type="button"
              aria-pressed={selected.includes(benefit)}
              class={`min-h-50 px-4 rounded-8 text-14 break-words ${
                selected.includes(benefit) ? 'bg-brand/20 text-on-tint' : 'bg-chip'
              }`}
              onClick={() => toggle(benefit)}
            >
              {benefit}
            </button>
          ))}
          <button
            type="button"
            class="min-h-50 rounded-8 bg-chip text-14 text-on-tint active:opacity-60"
            onClick={() => void add()}
          >
            +自定义
          </button>
        </div>
      </div>
    </Page>
  );
}

interface CustomProps {
  initialValue: string;
  /** What was typed is there again when the sheet opens the next time. */
  onType: (text: string) => void;
  offered: readonly string[];
  onSave: (benefit?: string) => void;
}

/**
 * The field draws from its own `text`, which starts with `initialValue`, and reports each change
 * to the page, whose state outlives the sheet.
 */
function CustomBenefit({ initialValue, onType, offered, onSave }: CustomProps) {
  const [text, setText] = useState(initialValue);
  const save = () => {
    const benefit = text.trim();
    if (!benefit) return showCenterToast('请输入要添加的福利');
    // Spreading counts code points, so a character that takes two UTF-16 units, as many emoji do,
    // counts once; `benefit.length` would count it twice.
    if ([...benefit].length > LONGEST) return showCenterToast('最多只能输入六个字符');
    // Compares with the presets and the tags added so far, whether selected or not, as each tag
    // may have only one button.
    if (offered.includes(benefit)) return showCenterToast('已存在相同的福利');
    onSave(benefit);
  };
  return (
    <>
      <header class="h-48 flex items-center">
        <button type="button" class="size-48 text-13 text-tertiary" onClick={() => onSave()}>
          取消
        </button>
        <h2 class="grow text-center text-15 font-semibold">添加单位福利</h2>
        <button type="button" class="size-48 text-13 text-link" onClick={save}>
          保存
        </button>
      </header>
      <TextField
        class="p-20"
        look="bare"
        label="福利名称"
        hint="请填写福利名称"
        value={text}
        onChange={(next) => {
          setText(next);
          onType(next);
        }}
        onEnter={save}
        focusOnOpen
      />
    </>
  );
}
