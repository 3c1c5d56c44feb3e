/*
 * Lists the company's jobs page by page, with a separate holder for each tab. The paged list loads
 * into the `jobs` field of the state, and `EmployerJobsChanged` makes the holders load again, so a
 * job that changes status can move from one tab to another.
 */
import { listHolder, listPage, PagedList, paging } from '../../net/index.ts';
import { EmployerJobListItem } from '../../records/employerJobs.ts';
import { list, record } from '../../records/index.ts';
import { EmployerJobsChanged } from '../../state/events.ts';
import { family, type Ref, StateHolder } from '../../state/index.ts';
import { EmployerJobApi } from '../../subjects/jobs/EmployerJobApi.ts';
import { jobStatusFilterCodes } from '../../subjects/jobs/jobStatus.ts';

class EmployerJobListState extends record('EmployerJobListState', {
  jobs: list(EmployerJobListItem).or([]),
  ...paging,
}) {}

/** The company's jobs under one tab; they load anew behind the list whenever one changes. */
class EmployerJobListNotifier extends StateHolder<EmployerJobListState> {
  constructor(
    ref: Ref,
    private readonly tab: number,
  ) {
    super(ref, new EmployerJobListState());
  }

  /**
   * The tab number is translated into status codes for each request; the service gets those codes,
   * not the tab.
   */
  readonly pages = new PagedList<EmployerJobListState, 'jobs'>(this, 'jobs', async (page) =>
    listPage((await EmployerJobApi.list(page, jobStatusFilterCodes(this.tab))).data, page),
  );
}

export const employerJobListProvider = family((tab: number) =>
  listHolder((ref) => new EmployerJobListNotifier(ref, tab), { renewedBy: [EmployerJobsChanged] }),
);
