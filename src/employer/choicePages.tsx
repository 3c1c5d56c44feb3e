/*
 * Lets the user pick one option from a fixed list and hands its number back to whoever opened the
 * page. The two exported pages only supply wording and options; `ChoicePage` keeps the choice in
 * its own state and closes the route with it. Nothing is sent from here, so storing the value is
 * up to the opener.
 */
import { useState } from 'preact/hooks';
import { useRoute } from '../pages/index.ts';
import { companyScaleOptions, type Option, organisationTypeOptions } from '../records/options.ts';
import { CheckMark } from '../ui/choices.tsx';
import { Page } from '../ui/Page.tsx';
import { TextAction } from '../ui/TextAction.tsx';

interface Props {
  /** What is stored now. */
  value?: number | null;
}

interface ChoiceProps extends Props {
  title: string;
  subtitle: string;
  options: readonly Option[];
}

/** Closes with the chosen value, or with nothing. */
function ChoicePage({ title, subtitle, options, value = null }: ChoiceProps) {
  const route = useRoute();
  // Starts with the stored value; a missing one becomes `null` through the default above.
  const [chosen, setChosen] = useState(value);
  // The comparison is with `null` and not for truthiness, so an option with the value 0 could be
  // saved too. Tapping the chosen option again leaves it chosen.
  return (
    <Page right={<TextAction label="保存" onClick={chosen === null ? null : () => route.close(chosen)} />}>
      <div class="px-16">
        <h2 class="text-18 font-semibold leading-[1.3]">{title}</h2>
        <p class="mt-12 mb-24 text-13 text-tertiary">{subtitle}</p>
        {options.map((option) => (
          <button
            key={option.value}
            type="button"
            aria-pressed={chosen === option.value}
            class="w-full py-16 flex items-center text-left text-15 border-b-[0.5px] border-outline last:border-b-0"
            onClick={() => setChosen(option.value)}
          >
            <span class="grow">{option.label}</span>
            <CheckMark checked={chosen === option.value} />
          </button>
        ))}
      </div>
    </Page>
  );
}

export const CompanyTypePage = ({ value }: Props) => (
  <ChoicePage title="编辑单位类型" subtitle="您当前单位机构类型" options={organisationTypeOptions} value={value} />
);

export const CompanySizePage = ({ value }: Props) => (
  <ChoicePage title="编辑单位人员规模" subtitle="当前您单位的在职员工数" options={companyScaleOptions} value={value} />
);
