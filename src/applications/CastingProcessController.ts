import { apiError, ResponseError, toApiError } from '../net/index.ts';
import { record } from '../records/index.ts';
import { family, PageStatus, pageHolder, pageStatus, type Ref, StateHolder } from '../state/index.ts';
import { CastingApi } from '../subjects/applications/CastingApi.ts';
import { CastingProcess } from '../subjects/applications/records.ts';

export class CastingProcessState extends record('CastingProcessState', {
  data: CastingProcess,
  status: pageStatus,
  error: apiError,
}) {}

export class CastingProcessController extends StateHolder<CastingProcessState> {
  constructor(
    ref: Ref,
    private readonly jobId: number,
  ) {
    super(ref, new CastingProcessState());
  }

  /** Also the retry. */
  load = async (): Promise<void> => {
    const current = this.begin();
    if (!this.state.data) this.setState(this.state.with({ status: PageStatus.busyState, error: null }));
    try {
      const { data } = await CastingApi.process(this.jobId);
      if (!data) throw new ResponseError(404, '加载失败');
      if (current()) this.setState(this.state.with({ data, status: PageStatus.dataFetchState, error: null }));
    } catch (failure) {
      const status = this.state.data ? undefined : PageStatus.errorState;
      if (current()) this.setState(this.state.with({ status, error: toApiError(failure) }));
    }
  };
}

export const castingProcessProvider = family((jobId: number) =>
  pageHolder(
    (ref) => new CastingProcessController(ref, jobId),
    (holder) => holder.load(),
  ),
);
