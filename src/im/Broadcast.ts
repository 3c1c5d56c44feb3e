/** Events of one kind. Whoever listens when one is added hears of it a moment later, never inside the adding. */
export class Broadcast<T> {
  private readonly listeners = new Set<(event: T) => void>();

  /** Returns the cancel function. */
  listen(listener: (event: T) => void): () => void {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  }

  add(event: T): void {
    for (const listener of this.listeners) {
      queueMicrotask(() => {
        if (this.listeners.has(listener)) listener(event);
      });
    }
  }

  close(): void {
    this.listeners.clear();
  }
}
