/*
 * Lets the recruiter put together an invitation and send it. The form behind the provider owns all
 * the parts: the page shows them and hands back what is chosen, and the sheets for job and contact
 * get the provider itself. After the first frame the online jobs are loaded, which can fill in the
 * job and the address. The button works only while the form is complete, and the page closes only
 * once the invitation is through.
 */
import { pushPage, useAfterFirstFrame, useHolder, useRoute, useWatch } from '../pages/index.ts';
import { InterviewTimePicker } from '../pickers/InterviewTimePicker.tsx';
import type { CompanyAddress } from '../records/jobs.ts';
import { joined } from '../records/joined.ts';
import { formatJobSalary } from '../records/salaryRange.ts';
import { Icon } from '../ui/Icon.tsx';
import { PrimaryButtonBar } from '../ui/PrimaryButtonBar.tsx';
import { perform } from '../ui/perform.ts';
import { TextArea } from '../ui/TextArea.tsx';
import { showCenterToast } from '../ui/toast.tsx';
import { useLeaveGuard } from '../ui/useLeaveGuard.ts';
import { InterviewCard, InterviewFrame } from './frame.tsx';
import { InterviewAddressPickerPage } from './InterviewAddressPickerPage.tsx';
import type { InvitationFormProvider } from './InvitationForm.ts';
import { chooseContact, chooseJob } from './invitationSheets.tsx';
import type { InterviewRecord } from './records.ts';

interface Props {
  provider: InvitationFormProvider;
  /**
   * Appears in the heading only.
   */
  name: string;
  /** The invitation that is changed. */
  before?: InterviewRecord;
}

/** Invites to an interview, or changes the invitation. */
export function InvitationFormPage({ provider, name, before }: Props) {
  const route = useRoute();
  const form = useHolder(provider);
  // The time is missing here because the picker shows it by itself; the page only needs to know
  // whether the form is complete.
  const { job, address, contact, remark, isComplete } = useWatch(provider);
  // Parts the form has filled in by itself don't count, and neither does a remark that was typed
  // and then emptied again, as the form compares with what stood there first.
  useLeaveGuard(() => form.isChanged);
  // The answer is false when the jobs were loaded and the wanted one is not among them. The toast
  // is left out when an invitation is being changed, and when the page was closed before the
  // answer came.
  useAfterFirstFrame(() => {
    void form.loadJobs().then((found) => {
      if (!found && !before && route.isOpen()) showCenterToast('职位已下线或不存在，请重新选择职位');
    });
  });

  // Leaving the picker without a choice gives nothing and keeps the address. One that was picked
  // also survives loadJobs, which fills in an address only where there is none.
  const pickAddress = async () => {
    const picked = await pushPage<CompanyAddress>(<InterviewAddressPickerPage address={address} />);
    if (picked) form.change({ address: picked });
  };
  // The form refuses a time that has passed by throwing, so that case ends in perform just like a
  // failed call. The page then stays open with everything that was entered; after a success it
  // hands true to whoever pushed it.
  const submit = async () => {
    const texts = before
      ? { running: '正在保存...', done: '修改面试邀请成功' }
      : { running: '正在发送...', done: '发送面试邀请成功' };
    if (await perform(form.submit, texts)) route.close(true);
  };
  // While an invitation is being changed, an empty job or address row stays blank. The contact row
  // has a text of its own and asks for a choice in both cases.
  const placeholder = before ? '' : '请选择';

  return (
    <InterviewFrame
      heading={`邀请${name}参加线下面试`}
      bottom={
        <PrimaryButtonBar caption={before ? '修改面试邀请' : '发送面试邀请'} onClick={isComplete ? submit : null} />
      }
    >
      {before && <BeforeCard {...before} />}
      <InterviewCard>
        <InvitationRow
          label="面试职位"
          value={joined(' ', job?.title, formatJobSalary(job))}
          placeholder={placeholder}
          onTap={() => chooseJob(provider)}
        />
        <InvitationRow
          label="面试地址"
          value={joined(' ', address?.city_name, address?.detail)}
          placeholder={placeholder}
          onTap={pickAddress}
        />
        <InvitationRow
          label="联系人"
          value={contact && `${contact.name ?? ''}/${contact.contact ?? ''}`}
          placeholder="请选择联系人"
          onTap={() => chooseContact(provider)}
        />
        <p class="mt-6 text-11 leading-[1.5] text-tertiary">
          为保证求职者联系到面试企业，求职者接受面试后，可查看职位发布人和联系人的电话
        </p>
      </InterviewCard>
      <InterviewCard>
        <h2 class="text-12 text-secondary">面试日期</h2>
        <div class="-mb-15">
          <InterviewTimePicker onChanged={(time) => form.change({ time })} />
        </div>
      </InterviewCard>
      <InterviewCard>
        <h2 class="mb-8 text-12 text-secondary">备注事项</h2>
        <TextArea
          label="备注事项"
          hint="请填写备注事项"
          value={remark}
          onChange={(text) => form.change({ remark: text })}
          maxLength={140}
          rows={3}
        />
      </InterviewCard>
    </InterviewFrame>
  );
}

/** The form begins anew, so what the candidate was told stands above it. */
const BeforeCard = ({ interview_time, address, contact_name, contact_tel, content }: InterviewRecord) => (
  <InterviewCard>
    <h2 class="text-12 text-secondary">原面试邀请</h2>
    <p class="mt-6 text-13 leading-[1.6] break-words">
      {joined('，', interview_time, address, `${contact_name ?? ''}/${contact_tel ?? ''}`, content)}
    </p>
  </InterviewCard>
);

interface RowProps {
  label: string;
  /**
   * Null and the empty text both bring up the placeholder in its faint look. A contact without a
   * name still gives a value, such as '/0571'.
   */
  value: string | null;
  placeholder: string;
  /**
   * May return a promise; the row doesn't wait for it.
   */
  onTap: () => unknown;
}

/**
 * Stays a button when it has a value, so that what the form filled in by itself can be replaced.
 */
const InvitationRow = ({ label, value, placeholder, onTap }: RowProps) => (
  <button
    type="button"
    class="w-full min-h-44 py-6 flex items-center gap-10 text-left active:opacity-60"
    onClick={() => void onTap()}
  >
    <span class="shrink-0 text-12 text-secondary">{label}</span>
    <span
      class={`grow min-w-0 text-right text-14 leading-[1.45] line-clamp-2 break-words ${
        value ? 'font-semibold' : 'font-light text-faint'
      }`}
    >
      {value || placeholder}
    </span>
    <Icon name="chevronRight" size={16} class="text-tertiary" />
  </button>
);
