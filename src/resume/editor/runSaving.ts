export { runSaving } from '../../ui/runSaving.ts';
