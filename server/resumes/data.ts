import { type Db, table } from '../http/db.ts';
import { type Fields, refuse } from '../http/endpoints.ts';
import { NURSE, type Person, people } from '../people/data.ts';
import { seededCandidates } from './candidateSeeds.ts';
import { nurseResume } from './seeds.ts';

/** The online resumes by their owner's id. */
export const resumes = table((db) => {
  const owner = people(db).find(({ id }) => id === NURSE);
  return new Map<number, Fields>(owner ? [[owner.id, nurseResume(owner)]] : []);
});

export const attachmentsOf = (db: Db, { id }: Person): Fields[] => resumes(db).get(id)?.attachment_list ?? [];

export function ownResume(db: Db, { id }: Person): Fields {
  const resume = resumes(db).get(id);
  if (!resume) throw refuse(2001, '简历不存在');
  return resume;
}

/** Every resume there is, of people with and without an account here, all in one form. */
export const allResumes = (db: Db): Fields[] => [...resumes(db).values(), ...seededCandidates()];

/** By its own id, or by its owner's. */
export const resumeOf = (db: Db, { resume_id, user_id }: { resume_id?: unknown; user_id?: number }) =>
  allResumes(db).find(({ resume }) => (user_id ? resume.user_id === user_id : resume.id === Number(resume_id)));
