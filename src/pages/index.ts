export * from './hooks.ts';
export * from './navigator.ts';
export { page } from './page.tsx';
