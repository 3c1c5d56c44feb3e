import { entrySaver } from '../../net/entrySaver.ts';
import { deepEqual } from '../../records/index.ts';
import type { ResumeDetail } from '../../records/resume.ts';
import { ResumeApi } from './ResumeApi.ts';
import type { Editable } from './SectionEditor.ts';

export interface ResumeEntry extends Editable {
  readonly id: number | null;
}

/** Whether the service has stored this one as it was sent. */
const isStored = (sent: ResumeEntry) => (entry: ResumeEntry) =>
  Object.entries(sent).every(([field, value]) => !value || deepEqual(value, entry[field as keyof ResumeEntry]));

type Reply<E> = { readonly data: readonly E[] | null };

/** Saves one entry of this list of the resume, and adds it once, also when the answer gets lost. */
export const resumeEntrySaver = <E extends ResumeEntry>(
  list: (resume: ResumeDetail) => readonly E[] | null,
  save: (entry: E) => Promise<Reply<E>>,
): ((entry: E) => Promise<Reply<E>>) =>
  entrySaver({
    save: (entry: E, id) => save(entry.id || id === null ? entry : entry.with({ id })),
    find: async (sent) => {
      const { data: resume } = sent.id ? { data: null } : await ResumeApi.getResumeDetail();
      const data = resume && list(resume);
      const id = data?.find(isStored(sent))?.id;
      return id ? { id, data } : null;
    },
  });

/** Deletes one entry of this list of the resume. One that is gone already is what was asked for. */
export async function deleteResumeEntry<E extends { readonly id: number | null }>(
  list: (resume: ResumeDetail) => readonly E[] | null,
  id: number,
  remove: (id: number) => Promise<Reply<E>>,
): Promise<Reply<E>> {
  try {
    return await remove(id);
  } catch (failure) {
    const { data: resume } = await ResumeApi.getResumeDetail().catch(() => ({ data: null }));
    const data = resume && list(resume);
    if (!data || data.some((entry) => entry.id === id)) throw failure;
    return { data };
  }
}
