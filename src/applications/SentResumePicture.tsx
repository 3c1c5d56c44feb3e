/** A resume on its way to the hospital. */
export const SentResumePicture = () => (
  <svg
    viewBox="0 0 300 120"
    width={300}
    class="mx-auto max-w-full"
    fill="none"
    stroke-width="2.5"
    stroke-linecap="round"
    stroke-linejoin="round"
    aria-hidden="true"
  >
    <ellipse cx="150" cy="110" rx="118" ry="6" class="fill-second" />
    <rect x="52" y="26" width="58" height="76" rx="8" class="fill-surface stroke-brand-300" />
    <circle cx="81" cy="48" r="8" class="fill-brand-100 stroke-brand-400" />
    <path d="M66 70h30M66 82h20" class="stroke-brand-300" />
    <path d="M124 66c14-14 34-14 48-2" stroke-dasharray="1 8" class="stroke-brand-400" />
    <path d="m164 54 10 11-14 3" class="stroke-brand-400" />
    <path d="M190 104V46a6 6 0 0 1 6-6h44a6 6 0 0 1 6 6v58Z" class="fill-surface stroke-brand-300" />
    <path d="M218 50v16M210 58h16" class="stroke-accent" />
    <path d="M211 104V86h14v18M200 78h3M233 78h3" class="stroke-brand-300" />
    <circle cx="248" cy="36" r="13" class="fill-brand stroke-surface" />
    <path d="m242 36 4 5 8-9" class="stroke-on-brand" />
    <path d="M28 44h8M32 40v8M270 72h8M274 68v8" class="stroke-outline" />
  </svg>
);
