import { useRoute } from '../../pages/index.ts';
import { JobCategoryPick } from '../../pickers/JobCategoryPickerNotifier.ts';
import { jobNamePattern } from '../../records/patterns.ts';
import { jobTitleInputTextProvider, jobTitleSuggestProvider } from '../../subjects/writing/suggestions.ts';
import { TypeAheadPage } from '../../subjects/writing/TypeAheadPage.tsx';
import { PageHeading } from '../../ui/PageHeading.tsx';
import { showCenterToast } from '../../ui/toast.tsx';

/** A title from the suggestions knows what it is filed under; a typed one has to be filed anew. */
export interface PickedJobTitle {
  title: string;
  categories: readonly JobCategoryPick[];
}

const LONGEST_TITLE = 20;

/** Closes with the title, or with nothing when it stays as it was. */
export function JobTitleInputPage({ title }: { title: string | null }) {
  const route = useRoute();
  const close = (picked?: PickedJobTitle) => route.close(picked);
  const confirm = (text: string) => {
    const typed = text.trim();
    if (!jobNamePattern.test(typed)) showCenterToast('请填写职位名称');
    else close(typed === title ? undefined : { title: typed, categories: [] });
  };
  return (
    <TypeAheadPage
      title="职位名称"
      heading={
        <div class="px-15 pb-20">
          <PageHeading title="职位名称" subtitle="不能填写QQ号、微信号、电话等联系方式，以及特殊符号" />
        </div>
      }
      hint="请输入职位名称"
      confirmLabel="保存"
      icon="edit"
      required
      errorOf={(text) => (text && !jobNamePattern.test(text) ? '输入职位名称' : null)}
      content={title ?? ''}
      maxLength={LONGEST_TITLE}
      typedText={jobTitleInputTextProvider}
      suggestions={jobTitleSuggestProvider}
      onPick={({ title: picked, cate3 }) =>
        close({
          title: picked,
          categories: cate3?.id && cate3.title ? [new JobCategoryPick({ id: cate3.id, label: cate3.title })] : [],
        })
      }
      onConfirm={confirm}
    />
  );
}
