import { defineConfig } from 'vitest/config';

/** As long as `vi.waitFor` waits. */
const patient = { poll: { timeout: 10_000 } };

export default defineConfig({
  test: {
    maxWorkers: 4,
    projects: [
      {
        extends: './vite.config.ts',
        test: {
          name: 'rules',
          include: ['src/**/*.test.{ts,tsx}', 'server/**/*.test.ts'],
          // They talk to a real service, on a machine that may be busy.
          testTimeout: 20_000,
          setupFiles: 'server/patience.ts',
          expect: patient,
        },
      },
      {
        test: {
          name: 'journeys',
          expect: patient,
          include: ['journeys/**/*.test.ts'],
          globalSetup: 'journeys/build.ts',
          testTimeout: 60_000,
          hookTimeout: 60_000,
        },
      },
    ],
  },
});
