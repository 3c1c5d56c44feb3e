/*
 * Shows a person's short replies with actions to add, edit and delete them and a handle to drag
 * each to its place. It draws the wished order, so a dropped phrase stays where it was put while
 * the service is told. The page keeps no texts of its own: each action goes to the shared holder,
 * whose new state draws it again.
 */
import { useHolder, useWatch } from '../../pages/index.ts';
import { editText } from '../../subjects/writing/askText.tsx';
import { Page } from '../../ui/Page.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { perform } from '../../ui/perform.ts';
import { chatGreetingSettingsProvider } from './ChatGreetingSettingsHolder.ts';
import { LONGEST, PhraseAction, remove } from './preparedText.tsx';
import { DragHandle, useReorder } from './useReorder.tsx';

const HINT = '输入您的常用回复，请不要填写QQ、微信等联系方式或广告信息，否则系统将封禁您的账号';

/** The short replies that a chat offers, in the order that the person gives them. */
export function CommonPhrasesPage() {
  const { phrasesInOrder: phrases, pageStatus, error } = useWatch(chatGreetingSettingsProvider);
  const holder = useHolder(chatGreetingSettingsProvider);
  // The indexes count the rows as drawn, which is the order that `reorderPhrases` starts from.
  const list = useReorder((from, to) => perform(() => holder.reorderPhrases(from, to)));

  // Each opening of the editor gets its own adder, because an adder looks after one text: trying
  // again must not add that text twice, and the next editor begins with a new one.
  const add = () =>
    editText({
      title: '添加常用语',
      hint: HINT,
      text: '',
      maxLength: LONGEST,
      save: holder.phraseAdder(),
      done: '添加成功',
    });
  const edit = (id: string, text: string | null) =>
    editText({
      title: '编辑常用语',
      text,
      maxLength: LONGEST,
      // Bound to the id and not to the row's index, so a change of the order does not lead the
      // edit to another phrase.
      save: (changed) => holder.editPhrase(id, changed),
      done: '编辑成功',
    });

  // The button stands outside the status view, so a first phrase can be added while the list is
  // empty.
  return (
    <Page title="常用语管理" background="subtle" bottom={<PrimaryButtonBar caption="添加常用语" onClick={add} />}>
      <PageStateView status={pageStatus} error={error} onRetry={holder.load} of={phrases} empty={<NoPhrases />}>
        {() => (
          <ul ref={list.ref} class="m-12 rounded-12 bg-surface">
            {phrases.map(({ id, content }, i) => (
              <li
                key={id ?? i}
                class="pl-16 pt-14 flex items-center bg-surface border-b-[0.5px] border-second last:border-0 first:rounded-t-12 last:rounded-b-12"
              >
                <div class="flex-1 min-w-0">
                  <p class="text-15 leading-[1.5] [overflow-wrap:anywhere]">{content}</p>
                  <div class="-ml-8">
                    <PhraseAction onClick={() => edit(id ?? '', content)}>编辑</PhraseAction>
                    <PhraseAction
                      danger
                      onClick={() => remove('确定删除该常用语?', () => holder.deletePhrase(id ?? ''))}
                    >
                      删除
                    </PhraseAction>
                  </div>
                </div>
                <DragHandle list={list} index={i} count={phrases.length} />
              </li>
            ))}
          </ul>
        )}
      </PageStateView>
    </Page>
  );
}

/**
 * Declared below the page that uses it, which works because the page reads it only when it is
 * drawn.
 */
const NoPhrases = () => (
  <p class="m-12 px-16 py-40 rounded-12 bg-surface text-center text-14 text-tertiary">暂无常用语，点击下方按钮添加</p>
);
