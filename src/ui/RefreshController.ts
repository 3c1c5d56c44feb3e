import type { ListFooter } from '../net/PagedList.ts';

/** The head of a list while it is pulled: at rest, far enough to let go, refreshing, and how that ended. */
export type ListHeader = 'idle' | 'ready' | 'refreshing' | 'completed' | 'failed';

interface Signals {
  readonly header: ListHeader;
  readonly footer: ListFooter;
}

/** For a page that ends a pull or moves the footer itself, apart from the promises that its callbacks return. */
export class RefreshController {
  private signals: Signals = { header: 'idle', footer: 'idle' };
  private readonly watchers = new Set<() => void>();
  /** The element that scrolls, while the list is on the page. */
  scroller: HTMLElement | null = null;

  get header(): ListHeader {
    return this.signals.header;
  }
  set header(header: ListHeader) {
    this.change({ ...this.signals, header });
  }
  get footer(): ListFooter {
    return this.signals.footer;
  }
  set footer(footer: ListFooter) {
    this.change({ ...this.signals, footer });
  }

  watch(run: () => void): () => void {
    this.watchers.add(run);
    return () => this.watchers.delete(run);
  }

  /** The pull-down is over; without a pull there is nothing to end. */
  completeRefresh(loaded: boolean): void {
    if (this.header === 'refreshing') this.header = loaded ? 'completed' : 'failed';
  }

  scrollToTop(): void {
    this.scroller?.scrollTo({ top: 0, behavior: 'smooth' });
  }

  private change(signals: Signals): void {
    if (signals.header === this.header && signals.footer === this.footer) return;
    this.signals = signals;
    for (const run of [...this.watchers]) run();
  }
}
