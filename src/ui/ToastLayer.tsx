import { useState } from 'preact/hooks';
import { navigator, useSetUp, useWatch } from '../pages/index.ts';
import { overlays } from './toast.tsx';

/** Stands once in the app, above the pages; touches go through it unless an overlay takes them. */
export function ToastLayer() {
  const [, redraw] = useState({});
  useSetUp(() => navigator.watch(() => redraw({})));
  return (
    <div role="status" class="fixed inset-0 z-90 pointer-events-none">
      {useWatch(overlays).map(({ id, group, view, leaving, page }) => {
        const isGone = leaving || (page !== undefined && page !== navigator.top);
        return (
          <div
            key={id}
            class={`overlay overlay-${group} absolute inset-0`}
            data-leaving={isGone || undefined}
            inert={isGone}
          >
            {view}
          </div>
        );
      })}
    </div>
  );
}
