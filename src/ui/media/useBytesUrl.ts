import { useEffect, useState } from 'preact/hooks';
import type { Bytes } from './pictures.ts';

/** An address for `<img src>`; none until there are bytes. */
export function useBytesUrl(bytes: Bytes | null): string | undefined {
  const [url, setUrl] = useState<string>();
  useEffect(() => {
    if (!bytes) return setUrl(undefined);
    const made = URL.createObjectURL(new Blob([bytes], { type: 'image/png' }));
    setUrl(made);
    return () => URL.revokeObjectURL(made);
  }, [bytes]);
  return url;
}
