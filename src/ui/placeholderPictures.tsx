import type { ComponentChildren } from 'preact';

const Drawing = ({ children }: { children: ComponentChildren }) => (
  <svg
    viewBox="0 0 150 125"
    width={150}
    height={125}
    fill="none"
    stroke-width="2.5"
    stroke-linecap="round"
    stroke-linejoin="round"
    aria-hidden="true"
  >
    {children}
  </svg>
);

export const EmptyPicture = () => (
  <Drawing>
    <ellipse cx="75" cy="112" rx="52" ry="6" class="fill-second" />
    <rect x="43" y="22" width="64" height="84" rx="8" class="fill-surface stroke-outline" />
  </Drawing>
);

export const ErrorPicture = EmptyPicture;
