/*
 * Shows the feedback draft and sends it. Type and content live in the provider and not in the
 * page: taps and typing go to the holder, and the watched form brings them back to the buttons and
 * the text area. The page closes only after a successful submit, so a failed one leaves everything
 * in place for another try.
 */
import { useHolder, useRoute, useWatch } from '../../pages/index.ts';
import { feedbackTypeOptions } from '../../records/options.ts';
import { Page } from '../../ui/Page.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { perform } from '../../ui/perform.ts';
import { TextArea } from '../../ui/TextArea.tsx';
import { showToast } from '../../ui/toast.tsx';
import { feedbackFormProvider } from './FeedbackFormNotifier.ts';

export function FeedbackPage() {
  const route = useRoute();
  const feedback = useHolder(feedbackFormProvider);
  // Undefined or null until something has been written, hence the optional access in the markup.
  // The submit button gets a handler only with a type other than 0 and a content that isn't empty.
  const form = useWatch(feedbackFormProvider, ({ form }) => form);

  const submit = async () => {
    const words = { running: '提交中...', done: '提交成功', failed: '提交失败', tell: showToast };
    // The result of perform decides: closing without asking for it would take the page away after
    // a failure too.
    if (await perform(feedback.submit, words)) route.close();
  };

  return (
    <Page
      title="意见反馈"
      bottom={<PrimaryButtonBar caption="提交意见反馈" onClick={form?.type && form.content ? submit : null} />}
    >
      <div class="px-15 py-10 flex flex-col gap-16">
        <fieldset aria-label="反馈类型" class="flex flex-wrap gap-10">
          {feedbackTypeOptions.map(({ type, name }) => (
            <button
              key={type}
              type="button"
              aria-pressed={type === form?.type}
              class={`thumb min-w-60 h-32 px-16 rounded-full text-14 ${
                type === form?.type ? 'bg-brand text-on-brand' : 'bg-subtle text-secondary'
              }`}
              onClick={() => feedback.setType(type)}
            >
              {name}
            </button>
          ))}
        </fieldset>
        <TextArea
          label="反馈内容"
          hint="您的意见非常宝贵，任何问题请及时提交给我们!"
          rows={6}
          value={form?.content ?? ''}
          onChange={feedback.setContent}
          class="p-12 rounded-8 bg-subtle"
        />
      </div>
    </Page>
  );
}
