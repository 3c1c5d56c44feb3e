import { resolve } from 'node:path';
import type { TestProject } from 'vitest/node';
import { buildApp } from '../scripts/build.ts';

declare module 'vitest' {
  interface ProvidedContext {
    distDir: string;
  }
}

/** Whoever runs the journeys several times builds the app once, and names its folder in BUILT. */
export default async function setup(project: TestProject) {
  const { BUILT } = process.env;
  project.provide('distDir', BUILT ? resolve(BUILT) : await buildApp());
}
