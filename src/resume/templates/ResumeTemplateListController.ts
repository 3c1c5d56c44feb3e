import { type ApiError, apiError, ResponseError, toApiError } from '../../net/index.ts';
import { list, record } from '../../records/index.ts';
import { PageStatus, pageHolder, pageStatus, StateHolder } from '../../state/index.ts';
import { ResumeTemplateApi } from './ResumeTemplateApi.ts';
import { ResumeTemplate } from './templateRecords.ts';

export class ResumeTemplateListState extends record('ResumeTemplateListState', {
  templates: list(ResumeTemplate).or([]),
  status: pageStatus,
  error: apiError,
}) {}

/** The layouts on sale, with what the person may use already. */
export class ResumeTemplateListController extends StateHolder<ResumeTemplateListState> {
  load = async (): Promise<void> => {
    const current = this.begin();
    this.setState(this.state.with({ status: PageStatus.busyState, error: null }));
    const fail = (error: ApiError) =>
      current() && this.setState(this.state.with({ status: PageStatus.errorState, error }));
    try {
      const { status, code, msg, data } = await ResumeTemplateApi.listTemplates();
      if (!data || (status !== 200 && code !== 200)) {
        fail(new ResponseError(status ?? 200, msg ?? '模板加载失败'));
      } else if (current()) {
        const templates = data.list.filter((template) => template !== null);
        const next = templates.length > 0 ? PageStatus.dataFetchState : PageStatus.emptyDataState;
        this.setState(this.state.with({ templates, status: next }));
      }
    } catch (failure) {
      fail(toApiError(failure));
    }
  };
}

export const resumeTemplateListProvider = pageHolder(
  (ref) => new ResumeTemplateListController(ref, new ResumeTemplateListState()),
);
