import { isLoggedIn, LoadedHolder, loading } from '../../net/index.ts';
import { record } from '../../records/index.ts';
import type { CompanyAlbumImage } from '../../records/jobs.ts';
import { PageStatus, pageHolder } from '../../state/index.ts';
import { myCompanyIndexProvider } from '../../subjects/company/myCompanyIndex.ts';
import { CompanyProfileData } from '../../subjects/company/records.ts';
import { type CompanyChanges, CompanyProfileApi } from './CompanyProfileApi.ts';

class CompanyProfileState extends record('CompanyProfileState', {
  data: CompanyProfileData,
  ...loading,
}) {}

/** What the company's recruiters tell of it, for all pages that show or change it. What can't be saved is thrown. */
class CompanyProfileNotifier extends LoadedHolder<CompanyProfileState> {
  protected async fetch() {
    return { data: isLoggedIn() ? (await CompanyProfileApi.getProfile()).data : null };
  }

  update = async (changes: CompanyChanges): Promise<void> => {
    const { data: company } = await CompanyProfileApi.updateCompany(this.companyId, changes);
    this.take((data) => data.with({ company: company ?? data.company?.with(changes) }));
  };

  addAlbumPhotos = async (keys: readonly string[]): Promise<void> => {
    if (keys.length > 0) this.takeAlbum((await CompanyProfileApi.addAlbumPhoto(this.companyId, keys)).data);
  };
  deleteAlbumPhotos = async (ids: readonly number[]): Promise<void> => {
    if (ids.length > 0) this.takeAlbum((await CompanyProfileApi.deleteAlbumPhotos(ids)).data);
  };

  private get companyId(): number {
    const id = this.state.data?.company?.id;
    if (id == null) throw new Error('the company is not loaded');
    return id;
  }

  private takeAlbum(album_list: readonly CompanyAlbumImage[] | null): void {
    this.take((data) => data.with({ album_list: album_list ?? [] }));
  }

  private take(change: (data: CompanyProfileData) => CompanyProfileData): void {
    // A load that is under way may still bring the old one.
    this.begin();
    const { data } = this.state;
    if (data) this.setState(this.state.with({ data: change(data), status: PageStatus.dataFetchState }));
    void myCompanyIndexProvider.holder.load();
  }
}

export const companyProfileProvider = pageHolder(
  (ref) => new CompanyProfileNotifier(ref, new CompanyProfileState()),
  (holder) => holder.load(),
);
