import type { ComponentChildren } from 'preact';

interface Props {
  class?: string;
}

const Face = () => (
  <>
    <path d="M54 61h12v14q-6 7-12 0Z" fill="#f3bd98" />
    <ellipse cx="60" cy="50" rx="15" ry="17" fill="#ffd9bf" />
    <g fill="none" stroke="#4a3429" stroke-width="1.8" stroke-linecap="round">
      <path d="M53.5 49v1.6M66.5 49v1.6" stroke-width="2.4" />
      <path d="M55.5 57.5q4.5 4 9 0" />
    </g>
    <path d="M50 55.5h.1M70 55.5h.1" stroke="#ff9f80" stroke-width="5" stroke-linecap="round" opacity=".45" />
  </>
);

/** Keeps a light coat apart from a light page. */
const Rim = ({ class: classes }: Props) => (
  <circle cx="60" cy="60" r="54.5" fill="none" stroke-width="3" class={classes} />
);

/** Shoulders that end where the disc behind the person does. */
const Shoulders = ({ colour }: { colour: string }) => (
  <path d="M22 101c1-17 13-24 30-28h16c17 4 29 11 30 28a56 56 0 0 1-76 0Z" fill={colour} />
);

const Medic = () => (
  <>
    <circle cx="60" cy="60" r="56" class="fill-[#d9e9ff] dark:fill-[#23395a]" />
    <circle cx="60" cy="27" r="9" fill="#5a3d2e" />
    <path d="M41 56c-3-32 41-32 38 0 0 7-3 11-6 12H47c-3-1-6-5-6-12Z" fill="#5a3d2e" />
    <Shoulders colour="#fff" />
    <Face />
    <path d="M44.5 50c0-9 4-13 9-15 3 6 13 10 22 10 1 2 1 4 .5 6C79 36 72 29 60 29S41 36 44.5 50Z" fill="#6b4a38" />
    <path d="m50 74 10 17 10-17 4 1.5L64 115h-8L46 75.5Z" fill="#62b5f0" />
    <path d="m54 72.5 6 9.5 6-9.500q-6 5-12 0Z" fill="#f3bd98" />
    <path d="m50 73-5 3 5 16 9 23M70 73l5 3-5 16-9 23" fill="none" stroke="#cfdcec" stroke-width="1.6" />
    <g fill="none" stroke="#34537d" stroke-width="2.4" stroke-linecap="round">
      <path d="M46 75c-2 11 0 18 4 22M74 75c2 9 2 13 1 17" />
      <circle cx="75" cy="95.5" r="3.6" fill="#ffb35c" />
    </g>
    <Rim class="stroke-[#c3dbfd] dark:stroke-[#34527c]" />
  </>
);

const Recruiter = () => (
  <>
    <circle cx="60" cy="60" r="56" class="fill-[#ffe6d6] dark:fill-[#4a3427]" />
    <Shoulders colour="#2f5f9e" />
    <Face />
    <path d="M44 50c-4-13 2-22 16-22s20 9 16 22c-1-5-2-8-4-10-8 1-16-1-20-4-4 3-7 8-8 14Z" fill="#3a2c28" />
    <path d="m52 72 8 12 8-12 4 2-12 34-12-34Z" fill="#fff" />
    <path d="m54 72.5 6 9.5 6-9.500q-6 5-12 0Z" fill="#f3bd98" />
    <path d="m57 86 3-3 3 3-1.5 4 2.5 13-4 8-4-8 2.5-13Z" fill="#ff8d4d" />
    <path d="m50 73-6 4 4 14 10 20M70 73l6 4-4 14-10 20" fill="none" stroke="#244b80" stroke-width="2" />
    <Rim class="stroke-[#ffd3b8] dark:stroke-[#6a4c3a]" />
    <path d="M75 95h10" stroke="#fff" stroke-width="2.6" stroke-linecap="round" opacity=".8" />
  </>
);

const Picture = ({ class: classes, children }: Props & { children: ComponentChildren }) => (
  <svg viewBox="0 0 120 120" class={classes} aria-hidden="true">
    {children}
  </svg>
);

/** Somebody in a white coat, with a resume that shows well. */
export const MedicPicture = (props: Props) => (
  <Picture {...props}>
    <Medic />
    <g transform="rotate(9 99 29)">
      <rect x="85" y="11" width="28" height="35" rx="5" fill="#fff" stroke="#b9d4fb" stroke-width="1.5" />
      <circle cx="94" cy="21" r="4" fill="#ffb35c" />
      <path
        d="M101 19h6M101 24h4M91 31.500h16M91 37.500h10"
        stroke="#8fbcf8"
        stroke-width="2.2"
        stroke-linecap="round"
      />
    </g>
  </Picture>
);

const windows = [0, 1, 2].flatMap((row) =>
  [0, 1, 2].map((column) => ({ row, column, lit: (row * 2 + column) % 3 === 1 })),
);

/** A hospital in the evening sun that has a place to fill. */
export const HospitalPicture = (props: Props) => (
  <Picture {...props}>
    <circle cx="60" cy="60" r="56" class="fill-[#ffe6d6] dark:fill-[#4a3427]" />
    <circle cx="90" cy="36" r="10" fill="#ffb35c" />
    <path d="M12 89q48-10 96 0a56 56 0 0 1-96 0Z" fill="#8fd0a4" />
    <path d="M21 57a3 3 0 0 1 3-3h16v38H21ZM80 54h16a3 3 0 0 1 3 3v35H80Z" fill="#c8defc" />
    <path d="M26 63h9M26 72h9M26 81h9M85 63h9M85 72h9M85 81h9" stroke="#fff" stroke-width="4" stroke-linecap="round" />
    <path d="M38 40a4 4 0 0 1 4-4h36a4 4 0 0 1 4 4v52H38Z" fill="#fff" />
    {windows.map(({ row, column, lit }) => (
      <rect
        key={`${row}${column}`}
        x={44.5 + column * 11.5}
        y={48 + row * 10}
        width="8"
        height="6"
        rx="1.5"
        fill={lit ? '#ffd08a' : '#a9cdfb'}
      />
    ))}
    <path d="M53 92V82a3 3 0 0 1 3-3h8a3 3 0 0 1 3 3v10Z" fill="#4b93f7" />
    <path d="M60 79v13" stroke="#fff" stroke-width="1.5" />
    <circle cx="60" cy="32" r="12" fill="#056ffa" stroke="#fff" stroke-width="3" />
    <path d="M60 26v12M54 32h12" stroke="#fff" stroke-width="4" stroke-linecap="round" />
    <g fill="#5fb57d">
      <circle cx="30" cy="86" r="6" />
      <circle cx="91" cy="87" r="5" />
    </g>
    <path d="M30 88v8M91 88v7" stroke="#8a6248" stroke-width="2" stroke-linecap="round" />
  </Picture>
);

/** The same account, in two coats. */
export const ChangePicture = ({ class: classes }: Props) => (
  <svg viewBox="0 0 260 275" class={classes} aria-hidden="true">
    <g transform="translate(4 8) scale(1.25)">
      <Medic />
    </g>
    <g transform="translate(106 117) scale(1.25)">
      <circle cx="60" cy="60" r="60" class="fill-surface" />
      <Recruiter />
    </g>
    <g fill="none" stroke-width="7" stroke-linecap="round" stroke-linejoin="round">
      <path d="M174 36c27 3 45 20 50 45m-14-10 15 13 10-17" stroke="#4b93f7" />
      <path d="M86 241c-27-3-45-20-50-45m14 10-15-13-10 17" stroke="#ff9d63" />
    </g>
    <g class="fill-brand-200 dark:fill-brand-800">
      <circle cx="240" cy="112" r="4" />
      <circle cx="18" cy="172" r="4" />
      <circle cx="112" cy="262" r="3" />
    </g>
  </svg>
);
