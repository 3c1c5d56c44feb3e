import { type ApiError, toApiError } from '../../net/errors.ts';
import type { ResumeDetail } from '../../records/resume.ts';
import { PageStatus, StateHolder } from '../../state/index.ts';
import { resumeDetailProvider } from './resumeDetail.ts';

export interface SectionState {
  readonly status: PageStatus;
  readonly error: ApiError | null;
  with(changes: { status?: PageStatus; error?: ApiError | null }): this;
}

/**
 * Edits one section of the resume. The section follows the stored resume until the person changes something; from
 * then on it holds what they entered, whatever is loaded meanwhile.
 */
export abstract class SectionEditor<S extends SectionState> extends StateHolder<S> {
  private changed = false;

  /** Whether it holds something that the service doesn't have. */
  get isChanged(): boolean {
    return this.changed;
  }

  /** The state for the section as this resume has it. */
  protected abstract stored(resume: ResumeDetail): S;

  /** The resume was loaded, perhaps once more. */
  protected follow(resume: ResumeDetail): void {
    if (!this.changed) this.setState(this.stored(resume));
  }

  load = (): void => {
    const take = (resume: ResumeDetail | null) => {
      if (resume) this.follow(resume);
    };
    this.ref.listen(resumeDetailProvider, take, ({ data }) => data);
    take(this.ref.read(resumeDetailProvider).data);
  };

  /** Takes over what the person entered. */
  edit(state: S): void {
    this.changed = true;
    this.setState(state);
  }

  /** Saves or deletes; the resume is then fetched again behind the page that shows it. False leaves the reason in `error`. */
  protected async send(call: () => Promise<unknown>): Promise<boolean> {
    const sent = this.state;
    try {
      await call();
    } catch (failure) {
      this.setState(this.state.with({ status: PageStatus.errorState, error: toApiError(failure) }));
      return false;
    }
    // What was entered meanwhile is still to be saved.
    if (this.state === sent) this.changed = false;
    void resumeDetailProvider.holder.load();
    return true;
  }
}
