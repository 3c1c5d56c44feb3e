import { listPage, PagedList, paging } from '../../net/index.ts';
import { EmployerJobListItem } from '../../records/employerJobs.ts';
import { list, record } from '../../records/index.ts';
import { EmployerJobsChanged } from '../../state/events.ts';
import { EventBus, family, pageHolder, type Ref, StateHolder } from '../../state/index.ts';
import { EmployerJobApi } from '../../subjects/jobs/EmployerJobApi.ts';
import { jobStatusFilterCodes } from './jobStatus.ts';

export class EmployerJobListState extends record('EmployerJobListState', {
  jobs: list(EmployerJobListItem).or([]),
  ...paging,
}) {}

/** The company's jobs under one tab; they load anew behind the list whenever one changes. */
export class EmployerJobListNotifier extends StateHolder<EmployerJobListState> {
  private readonly pages: PagedList<EmployerJobListState, 'jobs'>;

  constructor(ref: Ref, tab: number) {
    super(ref, new EmployerJobListState());
    this.pages = new PagedList(this, 'jobs', async (page) => {
      const { data } = await EmployerJobApi.list(page, jobStatusFilterCodes(tab));
      return listPage(data?.list, page, data?.page_size);
    });
    ref.onDispose(EventBus.on(EmployerJobsChanged, () => void this.load()));
  }

  load = (): Promise<boolean> => this.pages.refresh();
  loadMore = (): Promise<boolean> => this.pages.loadMore();
}

export const employerJobListProvider = family((tab: number) =>
  pageHolder(
    (ref) => new EmployerJobListNotifier(ref, tab),
    (holder) => holder.load(),
  ),
);
