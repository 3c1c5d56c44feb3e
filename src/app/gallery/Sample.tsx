import type { ComponentChildren } from 'preact';

/** A group of pieces under its name. */
export const Sample = ({ name, children }: { name: string; children: ComponentChildren }) => (
  <section class="px-15 py-16 border-b border-second">
    <h2 class="mb-12 text-13 text-tertiary">{name}</h2>
    <div class="flex flex-wrap gap-10">{children}</div>
  </section>
);
