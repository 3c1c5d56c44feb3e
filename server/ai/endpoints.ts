export { competition } from './competition.ts';
export { diagnosis } from './diagnosis.ts';
export { writing } from './writing.ts';
