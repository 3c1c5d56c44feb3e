/*
 * Shows the candidate's resume files with what can be done to them, and a banner about what was
 * read in them. The files come from resumeDetailProvider, the banner's state from
 * attachmentListProvider, so a refresh asks both. Renaming and sending open pages of their own,
 * while deleting asks first and then runs from here.
 */
import { pushLocation, pushPage, useAfterFirstFrame, useHolder, useWatch } from '../pages/index.ts';
import type { AttachmentFile } from '../records/resume.ts';
import { AttachmentFileInfo } from '../subjects/resume/AttachmentFileRow.tsx';
import { ResumeStateView } from '../subjects/resume/ResumeView.tsx';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { confirmed } from '../ui/dialog.tsx';
import { Icon } from '../ui/Icon.tsx';
import { previewAttachment } from '../ui/media/previewAttachment.tsx';
import { Page } from '../ui/Page.tsx';
import { PrimaryButtonBar } from '../ui/PrimaryButtonBar.tsx';
import { perform } from '../ui/perform.ts';
import { RefreshScrollView } from '../ui/RefreshScrollView.tsx';
import { showBottomActionSheet } from '../ui/sheet.tsx';
import { showToast } from '../ui/toast.tsx';
import { attachmentListProvider } from './AttachmentListController.ts';
import { AttachmentRenamePage, ResumeFillPage, SendAttachmentByEmailPage } from './pages.ts';

/**
 * Uploading is refused from this number on: with 4 files the button shows a toast, with 3 it still
 * opens the upload page.
 */
const MOST_FILES = 4;

/** The resume files that the candidate keeps beside the online resume. */
export function AttachmentResumeListPage() {
  const { load } = useHolder(resumeDetailProvider);
  const resume = useWatch(resumeDetailProvider, ({ data }) => data);
  // Also empty while the resume hasn't loaded.
  const files = resume?.attachment_list ?? [];

  // Two independent requests, neither waiting for the other. loadParseSummary also starts the
  // polling afresh with its full number of tries, in case a file is still being read.
  const refresh = () => {
    void load();
    void attachmentListProvider.holder.loadParseSummary();
  };
  useAfterFirstFrame(refresh);

  const upload = async () => {
    // Checked on the tap, not by disabling the button, so that the candidate is told why nothing
    // opens.
    if (files.length >= MOST_FILES) return void showToast('已达到上传上限');
    // Waits for the upload page to be done with; the refresh then brings in a new file and follows
    // its reading.
    await pushLocation('/my/resume/attachment_upload');
    refresh();
  };

  // The button gets no handler until the resume itself is there, since the file count means
  // nothing before that. Pulling the list down reloads the resume alone, without the parse
  // summary.
  return (
    <Page title="附件简历" bottom={<PrimaryButtonBar caption="上传附件简历" onClick={resume?.resume && upload} />}>
      <ResumeStateView onRetry={refresh}>
        {() => (
          <RefreshScrollView onRefresh={load}>
            <header class="px-15 pt-10 pb-15 flex items-baseline justify-between">
              <h2 class="text-22 font-semibold leading-[1.3]">附件简历</h2>
              <p class="text-14 text-tertiary">
                <span class="text-18 font-semibold text-primary">{files.length}</span>/{MOST_FILES}
              </p>
            </header>
            <ParseBanner />
            <ul>
              {files.map((file) => (
                <FileRow key={file.id} file={file} />
              ))}
            </ul>
            {files.length === 0 && (
              <div class="h-200 flex flex-col items-center justify-center gap-16 text-14 text-secondary">
                <Icon name="document" size={48} strokeWidth={1} class="text-tertiary" />
                暂无上传附件简历
              </div>
            )}
            <p class="px-15 py-15 text-12 leading-[1.5] text-tertiary">
              附件简历在单位向您索取并且经您同意，或您主动发送时才会提供给对方。
            </p>
          </RefreshScrollView>
        )}
      </ResumeStateView>
    </Page>
  );
}

/**
 * Shared by both forms of the banner, the button and the plain notice, so they look alike.
 */
const bannerClass =
  'mx-15 mb-10 w-[calc(100%-30px)] min-h-44 px-12 py-10 rounded-8 flex items-center gap-8 bg-tint text-13 text-left text-link';

/** What was read in the uploaded files, as soon as there is something to say of it. */
function ParseBanner() {
  const { pendingCount, parsing } = useWatch(attachmentListProvider);
  const { loadParseSummary } = useHolder(attachmentListProvider);
  const review = async () => {
    // Decisions made on that page change how many items still wait, so the summary is asked for
    // again afterwards.
    await pushPage(<ResumeFillPage />);
    void loadParseSummary();
  };
  // Waiting items come before a running parse: with 3 pending and another file still being read,
  // the button with the 3 is shown and not the notice.
  if (pendingCount > 0)
    return (
      <button type="button" class={`${bannerClass} active:opacity-60`} onClick={review}>
        <Icon name="sparkles" size={18} />
        <span class="flex-1">已从附件简历中解析出 {pendingCount} 项信息待你确认</span>
        <Icon name="chevronRight" size={16} />
      </button>
    );
  if (!parsing) return null;
  return (
    <p role="status" class={bannerClass}>
      <Icon name="sparkles" size={18} />
      简历正在解析中，请耐心等待
    </p>
  );
}

function FileRow({ file }: { file: AttachmentFile }) {
  // May be empty. The preview then falls back to file_name, but the rename page gets the empty
  // text.
  const name = file.file_origin_name ?? '';
  const preview = () => previewAttachment(file.file_path ?? '', name || (file.file_name ?? ''));
  const choose = () =>
    showBottomActionSheet([
      { label: '重命名', onClick: () => pushPage(<AttachmentRenamePage name={name} attachmentId={file.id ?? 0} />) },
      { label: '发送至邮箱', onClick: () => pushPage(<SendAttachmentByEmailPage attachment={file} />) },
      { label: '删除', danger: true, onClick: () => askToDelete(file) },
    ]);
  return (
    <li class="flex items-center border-t-[0.5px] border-second active:bg-second">
      <button
        type="button"
        class="flex-1 min-w-0 min-h-55 pl-15 py-12 flex items-center gap-12 text-left"
        onClick={() => void preview()}
      >
        <AttachmentFileInfo file={file} />
      </button>
      <button
        type="button"
        aria-label={`更多操作：${name}`}
        class="w-50 min-h-55 grid place-items-center text-tertiary active:opacity-40"
        onClick={() => void choose()}
      >
        <Icon name="more" />
      </button>
    </li>
  );
}

/**
 * Takes the whole file for its name in the question, though the request needs just the id.
 */
async function askToDelete({ id, file_origin_name }: AttachmentFile): Promise<void> {
  // Anything but a yes ends here, before a request is sent.
  if (!(await confirmed({ message: `确定要删除「${file_origin_name ?? ''}」？` }))) return;
  const remove = () => attachmentListProvider.holder.deleteAttachment(id);
  await perform(remove, { running: '操作中...', done: '删除成功' });
}
