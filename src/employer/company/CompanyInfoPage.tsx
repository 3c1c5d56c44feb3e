/*
 * Lists what the company has told about itself and opens an editor for each part that may be
 * changed. All sections draw from the watched company profile provider, and changes go back
 * through its holder, either from the helpers here or from the pages that are pushed. Short name
 * and introduction are edited as text, the size is chosen on a page that returns a number, and
 * logo, working time, benefits and album have pages that save by themselves. Full name and company
 * type are shown with a lock and have no editor.
 */
import { pushPage, useHolder, useSetUp, useWatch } from '../../pages/index.ts';
import { companyNatureLabel, companyScaleLabel } from '../../records/options.ts';
import { CompanyEditorClosedEvent } from '../../state/events.ts';
import { EventBus } from '../../state/index.ts';
import type { Company } from '../../subjects/company/records.ts';
import { editLine, editText } from '../../subjects/writing/askText.tsx';
import { CollapsibleSection } from '../../ui/CollapsibleSection.tsx';
import { Icon } from '../../ui/Icon.tsx';
import { Avatar } from '../../ui/NetworkImage.tsx';
import { Page } from '../../ui/Page.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { perform } from '../../ui/perform.ts';
import { RefreshScrollView } from '../../ui/RefreshScrollView.tsx';
import { showCenterToast } from '../../ui/toast.tsx';
import { CompanySizePage } from '../choicePages.tsx';
import { CompanyAlbumPage } from './CompanyAlbumPage.tsx';
import { CompanyBenefitsPage } from './CompanyBenefitsPage.tsx';
import { CompanyLogoPage } from './CompanyLogoPage.tsx';
import type { CompanyChanges } from './CompanyProfileApi.ts';
import { CompanyWorkTimePage } from './CompanyWorkTimePage.tsx';
import { companyProfileProvider } from './companyProfile.ts';
import { BASIC_FACTS, countBasicInfo, countBenefitItems } from './completeness.ts';
import { Entered, IncompleteDot, ProfileRow } from './profileRows.tsx';

/** What candidates read of the company; behind each row is the way to change it. */
export function CompanyInfoPage() {
  const { load } = useHolder(companyProfileProvider);
  const { data, status, error } = useWatch(companyProfileProvider);
  // Not tied to any change: the event comes from the function that the set-up returns, as on the
  // benefits page.
  useSetUp(() => () => EventBus.fire(new CompanyEditorClosedEvent()));
  // The sections receive the company from `PageStateView`, but the album row reads `data`, because
  // the photos are stored beside the company and not in it.
  return (
    <Page title={data ? undefined : '单位信息'}>
      <PageStateView status={status} error={error} onRetry={load} of={data?.company}>
        {(company) => (
          <RefreshScrollView onRefresh={load}>
            <header class="px-20 pb-20">
              <h1 class="text-18 font-semibold">单位信息</h1>
              <p class="mt-5 text-13 leading-[1.5] text-tertiary">
                为提升您的职位投递量，请完善您的单位信息。填写信息时请勿违反法律法规或侵犯第三方合法权益。
              </p>
            </header>
            <BasicInfo company={company} />
            <Introduction company={company} />
            <Benefits company={company} />
            <CollapsibleSection title="单位相册">
              <ProfileRow title="单位相册" onClick={() => pushPage(<CompanyAlbumPage />)}>
                <Entered
                  value={data?.album_list?.length ? `已添加${data.album_list.length}张` : null}
                  missing="去上传"
                />
              </ProfileRow>
            </CollapsibleSection>
            <div class="h-100" />
          </RefreshScrollView>
        )}
      </PageStateView>
    </Page>
  );
}

/**
 * Takes the holder from the provider itself, since the edit functions below are no components and
 * cannot use hooks.
 */
const update = (changes: CompanyChanges) => companyProfileProvider.holder.update(changes);

/**
 * The pattern has no anchors, so it asks for one unbroken run somewhere in the text: two Chinese
 * characters, or four Latin letters or digits. "AB12" has such a run, "AB-12" has not.
 */
const editShortName = ({ short_name }: Company) =>
  editLine({
    title: '单位简称',
    description: '单位简称是单位名称的缩写，尽量表示完整具体',
    hint: '单位简称最少2个汉字或者4个字母',
    pattern: /([\u4e00-\u9fa5]{2,})|([A-Za-z0-9]{4,})/,
    text: short_name,
    // Only the changed field is passed on, here and in the other helpers, so that stale values of
    // the rest are not written back.
    save: (name) => update({ short_name: name }),
  });

/**
 * The introduction may be emptied, unlike the short name with its pattern; the row then invites
 * the user to add one again.
 */
const editIntroduction = ({ company_desc }: Company) =>
  editText({
    title: '单位介绍',
    text: company_desc,
    maxLength: 5000,
    mayBeEmptied: true,
    save: (text) => update({ company_desc: text }),
    done: '保存成功',
  });

/**
 * The page returns a number or, if it was left without saving, `null`.
 */
async function editSize({ company_size }: Company) {
  const size = await pushPage<number>(<CompanySizePage value={company_size} />);
  // Both checks spare a request: nothing chosen, or the stored size saved again. With 3 stored,
  // choosing 3 sends nothing and choosing 4 sends `company_size: 4`.
  if (size !== null && size !== company_size)
    await perform(() => update({ company_size: size }), { running: '保存中..' });
}

function BasicInfo({ company }: { company: Company }) {
  // Drives both the count in the title and the mark for missing facts, which goes away once
  // `filled` reaches `BASIC_FACTS`.
  const filled = countBasicInfo(company);
  // Decides only whether tapping a locked row explains the lock. Any other flag, a missing one
  // included, leaves those rows without a handler; they cannot be edited in either case.
  const isConfirmed = company.check_flag === 1;
  return (
    <CollapsibleSection
      title={`基本信息（ ${filled}/${BASIC_FACTS}）`}
      expanded={false}
      trailing={
        filled < BASIC_FACTS && (
          <span class="flex items-center text-14">
            <IncompleteDot />
            未完善
          </span>
        )
      }
    >
      <ProfileRow title="单位Logo" onClick={() => pushPage(<CompanyLogoPage />)}>
        {!company.logo && <IncompleteDot />}
        <Avatar src={company.logo} name={company.short_name} size={60} shape="square" />
      </ProfileRow>
      <ProfileRow title="单位简称" onClick={() => editShortName(company)}>
        <Entered value={company.short_name} missing="去填写" />
      </ProfileRow>
      <ProfileRow
        title="全称"
        icon="lock"
        onClick={isConfirmed ? () => showCenterToast('此项内容不可修改') : undefined}
      >
        <Entered value={company.name} missing="未填写" />
      </ProfileRow>
      <ProfileRow title="单位规模" onClick={() => editSize(company)}>
        <Entered value={companyScaleLabel(company.company_size)} missing="去选择" />
      </ProfileRow>
      <ProfileRow
        title="单位类型"
        icon="lock"
        onClick={isConfirmed ? () => showCenterToast('单位类型已确认，暂不可修改') : undefined}
      >
        <Entered value={companyNatureLabel(company.company_category)} missing="未填写" />
      </ProfileRow>
    </CollapsibleSection>
  );
}

/**
 * The row tells only whether there is a text, not the text itself; an empty string counts as
 * missing, just like `null`.
 */
const Introduction = ({ company }: { company: Company }) => (
  <div class="mx-20 border-b border-second">
    <button
      type="button"
      class="w-full min-h-58 flex items-center text-left active:opacity-60"
      onClick={() => void editIntroduction(company)}
    >
      <h2 class="grow text-16 font-semibold">单位介绍</h2>
      <Entered value={company.company_desc ? '已添加' : null} missing="去添加" />
      <Icon name="chevronRight" class="ml-5 text-tertiary" />
    </button>
  </div>
);

/**
 * The section holds two items, working time and benefits, hence the fixed 2 in the title. The
 * begin alone decides whether hours are shown: 08:00 and 17:00 read "08:00 - 17:00", and without a
 * begin the row asks to set them.
 */
function Benefits({ company }: { company: Company }) {
  // `benefit` may be missing, so the editor gets an empty list in its place; a missing list and an
  // empty one look the same in the row.
  const { work_time_begin, work_time_end, benefit } = company;
  return (
    <CollapsibleSection title={`单位福利（${countBenefitItems(company)}/2）`}>
      <ProfileRow title="标准工作时间" onClick={() => pushPage(<CompanyWorkTimePage company={company} />)}>
        <Entered value={work_time_begin ? `${work_time_begin} - ${work_time_end}` : null} missing="去设置" />
      </ProfileRow>
      <ProfileRow title="福利待遇" onClick={() => pushPage(<CompanyBenefitsPage benefits={benefit ?? []} />)}>
        <Entered value={benefit?.length ? `已添加${benefit.length}项` : null} missing="去添加" />
      </ProfileRow>
    </CollapsibleSection>
  );
}
