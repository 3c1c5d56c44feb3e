import type { ComponentChildren } from 'preact';

/** The day above the entries that belong to it. */
export const DayHeading = ({ date }: { date: string | null }) => (
  <h2 class="px-12 py-10 text-13 text-secondary">{date}</h2>
);

/** A day with its cards; each keeps its own distance to what stands above it. */
export const DayOfCards = ({ date, children }: { date: string | null; children: ComponentChildren }) => (
  <section class="pb-6">
    <DayHeading date={date} />
    <div class="-mt-10">{children}</div>
  </section>
);
