export * from './hooks.ts';
export * from './navigator.ts';
export { card, type LoadedPage, layer, page } from './page.tsx';
