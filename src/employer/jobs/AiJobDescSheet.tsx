/*
 * Shows the writing of a description from start to end and hands the result to whoever opened the
 * sheet. Opening it creates a holder that starts writing at once, and the view follows its three
 * values. The recruiter can stop the writing, close the sheet without a result, or take the text
 * with a mode that says where it goes.
 */
import { useMemo } from 'preact/hooks';
import { useHolder, useRoute, useWatch } from '../../pages/index.ts';
import { pageHolder } from '../../state/index.ts';
import { Icon } from '../../ui/Icon.tsx';
import { Spinner } from '../../ui/Spinner.tsx';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import { AiJobDescNotifier, type AiJobDescRequest } from './AiJobDescNotifier.ts';
import { AiMark } from './AiMark.tsx';
import type { AiFillMode } from './description.ts';
import './aiProgress.css';

/** Writes one description and closes with it, and with where it goes, when the recruiter takes it. */
export function AiJobDescSheet({ request }: { request: AiJobDescRequest }) {
  const route = useRoute();
  // The empty dependency list keeps one provider for as long as the sheet is open. Created on each
  // render, it would bring a new holder and a new request every time. A `request` that changed
  // later would not be picked up.
  const writer = useMemo(
    () =>
      pageHolder(
        (ref) => new AiJobDescNotifier(ref, request),
        (holder) => holder.generate(),
      ),
    [],
  );
  // While `generating` is true there is a spinner and a way to stop. Afterwards a text brings the
  // buttons to take it. Without a text the footer goes, and `stopped` tells a writing that was
  // called off from one that failed.
  const { text, generating, stopped } = useWatch(writer);
  const { stop } = useHolder(writer);
  // Only this closes with a value; the close button passes none, which leaves the description as
  // it was. If there was no description before, only `replace` is offered, since there is nothing
  // to append to.
  const take = (mode: AiFillMode) => route.close({ text, mode });
  return (
    <div class="h-[65vh] flex flex-col">
      <header class="shrink-0 pt-10 pl-20 pr-8 pb-12">
        <div class="flex items-center gap-8">
          <AiMark />
          <h2 class="grow text-16 font-semibold">
            {generating ? 'AI正在生成职位描述' : text ? 'AI已生成职位描述' : 'AI帮写描述'}
          </h2>
          <button
            type="button"
            aria-label="关闭"
            class="size-44 grid place-items-center text-tertiary"
            onClick={() => route.close()}
          >
            <Icon name="close" size={22} />
          </button>
        </div>
        <p class="pr-12 text-12 leading-[1.5] text-tertiary">
          内容仅供参考，您可添加职位福利和上班时间等信息更加吸引求职者
        </p>
      </header>
      {generating && <div class="ai-progress shrink-0 mx-20" />}
      <div class="grow min-h-0 px-20 pt-12 overflow-y-auto overscroll-contain">
        {text ? (
          <p class="pb-12 text-14 leading-[1.8] whitespace-pre-wrap break-words select-text">{text}</p>
        ) : (
          <div role="status" class="h-full flex flex-col items-center justify-center gap-12 text-14 text-tertiary">
            {generating && <Spinner />}
            {generating ? '正在生成中...' : stopped ? '已停止生成' : '生成失败，请稍后重试'}
          </div>
        )}
      </div>
      {(generating || text) && (
        <footer class="shrink-0 px-20 py-12 flex items-center gap-12 border-t-[0.5px] border-outline *:flex-1">
          {generating ? (
            <>
              <button type="button" class="h-44 flex items-center gap-6 text-13 text-secondary" onClick={stop}>
                <span class="size-18 grid place-items-center rounded-full border-2 border-current">
                  <span class="size-6 bg-current" />
                </span>
                停止生成
              </button>
              <span class="text-right text-11 text-tertiary">内容由AI生成，仅供参考</span>
            </>
          ) : request.currentDesc.trim() ? (
            <>
              <ThemedButton kind="outlined" label="填入内容下方" onClick={() => take('appendBelow')} />
              <ThemedButton label="替换原内容" onClick={() => take('replace')} />
            </>
          ) : (
            <ThemedButton label="填到内容区" onClick={() => take('replace')} />
          )}
        </footer>
      )}
    </div>
  );
}
