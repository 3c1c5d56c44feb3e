import { useRef, useState } from 'preact/hooks';
import { pushPage, useRoute } from '../../pages/index.ts';
import { pause } from '../../platform/host.ts';
import { deepEqual } from '../../records/index.ts';
import { companyNatureLabel, companyScaleLabel } from '../../records/options.ts';
import { askText } from '../../subjects/writing/askText.tsx';
import { Icon } from '../../ui/Icon.tsx';
import type { Bytes } from '../../ui/media/pictures.ts';
import { Page } from '../../ui/Page.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { perform } from '../../ui/perform.ts';
import { TextField } from '../../ui/TextField.tsx';
import { useLeaveGuard } from '../../ui/useLeaveGuard.ts';
import { CompanySizePage, CompanyTypePage } from '../choicePages.tsx';
import { LogoBox } from '../LogoBox.tsx';
import { pickLogo } from '../pickLogo.tsx';
import { AnswerRow, FormNote, FormPart } from './formPart.tsx';
import { JoinCompanyPage } from './JoinCompanyPage.tsx';
import { type CompanyForm, companySaver, newCompanyOf, SHORTEST_INTRODUCTION, type Wanted } from './newCompany.ts';

/** Registers an employer that isn't known yet. Joining it is the next page's. */
export function CreateCompanyPage({ name }: { name: string }) {
  const route = useRoute();
  const [form, setForm] = useState<CompanyForm>({ shortName: '', nature: null, scale: null, introduction: '' });
  const [logo, setLogo] = useState<Bytes | null>(null);
  const [store] = useState(companySaver);
  const created = useRef<{ from: unknown; id: number } | null>(null);
  const company = newCompanyOf(name, form);
  useLeaveGuard(() => !created.current && Boolean(form.shortName || form.introduction || logo));
  const change = (changes: Partial<CompanyForm>) => setForm((now) => ({ ...now, ...changes }));

  const pickNature = async () => {
    const nature = await pushPage<number>(<CompanyTypePage value={form.nature} />);
    if (nature !== null) change({ nature });
  };
  const pickScale = async () => {
    const scale = await pushPage<number>(<CompanySizePage value={form.scale} />);
    if (scale !== null) change({ scale });
  };
  const editIntroduction = async () => {
    const introduction = await askText({
      title: '单位介绍',
      hint: '请输入单位介绍，如单位性质、科室特色、发展前景等',
      text: form.introduction,
      maxLength: 500,
      minLength: SHORTEST_INTRODUCTION,
    });
    if (introduction !== null) change({ introduction });
  };
  const chooseLogo = async () => {
    const picked = await pickLogo();
    if (picked) setLogo(picked);
  };

  const create = async (wanted: Wanted) => {
    const saved = await store(wanted);
    if (saved?.id == null) throw new Error('the new company has no number');
    return saved.id;
  };
  const submit = async () => {
    if (!company) return;
    const from = { ...company, picture: logo };
    // Who comes back from the next page has created it already.
    if (!deepEqual(created.current?.from, from)) {
      const id = await perform(() => create(from), { running: '创建中..' });
      if (id === null) return;
      created.current = { from, id };
      await pause(600);
    }
    if (created.current && route.isOpen()) void pushPage(<JoinCompanyPage companyId={created.current.id} />);
  };

  return (
    <Page bottom={<PrimaryButtonBar caption="创建单位" onClick={company ? submit : null} />}>
      <div class="px-15 pb-30">
        <h1 class="text-20 font-semibold leading-[1.3]">创建单位</h1>
        <p class="mt-10 text-13 text-tertiary">单位信息将被审核，请确保您输入的信息真实有效</p>
        <FormPart title="单位全称">
          <p class="text-15 break-words">{name}</p>
        </FormPart>
        <FormPart title="单位简称（必填）">
          <TextField
            look="box"
            label="单位简称"
            hint="请输入您所在单位简称"
            value={form.shortName}
            maxLength={30}
            onChange={(shortName) => change({ shortName })}
          />
        </FormPart>
        <FormPart title="单位类型">
          <AnswerRow
            label="单位类型"
            value={companyNatureLabel(form.nature)}
            placeholder="请选择单位类型"
            onClick={pickNature}
          />
        </FormPart>
        <FormPart title="单位规模">
          <AnswerRow
            label="单位规模"
            value={companyScaleLabel(form.scale)}
            placeholder="请选择单位规模"
            onClick={pickScale}
          />
        </FormPart>
        <FormPart title="单位Logo（建议上传）">
          <LogoBox logo={logo} class="size-120" onClick={chooseLogo} />
          <FormNote>建议上传单位Logo，将展示在单位主页与职位列表，更易获得求职者青睐</FormNote>
        </FormPart>
        <FormPart title="单位介绍（必填，至少20字）">
          <button
            type="button"
            aria-label="单位介绍"
            class="w-full min-h-80 p-12 flex items-center gap-10 text-left rounded-8 border border-outline active:opacity-60"
            onClick={() => void editIntroduction()}
          >
            <span
              class={`grow min-w-0 text-15 leading-[1.5] line-clamp-4 break-words ${form.introduction ? '' : 'text-tertiary'}`}
            >
              {form.introduction || '请填写单位介绍，如单位性质、科室特色、发展前景等'}
            </span>
            <Icon name="chevronRight" class="text-tertiary" />
          </button>
          <FormNote>介绍将展示在单位主页，清晰完整的介绍更易获得求职者投递</FormNote>
        </FormPart>
      </div>
    </Page>
  );
}
