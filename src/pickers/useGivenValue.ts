import { useRef } from 'preact/hooks';

/** Runs when the page hands in another value than before, unless it only gives back what the wheels show already. */
export function useGivenValue(given: string, shown: string, take: () => void): void {
  const last = useRef(given);
  if (given === last.current) return;
  last.current = given;
  if (given !== shown) take();
}
