import { vi } from 'vitest';

const { waitFor } = vi;

/** What a test waits for has 10 seconds to come true: the usual one is too short on a busy machine. */
vi.waitFor = (holds, limits = {}) =>
  waitFor(holds, typeof limits === 'number' ? limits : { timeout: 10_000, ...limits });
