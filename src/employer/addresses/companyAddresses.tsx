import type { ComponentChildren } from 'preact';
import { isLoggedIn, toApiError } from '../../net/index.ts';
import { useWatch } from '../../pages/index.ts';
import type { CompanyAddress } from '../../records/jobs.ts';
import { asyncValue, PageStatus } from '../../state/index.ts';
import { CompanyAddressApi } from '../../subjects/company/CompanyAddressApi.ts';
import { PageStateView } from '../../ui/PageStateView.tsx';

/** Where the company's people work. Invalidate it when an address was changed. */
export const companyAddressProvider = asyncValue(
  async (): Promise<readonly CompanyAddress[]> =>
    isLoggedIn() ? ((await CompanyAddressApi.list()).data?.list ?? []) : [],
  { kept: false },
);

/** The addresses as the page draws them, once they are there; a list that is loaded anew stays in sight. */
export function CompanyAddresses({
  children,
}: {
  children: (addresses: readonly CompanyAddress[]) => ComponentChildren;
}) {
  const { loading, data, error } = useWatch(companyAddressProvider);
  if (data) return <>{children(data)}</>;
  return (
    <PageStateView
      status={loading ? PageStatus.busyState : PageStatus.errorState}
      error={error ? toApiError(error) : null}
      onRetry={() => companyAddressProvider.invalidate()}
    >
      {null}
    </PageStateView>
  );
}
