import { pushPage, useWatch } from '../../pages/index.ts';
import { type JobCategoryPick, pickedJobCategoriesProvider } from '../../pickers/JobCategoryPickerNotifier.ts';
import { JobCategoryPickerPage } from '../../pickers/pages.ts';
import { firstCharacters } from '../../records/characters.ts';
import type { CompanyAddress } from '../../records/jobs.ts';
import type { Source } from '../../state/index.ts';
import { FormSelectRow } from '../../ui/FormSelectRow.tsx';
import { JobAddressPickerPage } from '../addresses/JobAddressPickerPage.tsx';
import { JobDescriptionInputPage } from './JobDescriptionInputPage.tsx';
import type { JobFormHolder, JobFormState } from './JobForm.ts';
import { JobTitleInputPage, type PickedJobTitle } from './JobTitleInputPage.tsx';

interface Props {
  form: Source<JobFormState> & { readonly holder: JobFormHolder };
}

export function TitleRow({ form }: Props) {
  const title = useWatch(form, (state) => state.title);
  const enter = async () => {
    const entered = await pushPage<PickedJobTitle>(<JobTitleInputPage title={title} />);
    if (entered) form.holder.change(entered);
  };
  return (
    <FormSelectRow
      title="职位名称"
      value={title}
      filled={Boolean(title)}
      placeholder="请填写职位名称，如“口腔医生”"
      onClick={enter}
    />
  );
}

export function CategoryRow({ form, title }: Props & { title: string }) {
  const categories = useWatch(form, (state) => state.categories);
  const pick = async () => {
    pickedJobCategoriesProvider.holder.setState(categories);
    const picked = await pushPage<readonly JobCategoryPick[]>(<JobCategoryPickerPage />);
    if (picked) form.holder.change({ categories: picked });
  };
  return (
    <FormSelectRow
      title={title}
      value={categories.map(({ label }) => label).join(',')}
      filled={categories.length > 0}
      placeholder={`请选择${title}`}
      onClick={pick}
    />
  );
}

const SHOWN_OF_DESCRIPTION = 20;

export function DescriptionRow({ form }: Props) {
  const { description } = useWatch(form);
  const write = async () => {
    const written = await pushPage<string>(<JobDescriptionInputPage about={form.read()} />);
    if (written) form.holder.change({ description: written });
  };
  return (
    <FormSelectRow
      title="职位描述"
      value={description && firstCharacters(description, SHOWN_OF_DESCRIPTION)}
      filled={Boolean(description)}
      placeholder="介绍工作内容、职位要求等"
      onClick={write}
    />
  );
}

export function AddressRow({ form }: Props) {
  const address = useWatch(form, (state) => state.address);
  const pick = async () => {
    const picked = await pushPage<CompanyAddress>(<JobAddressPickerPage address={address} />);
    if (picked) form.holder.change({ address: picked });
  };
  return (
    <FormSelectRow
      title="工作地址"
      value={address && `${address.city_name ?? ''}${address.area_name ?? ''}${address.detail ?? ''}`}
      filled={address !== null}
      placeholder="请填写精确的工作地址"
      onClick={pick}
    />
  );
}
