/*
 * Holds the company's profile in one shared holder, loads it and sends changes to the company and
 * its album. Each change goes through `changeProfile` with two functions: one sends it, the other
 * merges the answer into the data held. After a success the company index is loaded again, so that
 * both tell the same.
 */
import { isLoggedIn, LoadedHolder, loading } from '../../net/index.ts';
import { record } from '../../records/index.ts';
import { CompanyAlbumImage } from '../../records/jobs.ts';
import { pageHolder } from '../../state/index.ts';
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
    // Without a login nothing is requested and the data is null, which leaves no company id
    // either.
    return { data: isLoggedIn() ? (await CompanyProfileApi.getProfile()).data : null };
  }

  /**
   * A company in the answer replaces the one held; if there is none, the default parameter merges
   * the changes into it. The id is read inside the sending function, as the profile may have to be
   * loaded first.
   */
  update = (changes: CompanyChanges): Promise<void> =>
    this.changeProfile(
      () => CompanyProfileApi.updateCompany(this.companyId, changes),
      (data, company = data.company?.with(changes)) => data.with({ company }),
    );

  /** Once each, however often that takes: the album may have some already when an answer got lost. */
  addAlbumPhotos = async (keys: readonly string[]): Promise<void> => {
    // The album has full addresses while the keys are only their last part, so a photo is known by
    // how its address ends.
    const missingIn = (data: CompanyProfileData | null) =>
      keys.filter((key) => !data?.album_list?.some(({ img_url }) => img_url?.endsWith(key)));
    // Compares with a fresh album before sending: with keys a and b and a already stored, only b
    // is sent. No keys means no request.
    const missing = keys.length > 0 ? missingIn((await this.fresh()).data) : [];
    if (missing.length === 0) return;
    await this.changeProfile(
      () => CompanyProfileApi.addAlbumPhoto(this.companyId, missing),
      (data, answered) => {
        // Worked out again from the data being merged, so a photo already there isn't doubled.
        // These images get no id, which is why deleting keeps entries whose id is null.
        const added = missingIn(data).map((img_url) => new CompanyAlbumImage({ img_url }));
        return data.with({ album_list: answered ?? [...(data.album_list ?? []), ...added] });
      },
    );
  };

  deleteAlbumPhotos = async (ids: readonly number[]): Promise<void> => {
    if (ids.length === 0) return;
    await this.changeProfile(
      () => CompanyProfileApi.deleteAlbumPhotos(ids),
      (data, album_list = data.album_list?.filter(({ id }) => id === null || !ids.includes(id))) =>
        data.with({ album_list }),
    );
  };

  private changeProfile: typeof this.change = async (send, made) => {
    await this.change(send, made);
    // Reached only if the change succeeded, and not awaited: the caller needn't wait for the
    // index.
    void myCompanyIndexProvider.holder.load();
  };

  private get companyId(): number {
    const id = this.state.data?.company?.id;
    if (id == null) throw new Error('the company is not loaded');
    return id;
  }
}

export const companyProfileProvider = pageHolder(
  (ref) => new CompanyProfileNotifier(ref, new CompanyProfileState()),
  (holder) => holder.load(),
);
