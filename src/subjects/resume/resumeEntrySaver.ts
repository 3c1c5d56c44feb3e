import { entrySaver, isStoredAs } from '../../net/index.ts';
import type { ResumeDetail } from '../../records/resume.ts';
import { resumeDetailProvider } from './resumeDetail.ts';
import type { Editable } from './SectionEditor.ts';

export interface ResumeEntry extends Editable {
  readonly id: number | null;
}

/** Saves one entry of this list of the resume, and adds it once, also when the answer gets lost. */
export const resumeEntrySaver = <E extends ResumeEntry>(
  list: (resume: ResumeDetail) => readonly E[] | null,
  save: (entry: E) => Promise<{ readonly data: readonly E[] | null }>,
) => {
  const store = entrySaver({
    save: (entry: E, id) => save(entry.id || id === null ? entry : entry.with({ id })),
    alike: async (sent, isSent) => {
      const { data } = await resumeDetailProvider.holder.known(isSent);
      return ((data && list(data)) ?? []).filter(isStoredAs(sent));
    },
  });
  /** Of an entry that was found the resume knows already. */
  return async (entry: E) => {
    const saved = await store(entry);
    return 'data' in saved ? saved : { data: null };
  };
};
