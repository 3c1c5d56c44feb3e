/*
 * Lets a person switch automatic greetings on and off, see the words that are sent, and choose
 * from groups of greetings, the last of which they write themselves. The page draws the switch and
 * the text, `GreetingGroups` the tabs with the selected list, and `GreetingRow` one greeting with
 * its actions. They all watch the same holder, so a choice made in a row changes the text at the
 * top once the settings have been loaded again. Only the selected tab is kept here.
 */
import { useState } from 'preact/hooks';
import { useHolder, useWatch } from '../../pages/index.ts';
import { editText } from '../../subjects/writing/askText.tsx';
import { Icon } from '../../ui/Icon.tsx';
import { Page } from '../../ui/Page.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { perform } from '../../ui/perform.ts';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import { ToggleSwitch } from '../../ui/ToggleSwitch.tsx';
import { chatGreetingSettingsProvider } from './ChatGreetingSettingsHolder.ts';
import { LONGEST, PhraseAction, remove } from './preparedText.tsx';
import type { GreetingItem } from './records.ts';

/**
 * Matched to the groups by position, so they must stand in the order in which the service sends
 * them. With five groups the last name falls to the person's own; a sixth group would be called
 * 分组.
 */
const groupNames = ['常规', '幽默', '礼貌', '诚恳', '自定义'];

/**
 * Used for the switch as well as for the choice of a greeting.
 */
const setting = { running: '设置中...', done: '设置成功' };

/** With which words a chat begins that the person starts. */
export function GreetingSettingsPage() {
  const state = useWatch(chatGreetingSettingsProvider);
  const holder = useHolder(chatGreetingSettingsProvider);
  const { greetingGroups, pageStatus, error, isAutoGreeting } = state;
  // The view depends on the setting alone; missing groups have a placeholder of their own. While
  // automatic greetings are off the groups are only dimmed: tabs, adding and editing still work,
  // and the row itself ignores a tap that would choose it.
  return (
    <Page title="打招呼设置" background="subtle">
      <PageStateView status={pageStatus} error={error} onRetry={holder.load} of={state.setting}>
        {({ greet }) => (
          <div class="h-full p-12 flex flex-col gap-12">
            <section class="shrink-0 p-16 rounded-12 bg-surface">
              <div class="flex items-center justify-between">
                <h2 class="text-16 font-semibold">打招呼状态</h2>
                <ToggleSwitch
                  label="打招呼状态"
                  value={isAutoGreeting}
                  onChange={() => perform(holder.toggleAutoGreeting, setting)}
                />
              </div>
              <p class="mt-12 min-h-44 px-12 py-10 rounded-8 bg-chip text-14 leading-[1.6] text-secondary [overflow-wrap:anywhere]">
                {greet}
              </p>
            </section>
            <section
              class={`flex-1 min-h-200 rounded-12 bg-surface overflow-hidden ${isAutoGreeting ? '' : 'opacity-50'}`}
            >
              {greetingGroups.length === 0 ? <NoGreetings /> : <GreetingGroups />}
            </section>
          </div>
        )}
      </PageStateView>
    </Page>
  );
}

const NoGreetings = () => <p class="py-60 text-center text-14 text-tertiary">暂无招呼语</p>;

function GreetingGroups() {
  const { greetingGroups: groups } = useWatch(chatGreetingSettingsProvider);
  const holder = useHolder(chatGreetingSettingsProvider);
  const [chosen, setChosen] = useState(0);
  // A reload may bring fewer groups than there were when the tab was chosen: with tab 4 chosen and
  // three groups left, this selects 2. The page draws this component only when there is a group,
  // so the result is not negative.
  const selected = Math.min(chosen, groups.length - 1);
  const greetings = groups[selected] ?? [];
  // The same rule as in the holder's `ownGreetings`: the last group is the person's. Only there do
  // the adding button and the row's actions appear, since the holder writes its changes into that
  // group.
  const isOwn = selected === groups.length - 1;

  // Adding does not choose the new greeting; that takes a tap on its row. The adder is made for
  // this one opening of the editor.
  const add = () =>
    editText({
      title: '添加打招呼语',
      hint: '输入打招呼内容，审核通过后生效',
      text: '',
      maxLength: LONGEST,
      save: holder.greetingAdder(),
      done: '添加成功',
    });
  // The index can be the key of a tab because groups have no id and are told apart by their place.
  return (
    <div class="h-full flex">
      <div role="tablist" aria-orientation="vertical" class="w-84 shrink-0 overflow-y-auto bg-subtle">
        {groups.map((_, i) => (
          <button
            key={i}
            type="button"
            role="tab"
            aria-selected={i === selected}
            class={`relative w-full h-48 text-14 ${
              i === selected ? 'bg-surface font-semibold text-link' : 'text-secondary'
            }`}
            onClick={() => setChosen(i)}
          >
            {i === selected && <span class="absolute left-0 top-16 w-3 h-16 rounded-2 bg-brand" />}
            {groupNames[i] ?? '分组'}
          </button>
        ))}
      </div>
      <div class="flex-1 min-w-0 overflow-y-auto overscroll-contain">
        {greetings.length === 0 && <NoGreetings />}
        <ul>
          {greetings.map((greeting, i) => (
            <GreetingRow key={greeting.id ?? i} greeting={greeting} isOwn={isOwn} />
          ))}
        </ul>
        {isOwn && (
          <div class="p-12">
            <ThemedButton label="添加招呼语" class="w-full" onClick={add} />
          </div>
        )}
      </div>
    </div>
  );
}

function GreetingRow({ greeting, isOwn }: { greeting: GreetingItem; isOwn: boolean }) {
  const state = useWatch(chatGreetingSettingsProvider);
  const holder = useHolder(chatGreetingSettingsProvider);
  const id = greeting.id ?? '';
  // A greeting that came without an id is never marked as chosen, whatever the setting holds.
  const isChosen = id !== '' && state.setting?.greet_id === id;

  const choose = () => {
    // A tap does nothing while automatic greetings are off, or on the greeting already chosen,
    // which spares a request and the reload after it.
    if (state.isAutoGreeting && !isChosen) void perform(() => holder.chooseGreeting(id), setting);
  };
  const edit = () =>
    editText({
      title: '编辑打招呼语',
      text: greeting.content,
      maxLength: LONGEST,
      // Saving with an id changes this greeting instead of adding another one.
      save: (text) => holder.editGreeting(id, text),
      done: '编辑成功',
    });
  // The actions stand beside the choosing button and not inside it, so a tap on one of them does
  // not choose the greeting as well. A status of 0 is shown as awaiting review, and only in the
  // person's own group.
  return (
    <li class="border-b-[0.5px] border-second">
      <button
        type="button"
        aria-pressed={isChosen}
        class={`w-full px-14 py-14 flex gap-8 text-left text-14 leading-[1.6] active:bg-subtle ${
          isChosen ? 'text-link' : ''
        }`}
        onClick={choose}
      >
        <span class="flex-1 min-w-0 [overflow-wrap:anywhere]">{greeting.content}</span>
        {isChosen && <Icon name="check" size={20} />}
      </button>
      {isOwn && (
        <div class="px-6 -mt-10 flex items-center justify-end">
          {greeting.status === 0 && <span class="px-8 text-13 text-accent">待审核</span>}
          <PhraseAction onClick={edit}>编辑</PhraseAction>
          <PhraseAction danger onClick={() => remove('确定删除该招呼语?', () => holder.deleteGreeting(id))}>
            删除
          </PhraseAction>
        </div>
      )}
    </li>
  );
}
