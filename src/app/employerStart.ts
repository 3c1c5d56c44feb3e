import { CompanyNotCreatedError, toApiError } from '../net/index.ts';
import type { AppRoute } from '../pages/AppRoute.ts';
import { FaceVerifyApi } from '../subjects/account/FaceVerifyApi.ts';
import { myCompanyIndexProvider } from '../subjects/company/myCompanyIndex.ts';
import { CertificationStatus } from '../subjects/company/records.ts';

async function isFaceVerificationPending(): Promise<boolean> {
  try {
    return (await FaceVerifyApi.getStatus()).data?.required ?? false;
  } catch {
    return false;
  }
}

/** Stands alone, so that the start of a candidate carries nothing of companies. */
export async function employerStart(): Promise<AppRoute> {
  try {
    const { data } = await myCompanyIndexProvider.holder.fresh();
    if (!data) return '/register/company/one';
    if (!data.jobs) return '/register/company/job';
    if (data.company_auth && data.company_auth.status !== CertificationStatus.refused) return '/company';
    return (await isFaceVerificationPending()) ? '/register/company/face-verify' : '/register/company/auth';
  } catch (failure) {
    return toApiError(failure) instanceof CompanyNotCreatedError ? '/register/company/one' : '/company';
  }
}
