/*
 * Makes a placeholder page for a name; the back button appears only where a page can be popped.
 */
import type { ComponentType } from 'preact';
import { canPopPage, useRoute } from '../pages/index.ts';

/** Stands where a screen will be: says its name, and leads back. */
export function plainPage<P extends object = object>(name: string): ComponentType<P> {
  // Each call makes a new component type, so call it once, outside of rendering: otherwise the
  // page would be mounted anew.
  return function PlainPage() {
    const route = useRoute();
    return (
      <main class="h-full pt-safe pb-safe bg-surface flex flex-col items-center justify-center gap-20">
        <h1 class="text-16 text-secondary">{name}</h1>
        {canPopPage() && (
          <button type="button" class="h-44 px-24 rounded-8 bg-brand text-on-brand" onClick={() => route.close()}>
            返回
          </button>
        )}
      </main>
    );
  };
}
