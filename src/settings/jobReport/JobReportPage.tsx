/*
 * Leads through a job report in two views of one page: the list of reason categories, then the
 * form with description, pictures and, where needed, contact data. State belongs to the page and
 * not to the views, so going back to the reasons loses nothing. On submit the report is first
 * checked by findObstacle, then the pictures must all be stored, and only then is it sent.
 * Pictures are uploaded by the evidence hook as they are picked, so the report itself carries just
 * their addresses.
 */
import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { type ApiError, isLoggedIn } from '../../net/index.ts';
import { useRoute } from '../../pages/index.ts';
import { pause } from '../../platform/host.ts';
import { Icon } from '../../ui/Icon.tsx';
import { Page } from '../../ui/Page.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { perform } from '../../ui/perform.ts';
import { TextArea } from '../../ui/TextArea.tsx';
import { TextField } from '../../ui/TextField.tsx';
import { showToast } from '../../ui/toast.tsx';
import { useLeaveGuard } from '../../ui/useLeaveGuard.ts';
import { EvidenceGrid, useEvidence } from './evidence.tsx';
import { findObstacle, sendJobReport } from './jobReport.ts';
import { pickReportReason } from './ReportReasonSheet.tsx';
import { reportReasonCategories } from './reportReasons.ts';

/** Reports a job: first why, then what happened. What was written stays while the reason is changed. */
export function JobReportPage({ jobId }: { jobId: number }) {
  const route = useRoute();
  const [reason, setReason] = useState('');
  const [isChoosing, setChoosing] = useState(true);
  const [description, setDescription] = useState('');
  const [contact, setContact] = useState('');
  // Decided once, on the first render: whoever isn't logged in is asked for contact data. A failed
  // sending can turn it on later, and nothing turns it off again.
  const [asksContact, setAsksContact] = useState(() => !isLoggedIn());
  const [isSent, setSent] = useState(false);
  const evidence = useEvidence();
  // Only a description or a picture makes leaving worth a question; a chosen reason alone doesn't.
  // Once the report is sent the guard no longer applies, so the page can close by itself.
  useLeaveGuard(() => !isSent && (description !== '' || evidence.images.length > 0));

  const choose = async (category: (typeof reportReasonCategories)[number]) => {
    const option = await pickReportReason(category);
    // Closing the sheet without a choice changes nothing: the list stays and an earlier reason is
    // kept.
    if (!option) return;
    // Category and option are joined into one text, which is both shown in the form and sent as
    // the class of the report.
    setReason(`${category.title}-${option}`);
    setChoosing(false);
  };

  const submit = async () => {
    // Null tells findObstacle that no contact is needed. An empty string would be refused there,
    // so the two must not be mixed up.
    const report = { jobId, reason, description, contact: asksContact ? contact : null };
    const missing = findObstacle(report);
    if (missing) return showToast(missing);
    // A picture without an address gives an empty list, which flatMap drops. With three pictures
    // of which one isn't stored yet, two addresses remain, 2 is less than 3, and the report is
    // held back instead of going out incomplete.
    const pictures = evidence.images.flatMap(({ url }) => url ?? []);
    if (pictures.length < evidence.images.length) return showToast('部分图片尚未上传完成，请稍候重试');
    const send = async () => {
      await sendJobReport(report, pictures);
      // Set only after the sending has succeeded, and before the page closes, so that the leave
      // guard is off by then.
      setSent(true);
      showToast('提交成功');
      // Keeps the page for 1.2 seconds so the toast can be read on it; perform counts this wait as
      // part of the work.
      await pause(1200);
    };
    const words = { running: '提交中...', otherwise: '提交失败，请稍后重试', tell: showToast };
    // When the service's message mentions "contact", the contact field is opened, even for
    // somebody logged in. The next submit then sends that field and checks it.
    const onFailure = ({ message }: ApiError) => message.includes('contact') && setAsksContact(true);
    if (await perform(send, { ...words, onFailure })) route.close();
  };

  // Returning early swaps only what is shown. The hooks above have run by then, in the same order
  // for both views, as hooks require.
  if (isChoosing) {
    return (
      <Page title="举报投诉">
        <p class="px-15 py-10 text-14 text-secondary">请选择举报原因：</p>
        {reportReasonCategories.map((category) => (
          <button
            key={category.title}
            type="button"
            class="w-full px-15 py-12 flex items-center gap-10 border-b-[0.5px] border-second text-left active:bg-second"
            onClick={() => void choose(category)}
          >
            <span class="flex-1 min-w-0">
              <span class="block text-16 font-semibold">{category.title}</span>
              <span class="mt-2 block text-12 text-secondary">{category.description}</span>
            </span>
            <Icon name="chevronRight" class="text-tertiary" />
          </button>
        ))}
      </Page>
    );
  }
  return (
    <Page title="补充举报证据" bottom={<PrimaryButtonBar caption="提交" onClick={submit} />}>
      <div class="px-15 pt-10 pb-20 flex flex-col gap-20">
        <button
          type="button"
          class="min-h-48 px-12 py-8 flex items-center gap-10 rounded-8 bg-subtle text-14 text-left"
          onClick={() => setChoosing(true)}
        >
          <span class="shrink-0 text-secondary">举报原因</span>
          <span class="flex-1 min-w-0 font-medium">{reason}</span>
          <Icon name="chevronRight" class="text-tertiary" />
        </button>
        {asksContact && (
          <Part title="联系方式" required>
            <TextField
              label="联系方式"
              look="box"
              hint="请输入手机号或邮箱"
              inputMode="email"
              value={contact}
              onChange={setContact}
            />
          </Part>
        )}
        <Part title="补充说明" required>
          <TextArea
            label="补充说明"
            hint="请完整描述事件过程及损失情况，并提供对应证据，以便更快为您核实处理"
            rows={6}
            value={description}
            onChange={setDescription}
            class="p-12 rounded-8 bg-subtle"
          />
        </Part>
        <Part title="图片证明（最多5张）">
          <p class="-mt-4 mb-10 text-12 text-secondary">直观的截图是非常有利的举报证据</p>
          <EvidenceGrid {...evidence} />
        </Part>
      </div>
    </Page>
  );
}

/**
 * The star is only a mark for the reader; what is really demanded is decided in findObstacle.
 */
const Part = ({ title, required, children }: { title: string; required?: boolean; children: ComponentChildren }) => (
  <section>
    <h2 class="mb-8 text-14 font-semibold">
      {title}
      {required && <span class="text-urgent"> *</span>}
    </h2>
    {children}
  </section>
);
