/** What a licence looks like, as an example of the photo that is asked for. */
export const CertificatePicture = ({ class: classes = '' }: { class?: string }) => (
  <svg
    viewBox="0 0 300 200"
    preserveAspectRatio="xMidYMid slice"
    class={`block rounded-8 ${classes}`}
    aria-hidden="true"
  >
    <path d="M0 0h300v200H0z" fill="#eaf2fe" />
    <rect x="34" y="18" width="232" height="164" rx="4" fill="#fffdf6" stroke="#d9b35c" stroke-width="3" />
    <rect x="42" y="26" width="216" height="148" rx="2" fill="none" stroke="#ecd8a3" />
    <circle cx="150" cy="45" r="9" fill="#e2574c" />
    <path d="m150 39 1.8 3.8 4.2.5-3.1 2.9.8 4.1-3.7-2-3.7 2 .8-4.1-3.1-2.9 4.2-.5Z" fill="#ffe08a" />
    <text x="150" y="76" text-anchor="middle" font-size="16" font-weight="700" letter-spacing="6" fill="#4b3b1c">
      营业执照
    </text>
    <g stroke="#cfc6b0" stroke-width="5" stroke-linecap="round">
      <path d="M62 96h24M62 114h24M62 132h24M62 150h24" />
      <path d="M100 96h112M100 114h86M100 132h98M100 150h60" stroke="#e6dfce" />
    </g>
    <g fill="none" stroke="#e2574c" opacity="0.75">
      <circle cx="218" cy="142" r="21" stroke-width="2.5" />
      <path
        d="m218 131 3 7 7.500.6-5.700 5 1.800 7.400-6.600-4-6.600 4 1.800-7.400-5.700-5 7.500-.6Z"
        fill="#e2574c"
        stroke="none"
      />
    </g>
  </svg>
);
