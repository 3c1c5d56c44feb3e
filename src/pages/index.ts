export * from './hooks.ts';
export * from './navigator.ts';
export { card, type LoadedPage, page } from './page.tsx';
