import type { ComponentChildren } from 'preact';

/** Each part of a picture moves in its own way when the tab is chosen: see tabIcons.css. */
const pictures = {
  jobs: (
    <>
      <rect data-fill x="3" y="8" width="18" height="12" rx="3" />
      <path data-move="hop" d="M9 8V6a2 2 0 0 1 2-2h2a2 2 0 0 1 2 2v2" />
      <path data-move="draw" pathLength={1} d="M12 11v6m-3-3h6" />
    </>
  ),
  public: (
    <>
      <path data-fill data-move="nod" d="M4 10v4h3l8 4V6l-8 4Z" />
      <path data-move="nod" d="m7 14 1.5 5h2" />
      <path data-move="draw" pathLength={1} d="M18 9.5c1.2 1.5 1.2 3.5 0 5" />
      <path data-move="draw" pathLength={1} d="M20.5 7c2.4 3 2.4 7 0 10" />
    </>
  ),
  chat: (
    <>
      <path
        data-fill
        d="M12 4c5 0 9 3.3 9 7.5S17 19 12 19c-1 0-2-.1-3-.4L4.5 20.5l.7-3.7A7 7 0 0 1 3 11.5C3 7.3 7 4 12 4Z"
      />
      <path data-move="hop" d="M8.5 11.5v.01" />
      <path data-move="hop" d="M12 11.5v.01" />
      <path data-move="hop" d="M15.5 11.5v.01" />
    </>
  ),
  user: (
    <>
      <circle data-fill data-move="nod" cx="12" cy="8" r="4" />
      <path data-move="draw" pathLength={1} d="M4.5 20c.8-4 3.8-6 7.5-6s6.7 2 7.5 6" />
    </>
  ),
  talent: (
    <>
      <circle data-fill data-move="nod" cx="10" cy="8" r="4" />
      <path data-move="draw" pathLength={1} d="M3 20c.7-4 3.4-6 7-6 1.4 0 2.6.3 3.6.8" />
      <path data-fill data-move="hop" d="m18 13.5 1.1 2.3 2.4.3-1.8 1.7.5 2.4-2.2-1.2-2.2 1.2.5-2.4-1.8-1.7 2.4-.3Z" />
    </>
  ),
  resume: (
    <>
      <path data-fill d="M6 3.5h12a2 2 0 0 1 2 2V16a2 2 0 0 1-2 2h-4l-3.5 3v-3H6a2 2 0 0 1-2-2V5.5a2 2 0 0 1 2-2Z" />
      <path data-move="draw" pathLength={1} d="M8 8.5h8" />
      <path data-move="draw" pathLength={1} d="M8 12.5h5" />
    </>
  ),
} satisfies Record<string, ComponentChildren>;

export type TabPicture = keyof typeof pictures;

export const TabIcon = ({ picture, active }: { picture: TabPicture; active: boolean }) => (
  <svg
    aria-hidden="true"
    class="tab-icon"
    data-active={active || undefined}
    viewBox="0 0 24 24"
    width={28}
    height={28}
    fill="none"
    stroke="currentColor"
    stroke-width="1.75"
    stroke-linecap="round"
    stroke-linejoin="round"
  >
    {pictures[picture]}
  </svg>
);
