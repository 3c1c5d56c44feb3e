/*
 * Holds the company's addresses and loads them when the holder is set up. A reload works behind
 * the list on show, so the busy and error states appear only while there is no data.
 */
import { CompanyAddressApi } from '../../net/EmployerJobApi.ts';
import { apiError, isLoggedIn, toApiError } from '../../net/index.ts';
import { CompanyAddressPage } from '../../records/employerJobs.ts';
import { record } from '../../records/index.ts';
import { pageHolder, PageStatus, pageStatus, StateHolder } from '../../state/index.ts';

export class CompanyAddressState extends record('CompanyAddressState', {
  data: CompanyAddressPage,
  status: pageStatus,
  error: apiError,
}) {}

/** Where the company's people work. */
export class CompanyAddressNotifier extends StateHolder<CompanyAddressState> {
  /** What is on show stays until the new list is there, and when it doesn't come. True when it came. */
  load = async (): Promise<boolean> => {
    // Tells later whether this load still counts; an overtaken one must not write its result.
    const current = this.begin();
    if (!this.state.data) this.setState(this.state.with({ status: PageStatus.busyState, error: null }));
    try {
      // Signed out, no request is made and the list counts as loaded without data.
      const { data } = isLoggedIn() ? await CompanyAddressApi.list() : { data: null };
      // A fresh state, so an earlier error goes too.
      if (current()) this.setState(new CompanyAddressState({ data, status: PageStatus.dataFetchState }));
      return true;
    } catch (failure) {
      if (current() && !this.state.data)
        this.setState(this.state.with({ status: PageStatus.errorState, error: toApiError(failure) }));
      return false;
    }
  };
}

export const companyAddressProvider = pageHolder(
  (ref) => new CompanyAddressNotifier(ref, new CompanyAddressState()),
  (holder) => holder.load(),
);
