import { listPage, PagedList, paging } from '../../net/index.ts';
import { held, int, list, record } from '../../records/index.ts';
import { family, keptHolder, type Ref, StateHolder } from '../../state/index.ts';
import { EmployerResumeApi } from '../resumes/EmployerResumeApi.ts';
import { TalentFilterQuery, TalentListItem } from './records.ts';

class EmployerTalentListState extends record('EmployerTalentListState', {
  talents: list(TalentListItem).or([]),
  total: int.or(0),
  query: held(new TalentFilterQuery()),
  ...paging,
}) {}

/** Who fits one of the company's jobs. */
class EmployerTalentListNotifier extends StateHolder<EmployerTalentListState> {
  constructor(
    ref: Ref,
    private readonly jobId: number,
  ) {
    super(ref, new EmployerTalentListState());
  }

  readonly pages = new PagedList<EmployerTalentListState, 'talents'>(this, 'talents', async (page) => {
    const { data } = await EmployerResumeApi.search(this.state.query.toRequest(this.jobId, page));
    return { ...listPage(data, page), also: { total: data?.total ?? 0 } };
  });

  applyQuery = (query: TalentFilterQuery) => this.pages.restart({ query });

  sortBy = (order: 0 | 1): void => {
    const { query } = this.state;
    if (query.new !== order) void this.applyQuery(query.with({ new: order }));
  };
}

/** By the job's id. A list stays as long as the app runs, with what it asks for and how far it was read. */
export const employerTalentListProvider = family((jobId: number) =>
  keptHolder(
    (ref) => new EmployerTalentListNotifier(ref, jobId),
    ({ pages }) => pages.refresh(),
  ),
);
