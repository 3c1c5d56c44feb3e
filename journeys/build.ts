import type { TestProject } from 'vitest/node';
import { buildApp } from '../scripts/build.ts';

declare module 'vitest' {
  interface ProvidedContext {
    distDir: string;
  }
}

export default async function setup(project: TestProject) {
  project.provide('distDir', await buildApp());
}
