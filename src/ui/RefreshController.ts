/** The head of a list while it is pulled: at rest, far enough to let go, refreshing, and how that ended. */
export type ListHeader = 'idle' | 'ready' | 'refreshing' | 'completed' | 'failed';

/** Holds how far a pull-down has come, and the element that scrolls, for a page that needs to know. */
export class RefreshController {
  private shown: ListHeader = 'idle';
  private readonly watchers = new Set<() => void>();
  /** The element that scrolls, while the list is on the page. */
  scroller: HTMLElement | null = null;

  get header(): ListHeader {
    return this.shown;
  }
  set header(header: ListHeader) {
    if (header === this.shown) return;
    this.shown = header;
    for (const run of [...this.watchers]) run();
  }

  watch(run: () => void): () => void {
    this.watchers.add(run);
    return () => this.watchers.delete(run);
  }

  /** The pull-down is over; without a pull there is nothing to end. */
  completeRefresh(loaded: boolean): void {
    if (this.header === 'refreshing') this.header = loaded ? 'completed' : 'failed';
  }
}
