import type { ComponentChildren } from 'preact';

/** Between what was asked for and what the app adds to it. */
export const RecommendationHeading = ({ children }: { children: ComponentChildren }) => (
  <h2 class="pt-20 pb-10 flex items-center justify-center gap-10 text-14 font-semibold">
    <span class="w-24 h-1 bg-outline" />
    <span class="bg-linear-to-r from-urgent to-brand bg-clip-text text-transparent">{children}</span>
    <span class="w-24 h-1 bg-outline" />
  </h2>
);
