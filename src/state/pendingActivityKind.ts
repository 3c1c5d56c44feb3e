import type { OpenActivityTabEvent } from './events.ts';
import { valueCell } from './providers.ts';

/** Which list of the candidate's interactions a notice leads to, until their page has opened it. */
export const pendingActivityKind = valueCell<OpenActivityTabEvent['kind'] | ''>('');
