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
    <ellipse cx="75" cy="113" rx="54" ry="6" class="fill-second" />
    {children}
  </svg>
);

/** A clipboard with nothing on it yet, and a smile. */
export const EmptyPicture = () => (
  <Drawing>
    <rect x="42" y="24" width="66" height="84" rx="9" class="fill-surface stroke-brand-300" />
    <path
      d="M63 24v-3a4 4 0 0 1 4-4h16a4 4 0 0 1 4 4v3a5 5 0 0 1-5 5H68a5 5 0 0 1-5-5Z"
      class="fill-brand-100 stroke-brand-300"
    />
    <path d="M63 60v3M87 60v3M66 76c5 6 13 6 18 0" class="stroke-brand-400" />
    <path d="M24 52h10M29 47v10M118 76h8M122 72v8" class="stroke-outline" />
    <circle cx="122" cy="40" r="4" class="stroke-outline" />
  </Drawing>
);

/** A stethoscope that hears nothing: the line to the service is down. */
export const NetworkErrorPicture = () => (
  <Drawing>
    <path d="M52 94a20 20 0 0 1-3-39 26 26 0 0 1 50-7 23 23 0 0 1 3 46Z" class="fill-surface stroke-brand-300" />
    <path d="M40 74h18l6-10 8 20 7-16 4 6h6" class="stroke-brand-400" />
    <path d="m99 68 11 11M110 68 99 79" class="stroke-accent" />
    <path d="M26 40h8M30 36v8M122 34h8M126 30v8" class="stroke-outline" />
  </Drawing>
);

/** A badge that waits for its owner. */
export const NotLoginPicture = () => (
  <Drawing>
    <path d="M62 10 75 34 88 10" class="stroke-outline" />
    <rect x="45" y="34" width="60" height="72" rx="9" class="fill-surface stroke-brand-300" />
    <path d="M68 43h14" class="stroke-brand-300" />
    <circle cx="75" cy="64" r="9" class="fill-brand-100 stroke-brand-400" />
    <path d="M59 93a16 14 0 0 1 32 0" class="fill-brand-100 stroke-brand-400" />
  </Drawing>
);
