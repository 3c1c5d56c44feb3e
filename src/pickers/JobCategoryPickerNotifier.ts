/*
 * Keeps the picks of the job category picker in a cell outside the page's holder, so that a form
 * can fill it beforehand. The base class reads them through the derived list and writes them back
 * through `replace`.
 */
import { int, record, text } from '../records/index.ts';
import { derived, pageHolder, type Ref, valueCell } from '../state/index.ts';
import { CataloguePicker } from './CataloguePicker.ts';

export const CATEGORY_LIMIT = 3;

export class JobCategoryPick extends record('JobCategoryPick', { label: text, id: int }) {}

/** The form puts its job's categories here before it opens the picker. */
export const pickedJobCategoriesProvider = valueCell<readonly JobCategoryPick[] | null>([]);
export const jobCategorySearchQuery = valueCell('');
export const jobCategoryGroupIndex = valueCell(0);

/** What a job is filed under. */
class JobCategoryPickerNotifier extends CataloguePicker<JobCategoryPick> {
  constructor(ref: Ref) {
    super(ref, {
      picks: shownJobCategoriesProvider,
      // Writes to the source cell; the derived list, which the base class reads, follows from it.
      replace: (picks) => pickedJobCategoriesProvider.holder.setState(picks),
      searchText: jobCategorySearchQuery,
      limit: CATEGORY_LIMIT,
      pickOf: ({ label, value }) => new JobCategoryPick({ label, id: value }),
    });
  }
}

/**
 * Turns null into an empty list, so readers needn't handle null.
 */
export const shownJobCategoriesProvider = derived((ref) => ref.watch(pickedJobCategoriesProvider) ?? []);
export const jobCategoryPickerProvider = pageHolder((ref) => new JobCategoryPickerNotifier(ref));
