import { defineConfig } from 'vitest/config';

// Long limits, so that a busy machine fails nothing: whoever waits goes on at once when the time has come.
const patient = { testTimeout: 240_000, hookTimeout: 240_000, expect: { poll: { timeout: 60_000 } } };

export default defineConfig({
  test: {
    // Half the processor time of processes of their own.
    pool: 'threads',
    // What the app writes to the console helps to understand a failure, and looks like one elsewhere.
    silent: 'passed-only',
    projects: [
      {
        extends: './vite.config.ts',
        test: {
          name: 'rules',
          include: ['src/**/*.test.{ts,tsx}', 'server/**/*.test.ts'],
          setupFiles: 'scripts/patience.ts',
          ...patient,
        },
      },
      {
        test: {
          name: 'journeys',
          include: ['journeys/**/*.test.ts'],
          globalSetup: 'journeys/build.ts',
          // What a file keeps is its own service and browser: the code need not be read anew for each.
          isolate: false,
          ...patient,
        },
      },
    ],
  },
});
