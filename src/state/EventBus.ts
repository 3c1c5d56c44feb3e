import { throwLater } from './StateHolder.ts';

// biome-ignore lint/suspicious/noExplicitAny: an event's own constructor arguments do not matter here
export type EventType<E> = abstract new (...args: any[]) => E;

const listeners = new Set<{ type: EventType<object>; run: (event: never) => void }>();

/** Tells rooms of what happened elsewhere. Posting never runs a listener: each hears of it a moment later, in order. */
export const EventBus = {
  fire(event: object): void {
    const hearing = [...listeners].filter(({ type }) => event instanceof type);
    queueMicrotask(() => {
      for (const listener of hearing) {
        if (!listeners.has(listener)) continue;
        try {
          listener.run(event as never);
        } catch (error) {
          throwLater(error);
        }
      }
    });
  },

  /** Returns the cancel function. Pages use `useEvent`, which cancels by itself. */
  on<E extends object>(type: EventType<E>, run: (event: E) => void): () => void {
    const listener = { type, run };
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};
