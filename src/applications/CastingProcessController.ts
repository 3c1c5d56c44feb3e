/*
 * Loads how one application stands, with a separate holder for each job id. Creating the page's
 * holder starts the load; the result goes into a state that joins the process with the shared
 * loading fields.
 */
import { LoadedHolder, loading, ResponseError } from '../net/index.ts';
import { record } from '../records/index.ts';
import { family, pageHolder, type Ref } from '../state/index.ts';
import { CastingApi } from '../subjects/applications/CastingApi.ts';
import { CastingProcess } from '../subjects/applications/records.ts';

class CastingProcessState extends record('CastingProcessState', {
  data: CastingProcess,
  ...loading,
}) {}

class CastingProcessController extends LoadedHolder<CastingProcessState> {
  constructor(
    ref: Ref,
    private readonly jobId: number,
  ) {
    super(ref, new CastingProcessState());
  }

  protected async fetch() {
    const { data } = await CastingApi.process(this.jobId);
    // A reply without data becomes an error, so the page offers a retry instead of an empty
    // process.
    if (!data) throw new ResponseError(404, '加载失败');
    return { data };
  }
}

export const castingProcessProvider = family((jobId: number) =>
  pageHolder(
    (ref) => new CastingProcessController(ref, jobId),
    (holder) => holder.load(),
  ),
);
