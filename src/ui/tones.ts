/** The colours of what is sold to candidates, in both themes. */
export const gold = {
  fill: 'bg-linear-to-b from-[#f9dda4] from-30% to-[#c9a962] to-85% text-[#6b4505]',
  text: 'text-[#ae7f2e] dark:text-[#e0b145]',
};

export const priceColour = 'text-[#e85d00] dark:text-[#ff8a3d]';

/** Reports and figures about the candidate. */
export const reportBlue = 'text-[#002fa7] dark:text-brand-300';
