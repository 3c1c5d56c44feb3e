export * from './EventBus.ts';
export * from './PageStatus.ts';
export * from './providers.ts';
export { StateHolder, throwLater } from './StateHolder.ts';
export { together } from './together.ts';
