/** The app's icon, as it stands on the phone's home screen. */
export const AppLogo = ({ size = 70 }: { size?: number }) => (
  <svg viewBox="0 0 70 70" width={size} height={size} role="img" aria-label="岚岫通">
    <rect width="70" height="70" rx="16" fill="#056ffa" />
    <path d="M0 50q18-13 36-5t34-9v18a16 16 0 0 1-16 16H16A16 16 0 0 1 0 54Z" fill="#fff" opacity=".1" />
    <g fill="#fff" transform="translate(14 16)">
      <circle cx="10.2" cy="5.6" r="3.1" fill="#ffd08a" />
      <path
        d="M1.2 31 12.6 11.4a2.6 2.6 0 0 1 4.5 0l3.1 5.3-8.3 14.3a1 1 0 0 1-.9.5H1.5a.3.3 0 0 1-.3-.5Z"
        opacity=".72"
      />
      <path
        d="M13.6 31 25.7 10.2a2.6 2.6 0 0 1 4.5 0L38.8 31a.4.4 0 0 1-.3.5H13.9a.3.3 0 0 1-.3-.5Zm11.7-9.2v2.5h-2.5v3h2.5v2.5h3v-2.5h2.5v-3h-2.5v-2.5h-3Z"
        fill-rule="evenodd"
      />
    </g>
  </svg>
);
