import { pushLocation, useAfterFirstFrame, useHolder, useWatch } from '../../pages/index.ts';
import { Icon } from '../../ui/Icon.tsx';
import { NetworkImage } from '../../ui/NetworkImage.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { resumeTemplateListProvider } from './ResumeTemplateListController.ts';
import { openTemplate, resolveTemplateImageUrl } from './TemplateCard.tsx';
import type { ResumeTemplate } from './templateRecords.ts';

const MOST = 8;

/** Layouts that come with the membership, for the page that sells it: those for members alone first. */
export function MemberTemplates() {
  const { load } = useHolder(resumeTemplateListProvider);
  const { templates, status, error } = useWatch(resumeTemplateListProvider);
  useAfterFirstFrame(() => void load());
  const [forMembers, others] = [true, false].map((only) =>
    templates.filter(({ vipExclusive }) => vipExclusive === only),
  );
  const shown = [...(forMembers ?? []), ...(others ?? [])].slice(0, MOST);
  return (
    <section class="py-12 rounded-12 bg-surface">
      <header class="pl-12 flex items-center gap-8">
        <span class="px-6 py-1 rounded-4 text-10 font-bold gilded">VIP</span>
        <h2 class="grow text-14 font-bold">会员专属模板</h2>
        <button
          type="button"
          class="min-h-44 px-12 text-12 text-secondary"
          onClick={() => void pushLocation('/my/resume/template')}
        >
          更多其他模板 ›
        </button>
      </header>
      <PageStateView status={status} error={error} onRetry={load} of={shown} empty="暂无可用的简历模板">
        {() => (
          <div class="no-scrollbar px-12 flex gap-10 overflow-x-auto overscroll-x-contain">
            {shown.map((template) => (
              <MemberTemplateCard key={template.id} template={template} />
            ))}
          </div>
        )}
      </PageStateView>
    </section>
  );
}

const MemberTemplateCard = ({ template }: { template: ResumeTemplate }) => (
  <button
    type="button"
    class="w-96 shrink-0 flex flex-col text-left active:opacity-80"
    onClick={() => void openTemplate(template)}
  >
    <span class="relative block w-full">
      <NetworkImage
        src={resolveTemplateImageUrl(template.coverUrl)}
        class="w-full aspect-3/4 rounded-8 border border-second *:object-top"
        placeholder={
          <span class="size-full grid place-items-center bg-second text-tertiary">
            <Icon name="document" size={28} />
          </span>
        }
      />
      {template.vipExclusive && (
        <span class="absolute left-4 bottom-4 px-5 py-2 flex items-center gap-3 rounded-4 bg-[#8b5c08] text-10 leading-[1.2] text-white">
          <Icon name="crown" size={10} />
          会员专享
        </span>
      )}
    </span>
    <span class="mt-6 mb-6 line-clamp-2 text-11 leading-[1.4] font-semibold">{template.name}</span>
    <span class="mt-auto w-full h-26 grid place-items-center rounded-13 border border-report text-11 font-bold text-report">
      预览
    </span>
  </button>
);
