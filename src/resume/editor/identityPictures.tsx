import type { ComponentChildren } from 'preact';

interface Props {
  class?: string;
}

const Person = ({ class: classes, coat, children }: Props & { coat: string; children: ComponentChildren }) => (
  <svg viewBox="0 0 160 160" class={classes} aria-hidden="true">
    <circle cx="80" cy="80" r="76" class="fill-[#d9e9ff] dark:fill-[#23395a]" />
    <path d="M57 66c-4-42 50-42 46 0l-3 14H60Z" fill="#4a3429" />
    <path d="M31 138c2-24 18-32 40-36h18c22 4 38 12 40 36a76 76 0 0 1-98 0Z" fill={coat} />
    <path d="M71 84h18v20q-9 9-18 0Z" fill="#f3bd98" />
    <ellipse cx="80" cy="68" rx="20" ry="23" fill="#ffd9bf" />
    <g fill="none" stroke="#4a3429" stroke-width="2.4" stroke-linecap="round">
      <path d="M72 67v2M88 67v2M74 78q6 5 12 0" />
    </g>
    {children}
    <circle cx="80" cy="80" r="74.5" fill="none" stroke-width="3" class="stroke-[#c3dbfd] dark:stroke-[#34527c]" />
  </svg>
);

/** With the cap of those who graduate. */
export const StudentPicture = ({ class: classes }: Props) => (
  <Person class={classes} coat="#4b93f7">
    <path d="m69 102 11 14 11-14 5 3-16 25-16-25Z" fill="#fff" />
    <path d="M60 44h40v14q-20-9-40 0Z" fill="#22426b" />
    <path d="m80 22 42 17-42 17-42-17Z" fill="#34537d" />
    <path d="M80 39 112 46v18" fill="none" stroke="#ffb35c" stroke-width="2.5" />
    <path d="M109 62h6l2 11h-10Z" fill="#ffb35c" />
  </Person>
);

/** In a white coat, with a stethoscope. */
export const ProfessionalPicture = ({ class: classes }: Props) => (
  <Person class={classes} coat="#fff">
    <path d="M59 62c0-14 6-20 13-22 5 8 17 14 30 13l-1 10c-3-10-10-18-21-18s-18 7-21 17Z" fill="#5f4535" />
    <path d="m67 103 13 22 13-22 6 2-14 43H75l-14-43Z" fill="#62b5f0" />
    <path d="m71 101 9 12 9-12q-9 8-18 0Z" fill="#f3bd98" />
    <path d="m66 103-6 4 6 20 12 25M94 103l6 4-6 20-12 25" fill="none" stroke="#cfdcec" stroke-width="2" />
    <g fill="none" stroke="#34537d" stroke-width="3" stroke-linecap="round">
      <path d="M61 106c-3 14 0 24 6 29M99 106c3 11 3 17 2 22" />
      <circle cx="101" cy="133" r="4.5" fill="#ffb35c" />
    </g>
  </Person>
);
