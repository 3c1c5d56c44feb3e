/*
 * Shows the consultant's name and phone number as two tiles and offers a call through the button
 * at the bottom. Tiles and call dialog use the same `consultant` object, so the number shown is
 * the number handed to the dialog.
 */
import { config } from '../../platform/config.ts';
import { Icon, type IconName } from '../../ui/Icon.tsx';
import { Page } from '../../ui/Page.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { showPhoneCallDialog } from '../../ui/phoneCall.tsx';

/**
 * Built once when the module loads: `config` has to hold its values by then, and a later change to
 * it would not appear here.
 */
const consultant = { name: config.consultantName, phone: config.consultantPhone };

/** Who helps the company with its recruitment, and how to call them. */
export const ConsultantContactPage = () => (
  <Page
    background="subtle"
    bottom={<PrimaryButtonBar caption="咨询专属招聘顾问" onClick={() => showPhoneCallDialog(consultant)} />}
  >
    <div class="px-15 pb-20">
      <header class="my-10 px-20 py-28 flex items-center gap-16 rounded-12 bg-linear-to-br from-brand-600 to-brand-700 text-white">
        <div class="grow min-w-0">
          <h1 class="text-20 font-semibold leading-[1.4]">专属招聘顾问</h1>
          <p class="mt-6 text-13 leading-[1.5] text-white/85">发布职位、提升招聘效果，有问题随时联系</p>
        </div>
        <Icon name="support" size={56} strokeWidth={1.2} />
      </header>
      <div class="grid grid-cols-2 gap-10">
        <Fact icon="avatar" caption="姓名" value={consultant.name} />
        <Fact icon="mobile" caption="手机" value={consultant.phone} />
      </div>
    </div>
  </Page>
);

/**
 * A long value wraps within its tile, and its text can be selected for copying. The page above may
 * use this constant before its declaration because it looks it up only when it is drawn.
 */
const Fact = ({ icon, caption, value }: { icon: IconName; caption: string; value: string }) => (
  <div class="px-10 pt-26 pb-20 flex flex-col items-center rounded-8 bg-surface text-center">
    <span class="size-60 grid place-items-center rounded-full bg-tint text-link">
      <Icon name={icon} size={30} />
    </span>
    <span class="mt-18 text-12 text-tertiary">{caption}</span>
    <b class="mt-8 max-w-full break-words text-14 font-semibold select-text">{value}</b>
  </div>
);
