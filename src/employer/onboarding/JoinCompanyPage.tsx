import { useState } from 'preact/hooks';
import { goToNamedRoute, useRoute, useWatch } from '../../pages/index.ts';
import { pause } from '../../platform/host.ts';
import { companyNatureLabel, companyScaleLabel } from '../../records/options.ts';
import { asyncValue } from '../../state/index.ts';
import type { Company } from '../../subjects/company/records.ts';
import { AsyncView } from '../../ui/AsyncView.tsx';
import { Avatar } from '../../ui/NetworkImage.tsx';
import { Page } from '../../ui/Page.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { CompanyInfoApi } from './CompanyInfoApi.ts';
import { employerOnboardingProvider } from './EmployerOnboardingNotifier.ts';

/** Shows which employer it is before the recruiter's card names it. */
export function JoinCompanyPage({ companyId }: { companyId: number }) {
  const route = useRoute();
  const [provider] = useState(() =>
    asyncValue(async () => (await CompanyInfoApi.getCompany(companyId)).data?.company ?? null, { kept: false }),
  );
  const company = useWatch(provider, ({ data }) => data);

  const confirmJoin = async (joined: Company) => {
    employerOnboardingProvider.holder.setCompany(joined);
    await pause(300);
    if (route.isOpen()) goToNamedRoute('company/one', joined);
  };

  return (
    <Page bottom={<PrimaryButtonBar caption="确认加入" onClick={company && (() => confirmJoin(company))} />}>
      <AsyncView provider={provider}>{(found) => <Introduction company={found} />}</AsyncView>
    </Page>
  );
}

const Introduction = ({ company }: { company: Company }) => (
  <div class="px-15 pb-20">
    <h1 class="text-20 font-semibold leading-[1.3]">加入单位</h1>
    <p class="mt-40 text-13 text-tertiary">您将加入</p>
    <p class="mt-10 text-16 font-medium break-words">{company.name}</p>
    <hr class="my-25 border-0 border-t-[0.5px] border-outline" />
    <p class="text-13 text-tertiary">并以如下信息向求职者展示</p>
    <div class="mt-20 flex items-center gap-10">
      <Avatar src={company.logo} name={company.short_name || company.name} size={60} shape="square" />
      <div class="min-w-0">
        <p class="text-16 font-semibold leading-[1.4] line-clamp-2 break-words">{company.short_name || company.name}</p>
        <p class="mt-8 text-13 text-tertiary">
          {companyNatureLabel(company.company_category)} {companyScaleLabel(company.company_size)}
        </p>
      </div>
    </div>
  </div>
);
