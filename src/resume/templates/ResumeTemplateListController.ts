/*
 * Loads the store's layouts and holds them beside the loading status for the page that watches.
 * Each load replaces `templates` or ends in an error, and a `DeliveredEvent` starts a new one
 * until the holder is disposed of.
 */
import { LoadedHolder, loading, ResponseError } from '../../net/index.ts';
import { list, record } from '../../records/index.ts';
import { DeliveredEvent } from '../../state/events.ts';
import { EventBus, pageHolder } from '../../state/index.ts';
import { ResumeTemplateApi } from './ResumeTemplateApi.ts';
import { goodData, ResumeTemplate } from './templateRecords.ts';

class ResumeTemplateListState extends record('ResumeTemplateListState', {
  templates: list(ResumeTemplate).or([]),
  ...loading,
}) {}

/** The layouts on sale, with what the person may use already. */
class ResumeTemplateListController extends LoadedHolder<ResumeTemplateListState> {
  protected async fetch() {
    const reply = await ResumeTemplateApi.listTemplates();
    const data = goodData(reply);
    // `status` 200 without data ends here too, so the service's `msg` is shown as an error and not
    // as an empty store.
    if (!data) throw new ResponseError(reply.status ?? 200, reply.msg ?? '模板加载失败');
    // The page reads `id` of each entry, so nulls must go first.
    return { templates: data.list.filter((template) => template !== null) };
  }
}

export const resumeTemplateListProvider = pageHolder((ref) => {
  const holder = new ResumeTemplateListController(ref, new ResumeTemplateListState());
  ref.onDispose(EventBus.on(DeliveredEvent, () => void holder.load()));
  return holder;
});
