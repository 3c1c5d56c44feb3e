/*
 * Offers two ways to add a resume file: from the phone's storage or through a WeChat mini program.
 * The phone way asks about smart parsing, picks a file, checks it and uploads it from here. The
 * WeChat way hands over to the mini program and gets no result back, so it compares the number of
 * files before and after. Both close the page on success.
 */
import { useRef } from 'preact/hooks';
import { useResumed, useRoute } from '../pages/index.ts';
import { Files } from '../platform/files.ts';
import { userIndexProvider } from '../subjects/account/userIndex.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { showAppDialog } from '../ui/dialog.tsx';
import { Icon, type IconName } from '../ui/Icon.tsx';
import { useOneAtATime } from '../ui/oneAtATime.ts';
import { Page } from '../ui/Page.tsx';
import { PageHeading } from '../ui/PageHeading.tsx';
import { perform } from '../ui/perform.ts';
import { showToast } from '../ui/toast.tsx';
import { closeUploadPageAfterUpload, startDeviceAttachmentUpload } from './deviceUpload.ts';
import { openResumeUploadMiniProgram } from './openResumeUploadMiniProgram.ts';
import { ATTACHMENT_KINDS, refusalOf, uploadAttachment } from './uploadAttachment.ts';

/**
 * Null means the number isn't known, which is not the same as 0 files; useWechatUpload relies on
 * the difference.
 */
const countFiles = () => resumeDetailProvider.read().data?.attachment_list?.length ?? null;

export function AttachmentUploadPage() {
  const [uploadFromWechat] = useOneAtATime(useWechatUpload());
  const [uploadFromPhone] = useOneAtATime(usePhoneUpload());
  return (
    <Page>
      <div class="px-15 pb-30">
        <PageHeading
          title="选择一种方式上传简历"
          subtitle="简历建议使用PDF文件,也支持DOC、DOCX、JPG、PNG格式，文件大小不超过10M"
        />
        <section class="mt-20 p-15 rounded-12 bg-tint flex gap-10">
          <Icon name="sparkles" size={22} class="text-link" />
          <div>
            <h2 class="text-15 font-semibold leading-[1.4]">智能解析</h2>
            <p class="mt-4 text-13 leading-[1.5] text-secondary">
              上传简历时开启智能解析，可自动解析附件内容、智能完善在线简历（缺失信息自动补充，需确认的内容由您把关）
            </p>
          </div>
        </section>
        <Way icon="wechat" colour="#07c160" title="微信文件上传" badge="推荐" onClick={uploadFromWechat} />
        <Way icon="mobile" colour="#417df4" title="手机文件上传" onClick={uploadFromPhone} />
      </div>
    </Page>
  );
}

interface WayProps {
  icon: IconName;
  colour: string;
  title: string;
  badge?: string;
  onClick: () => unknown;
}

const Way = ({ icon, colour, title, badge, onClick }: WayProps) => (
  <button
    type="button"
    class="mt-15 w-full min-h-72 px-15 rounded-12 bg-chip flex items-center gap-12 text-left active:opacity-60"
    onClick={() => void onClick()}
  >
    <span class="size-40 rounded-20 grid place-items-center text-white" style={{ background: colour }}>
      <Icon name={icon} size={22} />
    </span>
    <span class="flex-1 flex items-center gap-8 text-16 font-medium">
      {title}
      {badge && <span class="px-6 rounded-4 bg-badge text-11 leading-[1.6] text-white">{badge}</span>}
    </span>
    <Icon name="chevronRight" size={18} class="text-tertiary" />
  </button>
);

/** Whoever wants an upload to be read once wants it for all that follow on this page. */
function usePhoneUpload() {
  const route = useRoute();
  // A ref, because nothing drawn depends on it and pickAndUpload must read the current value after
  // the dialog has changed it.
  const smartParse = useRef(false);

  const pickAndUpload = async () => {
    const [picked] = await Files.pick({ from: 'documents', extensions: ATTACHMENT_KINDS });
    // Nothing was picked, so there is nothing to report.
    if (!picked) return;
    // Checked before the upload, so a file that isn't accepted costs no request; the refusal is
    // the text shown.
    const refusal = refusalOf(picked);
    if (refusal) return void showToast(refusal);
    const done = smartParse.current ? '文件上传成功，正在智能解析' : '文件上传成功！';
    const words = { running: '上传中...', done, otherwise: '上传失败，请重试', tell: showToast };
    // After a failure the page stays open for another try, with the smart parsing choice still in
    // place.
    if (await perform(() => uploadAttachment(picked, smartParse.current), words)) closeUploadPageAfterUpload(route);
  };

  return async () => {
    // Just a yes is remembered. After 暂不开启 the upload goes on without parsing, and the next one
    // asks again.
    if (!smartParse.current && !(await askForSmartParse(smartParse))) return;
    await startDeviceAttachmentUpload(pickAndUpload);
  };
}

/** False when the question was put aside without an answer. */
async function askForSmartParse(smartParse: { current: boolean }): Promise<boolean> {
  // Tells a no from a dialog that was dismissed. Both leave smartParse false, but a no lets the
  // upload continue and a dismissal stops it.
  let answered = false;
  await showAppDialog({
    title: '智能解析',
    message:
      '是否开启智能解析？开启后，上传的附件将解析内容并智能完善在线简历（缺失信息自动补充，需确认的内容由您把关）。',
    cancelText: '暂不开启',
    confirmText: '开启解析',
    onCancel: () => {
      answered = true;
    },
    onConfirm: (close) => {
      answered = true;
      smartParse.current = true;
      close();
    },
  });
  return answered;
}

/** The mini program uploads by itself; back in the app one file more says that it did. */
function useWechatUpload() {
  const route = useRoute();
  // Set while the candidate is away in the mini program; null when the app comes back for some
  // other reason.
  const handOff = useRef<{ filesBefore: number | null } | null>(null);
  useResumed(async () => {
    const begun = handOff.current;
    // Cleared before the load is awaited, so that coming back a second time meanwhile doesn't
    // handle the same hand-off twice.
    handOff.current = null;
    if (!begun) return;
    await resumeDetailProvider.holder.load();
    // Going from 2 files to 3 counts as an upload; staying at 2 does nothing. Without a known
    // earlier number there is nothing to compare, and the page may have been closed during the
    // load.
    if (!route.isOpen() || begun.filesBefore === null || (countFiles() ?? 0) <= begun.filesBefore) return;
    void userIndexProvider.holder.load();
    showToast('文件上传成功！');
    route.close();
  });
  return async () => {
    // Recorded only if the mini program did open; otherwise the next return to the app would be
    // taken for an upload.
    if (await openResumeUploadMiniProgram()) handOff.current = { filesBefore: countFiles() };
  };
}
