import { type ComponentType, createContext } from 'preact';
import { useContext, useEffect, useRef, useState } from 'preact/hooks';
import { navigator } from './navigator.ts';

/** Stands where a screen's code could not be loaded. The app gives it the look of its other failures. */
export const PageFailedView = createContext<ComponentType<{ onRetry(): void }>>(() => null);

/** `preload` fetches the code before the page opens. */
export type LoadedPage<P extends object = object> = ComponentType<P> & { preload(): Promise<void> };

/**
 * A screen that is loaded when it is first opened: `pages.ts` of each room lists them, so that nobody carries a
 * room's code before it is needed.
 */
export function page<P extends object = object>(load: () => Promise<ComponentType<P>>): LoadedPage<P> {
  let loaded: ComponentType<P> | null = null;
  const preload = async () => {
    loaded ??= await load();
  };
  function Page(props: P) {
    const [failed, setFailed] = useState(false);
    const [, redraw] = useState({});
    const tapped = useRef(false);
    const Failed = useContext(PageFailedView);
    const View = loaded;
    // Somebody else may have fetched the code since this was drawn: what counts is what it shows.
    useEffect(() => {
      if (View || failed) return;
      let shown = true;
      preload().then(
        () => shown && redraw({}),
        () => {
          if (!shown) return;
          // Engines before 156 remember a failed import until the app starts anew, which leads back to this page.
          if (tapped.current && window.navigator.onLine) location.reload();
          else setFailed(true);
        },
      );
      return () => {
        shown = false;
      };
    }, [failed]);
    useEffect(() => {
      if (!failed) return;
      const retry = () => setFailed(false);
      addEventListener('online', retry);
      return () => removeEventListener('online', retry);
    }, [failed]);
    if (View) return <View {...props} />;
    const tryAgain = () => {
      tapped.current = true;
      setFailed(false);
    };
    return <div class="h-full bg-surface">{failed && <Failed onRetry={tryAgain} />}</div>;
  }
  return Object.assign(Page, { preload });
}

const Nothing = () => null;

/** A part of another room's page that it can do without: it takes no room until it is there. */
export function card<P extends object = object>(load: () => Promise<ComponentType<P>>): ComponentType<P> {
  const Card = page(load);
  return (props) => (
    <PageFailedView.Provider value={Nothing}>
      <Card {...props} />
    </PageFailedView.Provider>
  );
}

/** A sheet or dialog that a room opens for others. While its code is on its way, the page takes no second tap. */
export const layer =
  <Given extends unknown[], Result>(load: () => Promise<(...given: Given) => Promise<Result>>) =>
  async (...given: Given): Promise<Result> => {
    const { top } = navigator;
    const open = await load().finally(top && navigator.hold(top));
    return open(...given);
  };
