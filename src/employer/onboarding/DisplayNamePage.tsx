import { useState } from 'preact/hooks';
import { errorText } from '../../net/index.ts';
import { useAfterFirstFrame, useHolder, useRoute, useWatch } from '../../pages/index.ts';
import { CheckMark } from '../../ui/choices.tsx';
import { Page } from '../../ui/Page.tsx';
import { PageHeading } from '../../ui/PageHeading.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { perform } from '../../ui/perform.ts';
import { showCenterToast } from '../../ui/toast.tsx';
import { displayNameFor, FULL_NAME, SURNAME_WITH_TITLE, titleFor } from '../surname.ts';
import { faceVerifyStatusProvider } from './faceVerifyStatus.ts';

/** How candidates see the recruiter's verified name. Closes with true when it was set. */
export function DisplayNamePage() {
  const route = useRoute();
  const status = useHolder(faceVerifyStatusProvider);
  const check = useWatch(faceVerifyStatusProvider, ({ data }) => data);
  const [chosen, choose] = useState<number | null>(null);
  const stored = (check?.real_name_display ?? FULL_NAME) === FULL_NAME ? FULL_NAME : SURNAME_WITH_TITLE;
  // None while nobody knows what was chosen: saving would put something else in its place.
  const display = chosen ?? (check && stored);
  const name = check?.real_name ?? '';
  const shownAs = (value: number | null) => name && value && displayNameFor(name, value, check?.gender);

  useAfterFirstFrame(async () => {
    const isKnown = await status.load();
    if (!route.isOpen()) return;
    if (!isKnown) return showCenterToast(errorText(status.state.error));
    if (status.state.data?.status === 'passed') return;
    showCenterToast('请先完成身份核验');
    route.close();
  });

  const save = async (display: number) => {
    const words = { running: '保存中..', done: '设置成功', otherwise: '设置失败，请稍后重试' };
    if (await perform(() => status.setNameDisplay(display), words)) route.close(true);
  };

  const options = [
    { value: FULL_NAME, label: '完整实名' },
    { value: SURNAME_WITH_TITLE, label: `姓 + ${titleFor(check?.gender)}` },
  ];
  return (
    <Page
      background="subtle"
      bottom={<PrimaryButtonBar caption="保存设置" onClick={display === null ? null : () => save(display)} />}
    >
      <div class="px-15 pb-20">
        <PageHeading title="对外展示姓名" subtitle="设置求职者在职位与沟通中看到的称呼" />
        <section class="mt-20 p-16 rounded-8 bg-tint text-12 text-tertiary">
          <p>求职者将看到</p>
          <p class="my-8 text-20 font-semibold leading-[1.4] text-link break-words">
            {shownAs(display) || '（完成核验后生效）'}
          </p>
          <p>实名信息：{name || '-'}，证件号仅保留前 6 位与后 4 位</p>
        </section>
        <section class="mt-16 px-16 rounded-8 bg-surface">
          {options.map(({ value, label }) => (
            <button
              key={value}
              type="button"
              aria-pressed={display === value}
              class="w-full min-h-54 py-8 flex items-center gap-10 text-left text-15 border-b border-second last:border-b-0"
              onClick={() => choose(value)}
            >
              <CheckMark checked={display === value} />
              <span class="shrink-0">{label}</span>
              <span class="grow min-w-0 truncate text-right text-13 text-tertiary">{shownAs(value)}</span>
            </button>
          ))}
        </section>
      </div>
    </Page>
  );
}
