import { table } from '../http/db.ts';
import type { Fields } from '../http/endpoints.ts';

/** Every event that the app has reported. */
export const events = table((): Fields[] => []);
