/*
 * Lists applications by day, with a search, a job filter and a filter for the rest. The search,
 * both filters and the list all work on `receivedApplicationsProvider`, so each narrows what the
 * others have left. The filter pages only return a choice; it is `Filters` that passes it to the
 * provider.
 */
import { useState } from 'preact/hooks';
import { pushPage, pushSlideUpRoute, useHolder, useWatch } from '../../pages/index.ts';
import { FilterButton } from '../../ui/FilterButton.tsx';
import { SmallTagBadge } from '../../ui/SmallTagBadge.tsx';
import { ResumeViewPage } from '../pages.ts';
import { ApplicationFilterPage, ApplicationJobFilterPage } from './applicationFilters.tsx';
import { ListedPerson } from './ListedPerson.tsx';
import { receivedApplicationsProvider } from './lists.ts';
import { PeopleSearchPage } from './PeopleSearchPage.tsx';
import { type ApplicationItem, type ApplicationJob, type ApplicationQuery, activeFilterCount } from './records.ts';

/** Who applied to the recruiter's jobs. */
export function ReceivedApplicationsPage() {
  const { setKeywords } = useHolder(receivedApplicationsProvider);
  return (
    <PeopleSearchPage
      title="投递列表"
      hint="搜索姓名/就职单位"
      search={setKeywords}
      filters={<Filters />}
      provider={receivedApplicationsProvider}
      card={applicationCard}
    />
  );
}

function Filters() {
  const { setQuery, setJobId } = useHolder(receivedApplicationsProvider);
  const query = useWatch(receivedApplicationsProvider, (state) => state.query);
  // The query knows the job by its id alone, so the chosen job is kept here for its title on the
  // button.
  const [job, setJob] = useState<ApplicationJob | null>(null);
  const count = activeFilterCount(query);

  const chooseJob = async () => {
    const chosen = await pushSlideUpRoute<ApplicationJob>(<ApplicationJobFilterPage jobId={query.job_id} />);
    // Leaving the page or picking the current job again stops here, which spares a needless change
    // of the list. The choice of all jobs has the id 0: coming from job 12 it passes, the button
    // gets the general title and the list is asked for job 0.
    if (!chosen || (chosen.id ?? 0) === query.job_id) return;
    setJob(chosen);
    void setJobId(chosen.id ?? 0);
  };
  const chooseMore = async () => {
    const changed = await pushSlideUpRoute<ApplicationQuery>(<ApplicationFilterPage query={query} />);
    // `count` leaves the job to its own button, so here the whole query is replaced, with the job
    // id that it had when the filter page opened.
    if (changed) void setQuery(changed);
  };
  return (
    <>
      <FilterButton label={job?.title ?? '职位'} isActive={query.job_id !== 0} onClick={chooseJob} />
      <FilterButton label={count > 0 ? `筛选(${count})` : '筛选'} isActive={count > 0} onClick={chooseMore} />
    </>
  );
}

/**
 * Marks an application as new only when its status is exactly 0; a null status gets no badge.
 */
const applicationCard = (application: ApplicationItem) => {
  const { id, resume_id, attachment_id, job_id, job_title, create_time, status } = application;
  // Hands over the job and the application as well, so that the resume page loads the resume
  // together with this application and can invite for this job. Missing ids become 0, which that
  // page reads as none.
  const open = () =>
    void pushPage(
      <ResumeViewPage resumeId={resume_id ?? 0} jobId={job_id ?? 0} jobTitle={job_title ?? ''} castingId={id ?? 0} />,
    );
  return (
    <ListedPerson
      person={application}
      aside={attachment_id ? <SmallTagBadge text="附件简历" ground="brand" /> : null}
      foot={
        <>
          {status === 0 && <SmallTagBadge text="新" />}
          <span class="min-w-0 line-clamp-2 break-words">
            投递职位：<span class="text-link">{job_title}</span>
          </span>
        </>
      }
      time={create_time}
      onTap={open}
    />
  );
};
