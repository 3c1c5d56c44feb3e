import { AskerGoneError, entrySaver } from '../../net/index.ts';
import { characterCount } from '../../records/characters.ts';
import { readJsonInt } from '../../records/index.ts';
import { CompanyApi, type NewCompany } from '../../subjects/company/CompanyApi.ts';
import { SuggestApi } from '../../subjects/writing/SuggestApi.ts';
import type { Bytes } from '../../ui/media/pictures.ts';
import { ImageUploader } from '../../ui/media/uploads.ts';
import { showCenterToast } from '../../ui/toast.tsx';

export const SHORTEST_INTRODUCTION = 20;

export interface CompanyForm {
  shortName: string;
  nature: number | null;
  scale: number | null;
  introduction: string;
}

/** The company as it is sent; null while an answer is missing. */
export function newCompanyOf(name: string, { shortName, nature, scale, introduction }: CompanyForm): NewCompany | null {
  const [short_name, company_desc] = [shortName.trim(), introduction.trim()];
  if (!short_name || nature === null || scale === null) return null;
  if (characterCount(company_desc) < SHORTEST_INTRODUCTION) return null;
  return { name, short_name, company_category: nature, company_size: scale, company_desc };
}

async function storeLogo(picture: Bytes) {
  try {
    return { logo: (await ImageUploader.uploadImageBytes(picture, 'logo')).url };
  } catch (failure) {
    if (failure instanceof AskerGoneError) throw failure;
    showCenterToast('Logo上传失败，可稍后在「单位信息」中补充');
    return {};
  }
}

export interface Wanted extends NewCompany {
  picture: Bytes | null;
}

/** The service takes each name once, so one whose answer got lost is looked for among those that can be joined. */
export const companySaver = () =>
  entrySaver({
    save: async ({ picture, ...company }: Wanted) =>
      (await CompanyApi.createCompany({ ...company, ...(picture && (await storeLogo(picture))) })).data,
    alike: async ({ name }) => {
      const { data } = await SuggestApi.suggestCompanies({ text: name });
      return (data ?? []).filter(({ title }) => title === name).map(({ id }) => ({ id: readJsonInt(id) }));
    },
  });
