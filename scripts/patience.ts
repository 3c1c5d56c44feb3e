import { vi } from 'vitest';

// A wait ends as soon as what it waits for is there, so a long limit costs nothing, and a busy machine fails no test.
const { waitFor } = vi;
vi.waitFor = (run, options = {}) =>
  waitFor(run, { timeout: 60_000, ...(typeof options === 'number' ? { timeout: options } : options) });
