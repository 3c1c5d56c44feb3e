import { withChanged } from '../net/index.ts';
import { bool, int, record } from '../records/index.ts';
import type { AttachmentFile } from '../records/resume.ts';
import { keptHolder, type Ref, StateHolder } from '../state/index.ts';
import { changeResume, deleteEntry } from '../subjects/resume/resumeChanges.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { AttachmentApi } from './AttachmentApi.ts';
import type { AttachmentParseJob } from './records.ts';

export const POLL_INTERVAL = 10_000;
/** How often it is asked about a reading that doesn't end, five minutes long; the list asks anew when it opens. */
const MOST_POLLS = 30;

export const isParseRunning = ({ status }: Pick<AttachmentParseJob, 'status'>): boolean => (status ?? 0) <= 1;

class AttachmentListState extends record('AttachmentListState', {
  /** What was read in the attachments and waits for a decision. */
  pendingCount: int.or(0),
  parsing: bool.or(false),
}) {}

/** What becomes of the candidate's resume files; the files themselves are part of the resume. */
class AttachmentListController extends StateHolder<AttachmentListState> {
  private pollTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(ref: Ref) {
    super(ref, new AttachmentListState());
    ref.onDispose(() => clearTimeout(this.pollTimer));
  }

  loadParseSummary = (): Promise<void> => this.followParsing(MOST_POLLS);

  /** Asks again for as long as an attachment is read, also when it got no answer: "please wait" must end some time. */
  private async followParsing(pollsLeft: number): Promise<void> {
    const current = this.begin();
    const summary = await AttachmentApi.getFillSummary().catch(() => null);
    if (!current()) return;
    const wasParsing = this.state.parsing;
    if (summary?.data) {
      const { pending_count, parses } = summary.data;
      this.setState(this.state.with({ pendingCount: pending_count ?? 0, parsing: parses.some(isParseRunning) }));
    }
    if (pollsLeft === 0) this.setState(this.state.with({ parsing: false }));
    const { parsing } = this.state;
    clearTimeout(this.pollTimer);
    if (parsing) this.pollTimer = setTimeout(() => this.followParsing(pollsLeft - 1), POLL_INTERVAL);
    // What the resume lacked altogether was filled in without a question.
    else if (wasParsing) void resumeDetailProvider.holder.load();
  }

  renameAttachment = (id: number, file_origin_name: string) =>
    changeResume(
      () => AttachmentApi.renameAttachment(id, file_origin_name),
      (resume, answered) => {
        const isIt = (file: AttachmentFile) => file.id === id;
        const renamed = () => withChanged(resume.attachment_list, isIt, (file) => file.with({ file_origin_name }));
        const attachment_list = answered ?? renamed();
        return attachment_list && resume.with({ attachment_list });
      },
    );
  deleteAttachment = (id: number | null) => deleteEntry('attachment_list', id ?? 0, AttachmentApi.deleteAttachment);
  sendAttachmentByEmail = AttachmentApi.sendAttachmentByEmail;
}

export const attachmentListProvider = keptHolder((ref) => new AttachmentListController(ref));
