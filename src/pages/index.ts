export * from './hooks.ts';
export * from './navigator.ts';
export { card, page } from './page.tsx';
