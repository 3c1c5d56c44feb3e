import { useMemo } from 'preact/hooks';
import { useHolder, useRoute, useWatch } from '../../pages/index.ts';
import { pageHolder } from '../../state/index.ts';
import { copyResult } from '../../ui/copyResult.ts';
import { Icon } from '../../ui/Icon.tsx';
import { Spinner } from '../../ui/Spinner.tsx';
import { AiPolishNotifier, type PolishRequest } from './AiPolishNotifier.ts';

const pill = 'min-h-44 px-14 rounded-22 text-14 leading-[1.3]';

/** The text beside what the AI makes of it; closes with the new text when it is taken. */
export function AiPolishSheet(request: PolishRequest) {
  const route = useRoute();
  const polish = useMemo(
    () =>
      pageHolder(
        (ref) => new AiPolishNotifier(ref, request),
        (holder) => holder.generate(),
      ),
    [],
  );
  const { isBusy, result, error } = useWatch(polish);
  const { generate } = useHolder(polish);
  const { label } = request.mode;
  return (
    <div class="h-[74vh] flex flex-col">
      <header class="shrink-0 min-h-52 pl-15 flex items-center">
        <h2 class="grow text-16 font-bold">AI {label}</h2>
        <button
          type="button"
          aria-label="关闭"
          class="size-50 grid place-items-center text-tertiary"
          onClick={() => route.close()}
        >
          <Icon name="close" />
        </button>
      </header>
      {isBusy ? (
        <div role="status" class="grow flex flex-col items-center justify-center gap-12 text-14 text-secondary">
          <Spinner />
          AI 处理中，请稍等...
        </div>
      ) : (
        <>
          <div class="grow min-h-0 px-15 pb-15 overflow-y-auto overscroll-contain">
            <InsightSectionLabel>原文</InsightSectionLabel>
            <InsightTextPanel class="max-h-120 border border-second bg-subtle text-secondary" text={request.text} />
            <InsightSectionLabel>AI 结果</InsightSectionLabel>
            {error ? (
              <InsightTextPanel class="max-h-160 bg-[#fff3f0] text-red dark:bg-[#3b2320]" text={error} />
            ) : (
              <InsightTextPanel class="max-h-[30vh] border border-gilt/60 bg-cream" text={result ?? ''} />
            )}
            <p class="mt-10 text-12 text-tertiary">内容由 AI 生成，仅供参考</p>
          </div>
          <footer class="shrink-0 px-15 py-10 flex flex-wrap gap-10 border-t border-second">
            <button type="button" class={`${pill} border border-gilt/60 text-gold`} onClick={() => void generate()}>
              重新{label}
            </button>
            {result && (
              <button
                type="button"
                class={`${pill} border border-outline text-secondary`}
                onClick={() => void copyResult(result, route.isTop)}
              >
                复制
              </button>
            )}
            <button
              type="button"
              disabled={!result}
              class={`${pill} grow font-bold gilded disabled:bg-none disabled:bg-second disabled:font-normal disabled:text-tertiary`}
              onClick={() => route.close(result)}
            >
              使用此内容
            </button>
          </footer>
        </>
      )}
    </div>
  );
}

const InsightSectionLabel = ({ children }: { children: string }) => (
  <h3 class="mt-10 mb-6 text-12 font-semibold text-secondary">{children}</h3>
);

/** As high as its text, up to a limit; then it scrolls. */
const InsightTextPanel = ({ text, class: classes }: { text: string; class: string }) => (
  <p
    class={`p-12 rounded-10 text-13 leading-[1.7] whitespace-pre-wrap break-words select-text overflow-y-auto overscroll-contain ${classes}`}
  >
    {text}
  </p>
);
