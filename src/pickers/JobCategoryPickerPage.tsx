/*
 * Connects the shared catalogue page to the job category picker. Taps go to the picker's holder,
 * whose answer is passed to `tellPick` with the text about the limit. The chips show the picks and
 * can remove them, and saving closes the route with the list.
 */
import { useRoute, useWatch } from '../pages/index.ts';
import { showToast } from '../ui/toast.tsx';
import { CataloguePickerPage } from './CataloguePickerPage.tsx';
import {
  CATEGORY_LIMIT,
  jobCategoryGroupIndex,
  jobCategoryPickerProvider,
  jobCategorySearchQuery,
  pickedJobCategoriesProvider,
  shownJobCategoriesProvider,
} from './JobCategoryPickerNotifier.ts';
import { PickedChips } from './PickedChips.tsx';
import { tellPick } from './tellPick.ts';

/** What a recruiter files a job under. Closes with the list of picks. */
export function JobCategoryPickerPage() {
  const route = useRoute();
  const picks = useWatch(shownJobCategoriesProvider);
  // Its result is returned to the catalogue page by each of the three tap handlers, so keep it an
  // expression.
  const tell = (taken: boolean) => tellPick(taken, `最多选择${CATEGORY_LIMIT}个`);
  // Reads the source cell, not the derived list, in which null and empty look alike. Only an empty
  // list is held back with a toast.
  const save = () => {
    const picked = pickedJobCategoriesProvider.read();
    if (picked?.length === 0) showToast('请选择职位意向');
    else route.close(picked);
  };
  return (
    <CataloguePickerPage
      picker={jobCategoryPickerProvider}
      searchText={jobCategorySearchQuery}
      groupIndex={jobCategoryGroupIndex}
      mark="soft"
      showsPath
      onPosition={(position) => tell(jobCategoryPickerProvider.holder.togglePosition(position))}
      onDepartment={(department) => tell(jobCategoryPickerProvider.holder.toggleDepartment(department))}
      onHit={({ position }) => tell(jobCategoryPickerProvider.holder.togglePosition(position))}
      onSave={save}
    >
      <PickedChips
        picks={picks}
        labelOf={({ label }) => label}
        limit={CATEGORY_LIMIT}
        onRemove={(pick) => jobCategoryPickerProvider.holder.removePick(pick)}
      />
    </CataloguePickerPage>
  );
}
