import type { ComponentChildren } from 'preact';

/** The step pages of the registration bring no surface or title bar of their own. */
export function RegistrationShellFrame({ children }: { children: ComponentChildren }) {
  return (
    <div class="h-full pt-safe pb-safe bg-surface flex flex-col">
      <div class="flex-1 min-h-0">{children}</div>
    </div>
  );
}
