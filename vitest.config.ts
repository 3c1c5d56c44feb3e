import { defineConfig } from 'vitest/config';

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
        },
      },
      {
        test: {
          name: 'journeys',
          include: ['journeys/**/*.test.ts'],
          globalSetup: 'journeys/build.ts',
          testTimeout: 60_000,
          hookTimeout: 60_000,
        },
      },
    ],
  },
});
