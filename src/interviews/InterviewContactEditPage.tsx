/*
 * Shows a form with a name and a way to reach that person, empty for a new contact and filled in
 * for an existing one. The texts are kept as typed and trimmed only in the entry that is saved.
 * Saving and removing go through the shared contacts holder, and the page closes only when the
 * call is reported as done, handing back the entry after a save and nothing after a removal.
 */
import { useState } from 'preact/hooks';
import { useHolder, useRoute } from '../pages/index.ts';
import { Page } from '../ui/Page.tsx';
import { PageHeading } from '../ui/PageHeading.tsx';
import { perform, performAsked } from '../ui/perform.ts';
import { TextField } from '../ui/TextField.tsx';
import { ThemedButton } from '../ui/ThemedButton.tsx';
import { showToast } from '../ui/toast.tsx';
import { useLeaveGuard } from '../ui/useLeaveGuard.ts';
import { interviewContactsProvider } from './contacts.ts';
import type { InterviewContact } from './records.ts';

/** Changes one of the people whom invited candidates can call, or adds one. */
export function InterviewContactEditPage({ contact: before }: { contact: InterviewContact | null }) {
  const route = useRoute();
  const contacts = useHolder(interviewContactsProvider);
  // The initializer runs once, so each press of the save button goes through the same saver. Null
  // asks for a new contact; an existing one without an id counts as 0, which keeps it apart from
  // null.
  const [store] = useState(() => contacts.saver(before && (before.id ?? 0)));
  const [name, setName] = useState(before?.name ?? '');
  const [contact, setContact] = useState(before?.contact ?? '');
  // Blanks alone trim to an empty text, which is falsy: with '  ' as the name the save button gets
  // null instead of a handler.
  const entry = { name: name.trim(), contact: contact.trim() };
  // Compares the texts as typed, so even an added blank counts as a change.
  useLeaveGuard(() => name !== (before?.name ?? '') || contact !== (before?.contact ?? ''));

  const save = async () => {
    const words = { running: '正在保存...', done: before ? '更新成功' : '添加成功', tell: showToast };
    if (await perform(() => store(entry), words)) route.close(entry);
  };
  const askToRemove = async () => {
    const question = { title: '温馨提示', message: '确定删除该联系人吗？' };
    const words = { running: '正在删除...', done: '删除成功', tell: showToast };
    if (await performAsked(question, () => contacts.remove(before?.id ?? 0), words)) route.close();
  };

  return (
    <Page
      bottom={
        <div class="shrink-0 px-15 py-10 flex gap-10">
          {before && (
            <ThemedButton
              class="flex-[115] text-primary!"
              background="var(--color-subtle)"
              label="删除"
              onClick={askToRemove}
            />
          )}
          <ThemedButton class="flex-[210]" label="保存" onClick={entry.name && entry.contact ? save : null} />
        </div>
      }
    >
      <div class="px-15 flex flex-col gap-8">
        <PageHeading title={before ? '编辑面试联系人' : '添加面试联系人'} subtitle="" />
        <h3 class="text-14 text-secondary">姓名</h3>
        <TextField look="box" label="姓名" hint="请输入姓名" value={name} onChange={setName} />
        <h3 class="mt-12 text-14 text-secondary">联系方式</h3>
        <TextField look="box" label="联系方式" hint="请输入联系方式" value={contact} onChange={setContact} />
      </div>
    </Page>
  );
}
