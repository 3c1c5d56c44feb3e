import { useLayoutEffect, useState } from 'preact/hooks';
import { pushPage, useShownAgain, useWatch } from '../../pages/index.ts';
import { readJsonInt } from '../../records/index.ts';
import { organisationNamePattern } from '../../records/patterns.ts';
import { suggestInputTextProvider, suggestListProvider } from '../../subjects/writing/suggestions.ts';
import { useSuggestions } from '../../subjects/writing/useSuggestions.ts';
import { Page } from '../../ui/Page.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { SuggestionList } from '../../ui/SuggestionList.tsx';
import { TextField } from '../../ui/TextField.tsx';
import { CertificatePicture } from './CertificatePicture.tsx';
import { CreateCompanyPage } from './CreateCompanyPage.tsx';
import { employerOnboardingProvider } from './EmployerOnboardingNotifier.ts';
import { JoinCompanyPage } from './JoinCompanyPage.tsx';

/** The recruiter finds the employer among those that are known, or goes on to create it. */
export function RegisterCompanyNamePage() {
  const known = useWatch(employerOnboardingProvider, ({ company }) => company?.name);
  const [typed, setTyped] = useState<string | null>(null);
  const name = typed ?? known ?? '';
  const isValid = organisationNamePattern.test(name);
  useLayoutEffect(() => suggestInputTextProvider('company').holder.setState(name), [name]);

  return (
    <Page
      bottom={
        <PrimaryButtonBar
          caption="创建单位"
          onClick={isValid ? () => void pushPage(<CreateCompanyPage name={name} />) : null}
        />
      }
    >
      <div class="sticky top-0 z-10 px-15 pb-10 bg-surface">
        <h1 class="text-20 font-semibold leading-[1.3]">单位全称</h1>
        <p class="mt-8 mb-16 text-13 text-tertiary">当前就职的单位</p>
        <TextField
          look="box"
          label="单位全称"
          hint="请输入您所在单位全称"
          value={name}
          maxLength={50}
          error={typed !== null && !isValid ? '输入您的单位全称' : null}
          onChange={setTyped}
        />
      </div>
      {name.trim() ? <KnownCompanies name={name} /> : <Notes />}
    </Page>
  );
}

function KnownCompanies({ name }: { name: string }) {
  const suggested = suggestListProvider('company');
  const companies = useSuggestions(suggested);
  // Whoever couldn't create it, since it exists by now, finds it here.
  useShownAgain(() => void suggested.holder.load());
  const open = (id: unknown) => {
    const companyId = readJsonInt(id) ?? 0;
    if (companyId > 0) void pushPage(<JoinCompanyPage companyId={companyId} />);
  };
  if (!companies?.length) return <Notes />;
  return <SuggestionList items={companies} typed={name} onPick={({ id }) => open(id)} />;
}

const Notes = () => (
  <section class="mx-15 mt-10 pt-20 border-t border-second text-14 leading-[1.6] text-tertiary">
    <h2 class="mb-8 text-15 text-primary">注意事项</h2>
    <p>1. 请输入您所在单位营业执照或经营许可证上的单位名称。</p>
    <p>2. 单位全称将用于后续单位认证使用，请确保准确。</p>
    <CertificatePicture class="w-300 max-w-full mx-auto mt-40 mb-30" />
  </section>
);
