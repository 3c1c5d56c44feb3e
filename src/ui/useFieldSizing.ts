import type { RefObject } from 'preact';
import { useLayoutEffect } from 'preact/hooks';

/** `field-sizing: content` for engines before 123: a field that `grows` is as high as its text. */
export function useFieldSizing(ref: RefObject<HTMLTextAreaElement | null>, text: string, grows = true): void {
  useLayoutEffect(() => {
    const field = ref.current;
    const place = field?.parentElement;
    if (!grows || !field || !place || CSS.supports('field-sizing', 'content')) return;
    // The place stays as high as it is meanwhile: else the page around it would scroll.
    place.style.height = `${place.offsetHeight}px`;
    field.style.height = 'auto';
    field.style.height = `${field.scrollHeight}px`;
    place.style.height = '';
  }, [text]);
}
