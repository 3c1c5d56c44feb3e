import type { OpenActivityTabEvent } from '../../state/events.ts';
import { valueCell } from '../../state/index.ts';

/** Which list of the candidate's interactions a notice leads to, until their page has opened it. */
export const pendingActivityKind = valueCell<OpenActivityTabEvent['kind'] | ''>('');
