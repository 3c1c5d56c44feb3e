import { LoadedHolder, loading, ResponseError } from '../../net/index.ts';
import { list, record } from '../../records/index.ts';
import { DeliveredEvent } from '../../state/events.ts';
import { EventBus, pageHolder } from '../../state/index.ts';
import { ResumeTemplateApi } from './ResumeTemplateApi.ts';
import { ResumeTemplate } from './templateRecords.ts';

class ResumeTemplateListState extends record('ResumeTemplateListState', {
  templates: list(ResumeTemplate).or([]),
  ...loading,
}) {}

/** The layouts on sale, with what the person may use already. */
class ResumeTemplateListController extends LoadedHolder<ResumeTemplateListState> {
  protected async fetch() {
    const { status, code, msg, data } = await ResumeTemplateApi.listTemplates();
    if (!data || (status !== 200 && code !== 200)) throw new ResponseError(status ?? 200, msg ?? '模板加载失败');
    return { templates: data.list.filter((template) => template !== null) };
  }
}

export const resumeTemplateListProvider = pageHolder((ref) => {
  const holder = new ResumeTemplateListController(ref, new ResumeTemplateListState());
  ref.onDispose(EventBus.on(DeliveredEvent, () => void holder.load()));
  return holder;
});
