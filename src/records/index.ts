export * from './enumeration.ts';
export * from './fields.ts';
export * from './lenient.ts';
export { type Field, type RecordBase, RecordError, record } from './record.ts';
export { deepEqual, deepHash, printReal } from './values.ts';
