import type { ComponentType } from 'preact';
import { useEffect, useState } from 'preact/hooks';

/**
 * A screen that is loaded when it is first opened: `pages.ts` of each room lists them, so that nobody carries a
 * room's code before it is needed.
 */
export function page<P extends object = object>(load: () => Promise<ComponentType<P>>): ComponentType<P> {
  let loaded: ComponentType<P> | null = null;
  return function Page(props: P) {
    const [failed, setFailed] = useState(false);
    const [, redraw] = useState({});
    useEffect(() => {
      if (loaded || failed) return;
      let shown = true;
      load().then(
        (view) => {
          loaded = view;
          if (shown) redraw({});
        },
        () => shown && setFailed(true),
      );
      return () => {
        shown = false;
      };
    }, [failed]);
    if (loaded) {
      const View = loaded;
      return <View {...props} />;
    }
    return (
      <div class="h-full bg-surface flex flex-col items-center justify-center gap-16 text-14 text-secondary">
        {failed && (
          <>
            <p>页面没有加载出来，请检查网络</p>
            <button type="button" class="h-44 px-24 rounded-8 bg-brand text-on-brand" onClick={() => setFailed(false)}>
              重新加载
            </button>
          </>
        )}
      </div>
    );
  };
}
