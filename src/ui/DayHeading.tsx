/** The day above the entries that belong to it. */
export const DayHeading = ({ date }: { date: string | null }) => (
  <h2 class="px-12 py-10 text-13 text-secondary">{date}</h2>
);
