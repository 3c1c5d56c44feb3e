/*
 * Keeps the feedback draft and sends it. Both setters go through write, which replaces the form in
 * the state; submit adds the device and the contact data of the logged-in user, posts it all, and
 * empties the draft afterwards. A failed post rejects to the caller and leaves the draft
 * untouched.
 */
import { apiError, loginUserProvider } from '../../net/index.ts';
import { AndroidDeviceInfoCache } from '../../platform/device.ts';
import { record } from '../../records/index.ts';
import { printValue } from '../../records/values.ts';
import { keptHolder, pageStatus, StateHolder } from '../../state/index.ts';
import { FeedbackApi, FeedbackRecord } from './FeedbackApi.ts';

class FeedbackFormState extends record('FeedbackFormState', {
  form: FeedbackRecord,
  status: pageStatus,
  error: apiError,
}) {}

/** What somebody is writing to us. It waits when the page is left, until it has arrived. */
class FeedbackFormNotifier extends StateHolder<FeedbackFormState> {
  setType = (type: number | null): void => this.write({ type });
  setContent = (content: string): void => this.write({ content });

  submit = async (): Promise<void> => {
    // Remembered before the first await, because each write puts another record into the state.
    // Comparing the two at the end shows whether somebody went on writing while this one was being
    // sent.
    const { form } = this.state;
    const { type, content } = form ?? new FeedbackRecord();
    const device = printValue(await AndroidDeviceInfoCache.get());
    const { user } = this.ref.read(loginUserProvider);
    await FeedbackApi.create({
      type: type ?? 0,
      content,
      origin: 'android',
      device,
      contact: user?.mobile ?? '',
      email: user?.email ?? '',
    });
    // What was written meanwhile is another one.
    if (this.state.form === form) this.write({ type: null, content: null });
  };

  private write(changes: { type?: number | null; content?: string | null }): void {
    // Only the given fields change: setting the type keeps the content, and the first write starts
    // from an empty record.
    this.setState(this.state.with({ form: (this.state.form ?? new FeedbackRecord()).with(changes) }));
  }
}

export const feedbackFormProvider = keptHolder((ref) => new FeedbackFormNotifier(ref, new FeedbackFormState()));
