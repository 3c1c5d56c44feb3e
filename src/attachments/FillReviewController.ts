import { scheduleUnreadRecount } from '../im/pages.ts';
import { apiError, LoadedHolder, ResponseError } from '../net/index.ts';
import { anything, bool, int, list, record, text } from '../records/index.ts';
import { keptHolder, pageStatus } from '../state/index.ts';
import { userIndexProvider } from '../subjects/account/userIndex.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { AttachmentApi, type ConfirmItem } from './AttachmentApi.ts';
import { isParseRunning } from './AttachmentListController.ts';
import type { FillEditSchema } from './fillSchema.ts';
import { describeEditedValue, filledIn, withOpenEnds } from './fillTexts.ts';
import { FillLog } from './records.ts';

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

export const isReading = ({ parseId, parseStatus }: Pick<FillReviewState, 'parseId' | 'parseStatus'>): boolean =>
  parseId > 0 && isParseRunning({ status: parseStatus });

export const READING_FAILED = 4;

const allSuggestions = ({ groups }: FillReviewState) => groups.flatMap(({ suggestions }) => suggestions);

export const countDecidedSuggestions = (state: FillReviewState): number =>
  allSuggestions(state).filter(({ decision }) => decision).length;

/** What an attachment says and the online resume doesn't: the person decides on each suggestion, then sends them all. */
class FillReviewController extends LoadedHolder<FillReviewState> {
  protected override readonly statusField = 'pageStatus';

  /** What was decided and not sent yet holds on: nobody reads through ten suggestions twice. */
  protected async fetch() {
    const { data } = await AttachmentApi.getFillPending();
    const decided = new Map(allSuggestions(this.state).map((one) => [one.log?.fill_log_id, one]));
    const suggestions = (data?.items ?? []).map(
      (log) => decided.get(log.fill_log_id)?.with({ log }) ?? new FillDecision({ log }),
    );
    const reading = { parseId: data?.parse_id ?? 0, parseStatus: data?.status ?? 0 };
    if (isReading(this.state) && !isReading(reading)) void resumeDetailProvider.holder.load();
    return { ...reading, groups: groupByModule(suggestions), applied: data?.applied ?? [] };
  }

  /** While an attachment is read the page already says so; a try that fails is followed by another. */
  lookAgain = async (): Promise<void> => {
    if (isReading(this.state)) await this.load();
  };

  private decide(id: number | null, values: Partial<FillDecision>): void {
    const suggestions = allSuggestions(this.state).map((one) => (one.log?.fill_log_id === id ? one.with(values) : one));
    this.setState(this.state.with({ groups: groupByModule(suggestions) }));
  }

  /** Another decision, also none, drops what was edited. */
  setDecision = (id: number | null, decision: 'adopt' | 'reject' | ''): void =>
    this.decide(id, { decision, editedValue: null, editedDisplay: null });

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
    this.decide(log.fill_log_id, {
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
    const isOpen = ({ log }: FillDecision) => items.every(({ fill_log_id }) => fill_log_id !== log?.fill_log_id);
    this.setState(this.state.with({ submitting: true }));
    try {
      const answer = await this.send(
        () => AttachmentApi.confirmFill(items),
        (state) => state.with({ groups: groupByModule(allSuggestions(state).filter(isOpen)) }),
      );
      return answer?.applied ?? items.filter(({ decision }) => decision !== 'reject').length;
    } finally {
      this.setState(this.state.with({ submitting: false }));
    }
  };

  undo = (id: number | null) =>
    this.send(
      () => AttachmentApi.undoFill(id ?? 0),
      (state) => state.with({ applied: state.applied.filter(({ fill_log_id }) => fill_log_id !== id) }),
    );

  /** How many suggestions are gone. */
  discard = async (): Promise<number> => {
    const { length } = allSuggestions(this.state);
    const answer = await this.send(AttachmentApi.discardFill, (state) => state.with({ groups: [] }));
    return answer?.discarded ?? length;
  };

  reparse = () =>
    this.changeState(
      () => AttachmentApi.reparseAttachment(this.state.parseId),
      (state, answer) => {
        const begun = state.parseStatus === READING_FAILED ? 0 : undefined;
        return state.with({ parseStatus: answer?.data?.status ?? begun });
      },
    );

  /** The suggestions, the resume and the unread notices are fetched anew. */
  private async send<T>(
    call: () => Promise<{ readonly data: T }>,
    made: (state: FillReviewState) => FillReviewState,
  ): Promise<T | undefined> {
    const answer = await this.changeState(call, made);
    void scheduleUnreadRecount();
    void resumeDetailProvider.holder.load();
    void userIndexProvider.holder.load();
    await this.load();
    return answer?.data;
  }
}

export const fillReviewProvider = keptHolder((ref) => new FillReviewController(ref, new FillReviewState()));
