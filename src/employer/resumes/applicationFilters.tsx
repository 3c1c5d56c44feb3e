/*
 * Provides the two filter pages for applications: one for age, education and sex, one for the job.
 * Neither touches the list; they close the route with a query or a job, and the page that opened
 * them applies it. The first edits a local copy, so nothing is lost or changed until it is
 * confirmed, while a tap on a job closes the second at once.
 */
import { useState } from 'preact/hooks';
import { useRoute } from '../../pages/index.ts';
import { formatJobSalary } from '../../records/salaryRange.ts';
import { ONLINE } from '../../subjects/jobs/jobStatus.ts';
import { AsyncView } from '../../ui/AsyncView.tsx';
import { ChoiceRow } from '../../ui/ChoiceRow.tsx';
import { FilterPage } from '../../ui/FilterPage.tsx';
import { RangeSlider } from '../../ui/RangeSlider.tsx';
import { applicationJobsProvider } from './lists.ts';
import { PersonChoices } from './PersonChoices.tsx';
import { ApplicationJob, type ApplicationQuery, countChoices, OLDEST, YOUNGEST } from './records.ts';

/** Closes with the changed query, or with nothing when it is left without a choice. */
export function ApplicationFilterPage({ query: given }: { query: ApplicationQuery }) {
  const route = useRoute();
  // The slider needs two numbers, so an open end of the age range is filled with the limit on that
  // side: null and 35 become `YOUNGEST` and 35. The status is dropped as well, so a confirmed
  // query has none.
  const [query, setQuery] = useState(
    given.with({ ageBegin: given.ageBegin ?? YOUNGEST, ageEnd: given.ageEnd ?? OLDEST, status: null }),
  );
  // Neither is null here: the state starts with both filled, the slider sets both, and
  // `PersonChoices` leaves them alone.
  const [from, to] = [query.ageBegin!, query.ageEnd!];
  // Starts from `given`, so the keywords and the job stay. The ages go back to null, which means
  // no limit, rather than to the ends of the slider.
  const clear = () => route.close(given.with({ education: [], sex: 0, ageBegin: null, ageEnd: null, status: null }));
  return (
    <FilterPage title="更多筛选" count={countChoices(query)} onClear={clear} onConfirm={() => route.close(query)}>
      <div class="px-20 pb-40">
        <section>
          <h2 class="pt-24 pb-10 text-16 font-semibold">
            年龄
            <span class="ml-10 text-link">
              {from}岁 ~ {to}岁
            </span>
          </h2>
          <RangeSlider
            labels={['最小年龄', '最大年龄']}
            min={YOUNGEST}
            max={OLDEST}
            value={[from, to]}
            onChange={([ageBegin, ageEnd]) => setQuery(query.with({ ageBegin, ageEnd }))}
          />
        </section>
        <PersonChoices query={query} onChange={setQuery} />
      </div>
    </FilterPage>
  );
}

/**
 * Its title is the same word that the job button shows before a choice, so picking it makes the
 * button look unset.
 */
const allJobs = new ApplicationJob({ id: 0, title: '职位' });

/** Closes with the chosen job; that of all jobs has the id 0. */
export function ApplicationJobFilterPage({ jobId }: { jobId: number }) {
  // The row for all jobs stands outside `AsyncView`, so it can be picked while the jobs are
  // loading or when there are none. Any status other than `ONLINE`, a missing one included, marks
  // a job as offline but leaves it selectable, since its applications can still be looked up.
  const route = useRoute();
  return (
    <FilterPage title="职位筛选">
      <ChoiceRow label="选择全部职位" selected={jobId === 0} onClick={() => route.close(allJobs)} />
      <AsyncView provider={applicationJobsProvider} empty={null}>
        {(jobs) =>
          jobs.map((job) => (
            <ChoiceRow
              key={job.id}
              label={`${job.title ?? ''} ${formatJobSalary(job)} ${job.status === ONLINE ? '' : '(已下线)'}`}
              selected={job.id === jobId}
              onClick={() => route.close(job)}
            />
          ))
        }
      </AsyncView>
    </FilterPage>
  );
}
