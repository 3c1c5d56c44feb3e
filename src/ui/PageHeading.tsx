/** Opens a form page: what is asked, and why. */
export const PageHeading = ({ subtitle, title }: { subtitle: string; title: string }) => (
  <div class="w-full">
    <h1 class="text-20 font-semibold leading-[1.3]">{title}</h1>
    <p class="mt-12 text-13 leading-[1.4] text-tertiary">{subtitle}</p>
  </div>
);
