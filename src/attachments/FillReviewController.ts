import { scheduleUnreadRecount } from '../im/pages.ts';
import { answeredOrDone, apiError, ResponseError, toApiError } from '../net/index.ts';
import { anything, bool, int, list, record, text } from '../records/index.ts';
import { keptHolder, PageStatus, pageStatus, StateHolder } from '../state/index.ts';
import { changeResume } from '../subjects/resume/resumeChanges.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { AttachmentApi, type ConfirmItem } from './AttachmentApi.ts';
import { isParseRunning } from './AttachmentListController.ts';
import type { FillEditSchema } from './fillSchema.ts';
import { describeEditedValue, filledIn, withOpenEnds } from './fillTexts.ts';
import { FillLog, type FillPending } from './records.ts';

/** A suggestion, and what the person wants to become of it. */
export class FillDecision extends record('FillDecision', {
  log: FillLog,
  /** Empty while undecided, else as the service calls it. */
  decision: text.or(''),
  editedValue: anything,
  /** Shown in place of the suggested value. */
  editedDisplay: text,
}) {}

class FillLogGroup extends record('FillLogGroup', {
  moduleTitle: text.or(''),
  suggestions: list(FillDecision).or([]),
}) {}

export class FillReviewState extends record('FillReviewState', {
  /** 0: no attachment was read yet. */
  parseId: int.or(0),
  parseStatus: int.or(0),
  groups: list(FillLogGroup).or([]),
  applied: list(FillLog).or([]),
  pageStatus,
  error: apiError,
  submitting: bool.or(false),
}) {}

/** The parts of a resume in the order in which it is read; others come after them. */
const fillModuleOrder = [
  ...['base', 'education', 'experience', 'award', 'thesis', 'research', 'patent'],
  ...['language_cert', 'job_cert', 'training_cert', 'job_title_cert'],
];

function groupByModule(suggestions: readonly FillDecision[]): FillLogGroup[] {
  const moduleOf = ({ log }: FillDecision) => log?.module ?? '';
  const modules = new Set([...fillModuleOrder, ...suggestions.map(moduleOf)]);
  return [...modules].flatMap((module) => {
    const own = suggestions.filter((one) => moduleOf(one) === module);
    return own.length > 0
      ? [new FillLogGroup({ moduleTitle: own[0]!.log?.module_text ?? module, suggestions: own })]
      : [];
  });
}

export const isReading = ({ parseId, parseStatus }: FillReviewState): boolean =>
  parseId > 0 && isParseRunning({ status: parseStatus });

const allSuggestions = ({ groups }: FillReviewState) => groups.flatMap(({ suggestions }) => suggestions);

export const countDecidedSuggestions = (state: FillReviewState): number =>
  allSuggestions(state).filter(({ decision }) => decision).length;

/** What an attachment says and the online resume doesn't: the person decides on each suggestion, then sends them all. */
class FillReviewController extends StateHolder<FillReviewState> {
  load = async (): Promise<void> => {
    this.setState(this.state.with({ pageStatus: PageStatus.busyState }));
    await this.fetch((failure) =>
      this.setState(this.state.with({ pageStatus: PageStatus.errorState, error: toApiError(failure) })),
    );
  };

  /** While an attachment is read the page already says so; a try that fails is followed by another. */
  lookAgain = async (): Promise<void> => {
    if (isReading(this.state)) await this.fetch(() => {});
  };

  private async fetch(onFailure: (failure: unknown) => void): Promise<void> {
    const current = this.begin();
    try {
      const { data } = await AttachmentApi.getFillPending();
      if (current()) this.show(data);
    } catch (failure) {
      if (current()) onFailure(failure);
    }
  }

  /** What was decided and not sent yet holds on: nobody reads through ten suggestions twice. */
  private show(data: FillPending | null): void {
    const decided = new Map(allSuggestions(this.state).map((one) => [one.log?.fill_log_id, one]));
    const suggestions = (data?.items ?? []).map(
      (log) => decided.get(log.fill_log_id)?.with({ log }) ?? new FillDecision({ log }),
    );
    const wasReading = isReading(this.state);
    this.setState(
      this.state.with({
        parseId: data?.parse_id ?? 0,
        parseStatus: data?.status ?? 0,
        groups: groupByModule(suggestions),
        applied: data?.applied ?? [],
        pageStatus: PageStatus.dataFetchState,
      }),
    );
    if (wasReading && !isReading(this.state)) void resumeDetailProvider.holder.load();
  }

  private change(id: number | null, values: Partial<FillDecision>): void {
    const groups = this.state.groups.map((group) =>
      group.with({
        suggestions: group.suggestions.map((one) => (one.log?.fill_log_id === id ? one.with(values) : one)),
      }),
    );
    this.setState(this.state.with({ groups }));
  }

  /** Another decision, also none, drops what was edited. */
  setDecision = (id: number | null, decision: 'adopt' | 'reject' | ''): void =>
    this.change(id, { decision, editedValue: null, editedDisplay: null });

  /** The fields of a suggestion, to be changed before it is adopted. */
  openEditForm = async (id: number | null): Promise<FillEditSchema> => {
    const { data } = await AttachmentApi.getFillEditSchema(id ?? 0);
    if (!data?.fields.length) throw new ResponseError(200, '');
    const suggestion = allSuggestions(this.state).find(({ log }) => log?.fill_log_id === id);
    return filledIn(data, (suggestion?.editedValue ?? null) as NonNullable<ConfirmItem['edited_value']> | null);
  };

  applyEdit = (log: FillLog, schema: FillEditSchema, entered: Readonly<Record<string, string>>): void => {
    const values = withOpenEnds(schema, entered);
    const [field] = schema.fields;
    const isEntry = log.action === 'insert' || schema.fields.length > 1;
    this.change(log.fill_log_id, {
      decision: 'edit',
      editedValue: isEntry ? values : (values[field?.key ?? ''] ?? ''),
      editedDisplay: describeEditedValue(schema, values),
    });
  };

  /** How many suggestions went into the resume. */
  confirm = async (): Promise<number> => {
    const items = allSuggestions(this.state)
      .filter(({ decision }) => decision)
      .map(({ log, decision, editedValue }) => ({
        fill_log_id: log?.fill_log_id ?? null,
        decision: decision as ConfirmItem['decision'],
        ...(decision === 'edit' && editedValue !== '' && { edited_value: editedValue as ConfirmItem['edited_value'] }),
      }));
    this.setState(this.state.with({ submitting: true }));
    try {
      const sending = this.send(() => AttachmentApi.confirmFill(items));
      const answer = await answeredOrDone(sending, async () => countDecidedSuggestions(this.state) === 0);
      return answer?.applied ?? items.filter(({ decision }) => decision !== 'reject').length;
    } finally {
      this.setState(this.state.with({ submitting: false }));
    }
  };

  undo = (id: number | null) => this.send(() => AttachmentApi.undoFill(id ?? 0));

  /** How many suggestions are gone. */
  discard = async (): Promise<number> => (await this.send(AttachmentApi.discardFill))?.discarded ?? 0;

  reparse = () => AttachmentApi.reparseAttachment(this.state.parseId);

  /** The suggestions and the unread notices are fetched anew with the resume. */
  private async send<T>(call: () => Promise<{ readonly data: T }>): Promise<T> {
    const sending = call();
    await changeResume(() => sending).catch(async (failure) => {
      await this.fetch(() => {});
      throw failure;
    });
    void scheduleUnreadRecount();
    await this.load();
    return (await sending).data;
  }
}

export const fillReviewProvider = keptHolder((ref) => new FillReviewController(ref, new FillReviewState()));
