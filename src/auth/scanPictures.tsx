/*
 * Draws the illustrations for scanning as inline SVG, put together from a few shared parts.
 * `Picture` sets a drawing area of 220 by 158 units, and the other parts place themselves within
 * it. SVG paints in document order, so a phone has to come after the screen that it overlaps, and
 * an address bar before whatever lies on top of it.
 */
import type { ComponentChildren } from 'preact';

/**
 * A monitor on its stand. Children are painted last and use the picture's own coordinates, since
 * nothing is shifted here: the light panel reaches from 27 to 193 across and from 13 to 117 down.
 * Frame and stand change colour in dark mode; the panel stays light, so drawings on it need only
 * one set of colours.
 */
const Screen = ({ children }: { children: ComponentChildren }) => (
  <>
    <path d="M84 122h52l5 20H79Z" class="fill-[#c3d3e8] dark:fill-[#3a4658]" />
    <rect x="62" y="140" width="96" height="6" rx="3" class="fill-[#a9bdd6] dark:fill-[#4c5a70]" />
    <rect x="20" y="6" width="180" height="118" rx="10" class="fill-[#34537d] dark:fill-[#5b7599]" />
    <rect x="27" y="13" width="166" height="104" rx="5" fill="#f4f8fe" />
    {children}
  </>
);

/**
 * Fills the top of the panel from 13 to 31, with the same corner radius of 5, so it covers the
 * panel's upper corners exactly. Page content should begin below 31.
 */
const AddressBar = ({ children }: { children?: ComponentChildren }) => (
  <>
    <path d="M27 31V18a5 5 0 0 1 5-5h156a5 5 0 0 1 5 5v13Z" fill="#d5e4fa" />
    <circle cx="36" cy="22" r="2.5" fill="#ff8d6b" />
    <circle cx="44" cy="22" r="2.5" fill="#ffc35c" />
    <circle cx="52" cy="22" r="2.5" fill="#7fcf98" />
    {children}
  </>
);

/** A code that no scanner takes for a real one. */
const Code = ({ x, y }: { x: number; y: number }) => (
  <g transform={`translate(${x} ${y})`}>
    <rect width="60" height="60" rx="6" fill="#fff" stroke="#d5e4fa" />
    <g fill="none" stroke="#22426b" stroke-width="4">
      <path d="M9 9h12v12H9ZM39 9h12v12H39ZM9 39h12v12H9Z" />
    </g>
    <path
      d="M27 8h5v8h-5Zm0 13h8v5h-8ZM8 27h9v5H8Zm15 3h7v7h-7Zm13-1h6v5h-6Zm10 2h7v6h-7Zm-19 11h5v11h-5Zm10-4h7v7h-7Zm8 9h8v6h-8Zm-8 2h4v4h-4Z"
      fill="#22426b"
    />
  </g>
);

/**
 * Children count from the phone's own corner, not from the picture's: a circle at 26, 42 lands at
 * 176, 104. The phone covers the lower right corner of the monitor and ends at 202, 154, just
 * inside the drawing area.
 */
const Phone = ({ children }: { children: ComponentChildren }) => (
  <g transform="translate(150 62)">
    <rect width="52" height="92" rx="9" class="fill-[#22426b] dark:fill-[#8fa9cc]" />
    <rect x="4" y="5" width="44" height="82" rx="5" fill="#fff" />
    {children}
  </g>
);

/**
 * The default height is the smaller of 158px and a fifth of the window: a window 700px high gives
 * 140px. It also applies when a caller passes `undefined` on. Hidden from screen readers, so the
 * text around it must say what matters.
 */
const Picture = ({
  class: classes = 'h-[min(158px,20vh)]',
  children,
}: {
  /**
   * Replaces the default classes instead of adding to them, so whoever sets it must give the size
   * too.
   */
  class?: string;
  children: ComponentChildren;
}) => (
  <svg viewBox="0 0 220 158" class={classes} aria-hidden="true">
    {children}
  </svg>
);

/** Where the address of the web site goes. */
export const AddressPicture = () => (
  <Picture>
    <Screen>
      <AddressBar />
      <rect x="46" y="54" width="128" height="24" rx="12" fill="#fff" stroke="#056ffa" stroke-width="2" />
      <path d="M60 66h52" stroke="#8fbcf8" stroke-width="4" stroke-linecap="round" />
      <path d="M119 59.5v13" stroke="#22426b" stroke-width="1.5" />
      <circle cx="160" cy="65" r="4.5" fill="none" stroke="#056ffa" stroke-width="2" />
      <path d="m163.5 68.5 3.5 3.5" stroke="#056ffa" stroke-width="2" stroke-linecap="round" />
      <path d="M74 92h72" stroke="#d5e4fa" stroke-width="5" stroke-linecap="round" />
    </Screen>
  </Picture>
);

/** The phone looks at the code of the page. */
export const PageCodePicture = () => (
  <Picture>
    <Screen>
      <AddressBar />
      <Code x={76} y={43} />
    </Screen>
    <Phone>
      <path d="M11 30v-6h6M41 30v-6h-6M11 56v6h6M41 56v6h-6" fill="none" stroke="#056ffa" stroke-width="2.5" />
      <path d="M10 43h32" stroke="#00a1ff" stroke-width="2.5" stroke-linecap="round" />
    </Phone>
  </Picture>
);

/** The phone lets the computer in. */
export const WebLoginPicture = ({ class: classes }: { class?: string }) => (
  <Picture class={classes}>
    <Screen>
      <AddressBar />
      <circle cx="98" cy="58" r="11" fill="#8fbcf8" />
      <path d="M76 94c0-14 9-21 22-21s22 7 22 21Z" fill="#8fbcf8" />
      <path d="M74 104h48" stroke="#d5e4fa" stroke-width="5" stroke-linecap="round" />
    </Screen>
    <Phone>
      <circle cx="26" cy="42" r="14" fill="#056ffa" />
      <path
        d="m19.5 42.5 4.5 4.5 9-9.5"
        fill="none"
        stroke="#fff"
        stroke-width="3"
        stroke-linecap="round"
        stroke-linejoin="round"
      />
    </Phone>
  </Picture>
);
