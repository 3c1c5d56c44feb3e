/*
 * Asks for one job description and keeps its text and progress. `generate` sends the request,
 * while `stop` and the disposal of the holder both abort it through the same controller. An
 * aborted controller stays aborted, so another description needs a new holder.
 */
import { bool, record, text } from '../../records/index.ts';
import { type Ref, StateHolder } from '../../state/index.ts';
import { EmployerJobApi } from '../../subjects/jobs/EmployerJobApi.ts';

/** What the writer is told of the job. */
export interface AiJobDescRequest {
  title: string;
  /** A line for each fact. */
  rawText: string;
  currentDesc: string;
}

class AiJobDescState extends record('AiJobDescState', {
  text: text.or(''),
  generating: bool.or(true),
  stopped: bool.or(false),
}) {}

/** One description, written at once; closing the sheet calls it off. */
export class AiJobDescNotifier extends StateHolder<AiJobDescState> {
  private readonly request = new AbortController();

  constructor(
    ref: Ref,
    private readonly about: AiJobDescRequest,
  ) {
    super(ref, new AiJobDescState());
    ref.onDispose(() => this.request.abort());
  }

  generate = async (): Promise<void> => {
    const { title, rawText: raw_text, currentDesc: current_desc } = this.about;
    let written = '';
    try {
      const body = { title, raw_text, current_desc };
      const { data } = await EmployerJobApi.aiWriteDescription(body, this.request.signal);
      // Missing or blank content becomes an empty text, the same result as a failed request.
      written = data?.content?.trim() ?? '';
    } catch (failure) {
      // An abort ends up here too; it was intended and isn't logged.
      if (!this.request.signal.aborted) console.log('no description was written', failure);
    }
    // After `stop` the final state is already set; without this check the aborted request would
    // reset `stopped` to false.
    if (!this.state.stopped) this.setState(new AiJobDescState({ text: written, generating: false }));
  };

  stop = (): void => {
    this.setState(new AiJobDescState({ generating: false, stopped: true }));
    this.request.abort();
  };
}
