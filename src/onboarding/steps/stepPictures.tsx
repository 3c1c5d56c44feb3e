import type { ComponentChildren } from 'preact';

/** Each picture stands on the same soft ground. */
const Picture = ({ children }: { children: ComponentChildren }) => (
  <svg viewBox="0 0 120 84" class="shrink-0 w-120 max-w-[32%]" aria-hidden="true">
    <ellipse cx="60" cy="76" rx="52" ry="6" class="fill-[#cfe0fb] dark:fill-[#20324d]" />
    <circle cx="16" cy="22" r="3" fill="#ffb35c" />
    <path d="M104 14v8M100 18h8" stroke="#6aa6fb" stroke-width="2.4" stroke-linecap="round" />
    {children}
  </svg>
);

const Sheet = ({ children }: { children: ComponentChildren }) => (
  <>
    <rect x="34" y="8" width="52" height="66" rx="6" fill="#fff" stroke="#b9d3fb" stroke-width="2" />
    {children}
  </>
);

const Lines = ({ d }: { d: string }) => (
  <path d={d} fill="none" stroke="#c9dcfa" stroke-width="4" stroke-linecap="round" />
);

/** A resume that begins with who one is. */
export const WelcomePicture = () => (
  <Picture>
    <Sheet>
      <circle cx="50" cy="26" r="9" fill="#d9e9ff" />
      <circle cx="50" cy="24" r="3.6" fill="#4b93f7" />
      <path d="M43.5 32a6.6 6.6 0 0 1 13 0 9 9 0 0 1-13 0Z" fill="#4b93f7" />
      <Lines d="M66 22h12M66 30h8M44 46h32M44 55h32M44 64h18" />
    </Sheet>
    <path d="m84 66 20-24 7 6-20 24-9 3Z" fill="#ffb35c" />
    <path d="m104 42 3-4 7 6-3 4Z" fill="#f2854f" />
    <path d="m84 66 7 6-9 3Z" fill="#ffe3c2" />
  </Picture>
);

/** A target, and a place on the map. */
export const IntentionPicture = () => (
  <Picture>
    <circle cx="50" cy="42" r="31" fill="#fff" stroke="#b9d3fb" stroke-width="2" />
    <circle cx="50" cy="42" r="21" fill="#d9e9ff" />
    <circle cx="50" cy="42" r="11" fill="#4b93f7" />
    <path d="m50 42 26-22" stroke="#34537d" stroke-width="3" stroke-linecap="round" />
    <path d="m72 16 3 8 9 1 8-8-9-1-2-8Z" fill="#ffb35c" />
    <path d="M96 74c-9-10-13-15-13-21a13 13 0 0 1 26 0c0 6-4 11-13 21Z" fill="#f2854f" />
    <circle cx="96" cy="53" r="5" fill="#fff" />
  </Picture>
);

/** The cap of those who graduate, on their books. */
export const SchoolPicture = () => (
  <Picture>
    <rect x="28" y="62" width="64" height="11" rx="3" fill="#4b93f7" />
    <path d="M34 67.500h52" stroke="#d9e9ff" stroke-width="3" />
    <rect x="33" y="51" width="54" height="11" rx="3" fill="#ffb35c" />
    <path d="M39 56.500h42" stroke="#fff0dc" stroke-width="3" />
    <path d="M42 29h36v14q-18 9-36 0Z" fill="#22426b" />
    <path d="m60 8 40 17-40 17-40-17Z" fill="#34537d" />
    <path d="m60 25 32 6v14" fill="none" stroke="#ffb35c" stroke-width="2.6" />
    <path d="M89 44h6l2 9H87Z" fill="#ffb35c" />
  </Picture>
);

/** A hospital, and the bag that one takes there. */
export const WorkPicture = () => (
  <Picture>
    <rect x="26" y="14" width="50" height="60" rx="4" fill="#fff" stroke="#b9d3fb" stroke-width="2" />
    <path d="M51 22v14M44 29h14" stroke="#4b93f7" stroke-width="5" stroke-linecap="round" />
    <path d="M34 45h7M48 45h7M62 45h7M34 55h7M62 55h7" stroke="#c9dcfa" stroke-width="6" />
    <path d="M45 74V58h12v16Z" fill="#7fb2fb" />
    <path d="M80 52v-6h14v6" fill="none" stroke="#b4572f" stroke-width="3" stroke-linejoin="round" />
    <rect x="70" y="51" width="34" height="23" rx="4" fill="#f2854f" />
    <path d="M87 57v11M81.5 62.500h11" stroke="#fff" stroke-width="3.6" stroke-linecap="round" />
  </Picture>
);
