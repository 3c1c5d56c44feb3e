const grounds = { urgent: 'bg-urgent', brand: 'bg-brand' };

/** One or two words in front of a title: "急", "新". */
export const SmallTagBadge = ({ text, ground = 'urgent' }: { text: string; ground?: keyof typeof grounds }) => (
  <span class={`shrink-0 px-4 py-2 rounded-4 text-10 leading-none font-bold text-white ${grounds[ground]}`}>
    {text}
  </span>
);
