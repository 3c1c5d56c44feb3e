export { interviewEndpoints } from './interviews.ts';
