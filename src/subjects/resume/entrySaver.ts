import { isUnexplained, toApiError } from '../../net/errors.ts';
import { deepEqual } from '../../records/index.ts';
import type { ResumeDetail } from '../../records/resume.ts';
import { ResumeApi } from './ResumeApi.ts';
import type { Editable } from './SectionEditor.ts';

export interface Entry extends Editable {
  readonly id: number | null;
}

/** Whether the service has stored this one as it was sent. */
const isStored = (sent: Entry) => (entry: Entry) =>
  Object.entries(sent).every(([field, value]) => !value || deepEqual(value, entry[field as keyof Entry]));

/**
 * Saves one entry of a list, as often as it takes. When the answer for a new one got lost, the service may have it all
 * the same: the next try looks, and changes that one in place of adding another.
 */
export function entrySaver<E extends Entry, R>(
  list: (resume: ResumeDetail) => readonly E[] | null,
  save: (entry: E) => Promise<R>,
): (entry: E) => Promise<R> {
  let unanswered: E | null = null;
  let id: number | null = null;
  return async (entry) => {
    if (unanswered) {
      const { data } = await ResumeApi.getResumeDetail();
      id = (data && list(data)?.find(isStored(unanswered))?.id) ?? null;
      unanswered = null;
    }
    const sent = entry.id || id === null ? entry : entry.with({ id });
    try {
      return await save(sent);
    } catch (failure) {
      if (!sent.id && isUnexplained(toApiError(failure))) unanswered = sent;
      throw failure;
    }
  };
}
