import { useState } from 'preact/hooks';
import { errorText } from '../../net/index.ts';
import { useAfterFirstFrame, useRoute } from '../../pages/index.ts';
import type { FaceVerifyStatus } from '../../records/faceVerify.ts';
import { FaceVerifyApi } from '../../subjects/account/FaceVerifyApi.ts';
import { CheckMark } from '../../ui/choices.tsx';
import { Page } from '../../ui/Page.tsx';
import { PageHeading } from '../../ui/PageHeading.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { perform } from '../../ui/perform.ts';
import { showCenterToast } from '../../ui/toast.tsx';
import { displayNameFor, FULL_NAME, SURNAME_WITH_TITLE, titleFor } from '../surname.ts';

/** How candidates see the recruiter's verified name. Closes with true when it was set. */
export function DisplayNamePage() {
  const route = useRoute();
  const [check, setCheck] = useState<FaceVerifyStatus | null>(null);
  const [loading, setLoading] = useState(true);
  // None while nobody knows what was chosen: saving would put something else in its place.
  const [display, setDisplay] = useState<number | null>(null);
  const name = check?.real_name ?? '';
  const shownAs = (value: number | null) => name && value && displayNameFor(name, value, check?.gender);

  useAfterFirstFrame(async () => {
    try {
      const { data } = await FaceVerifyApi.getStatus();
      if (!data || !route.isOpen()) return;
      if (data.status !== 'passed') {
        showCenterToast('请先完成身份核验');
        return route.close();
      }
      setCheck(data);
      setDisplay((data.real_name_display ?? FULL_NAME) === FULL_NAME ? FULL_NAME : SURNAME_WITH_TITLE);
    } catch (failure) {
      if (route.isOpen()) showCenterToast(errorText(failure));
    } finally {
      setLoading(false);
    }
  });

  const save = async (display: number) => {
    const words = { running: '保存中..', done: '设置成功', otherwise: '设置失败，请稍后重试' };
    if (await perform(() => FaceVerifyApi.setNameDisplay(display), words)) route.close(true);
  };

  const options = [
    { value: FULL_NAME, label: '完整实名' },
    { value: SURNAME_WITH_TITLE, label: `姓 + ${titleFor(check?.gender)}` },
  ];
  return (
    <Page
      background="subtle"
      bottom={
        <PrimaryButtonBar caption="保存设置" onClick={loading || display === null ? null : () => save(display)} />
      }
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
              onClick={() => setDisplay(value)}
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
