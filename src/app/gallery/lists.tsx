import { useState } from 'preact/hooks';
import { MessageCardFrame } from '../../im/cards/MessageCardFrame.tsx';
import { listHolder, listPage, NotLoggedInError, PagedList, paging, ResponseError } from '../../net/index.ts';
import { pushPage } from '../../pages/index.ts';
import { pause } from '../../platform/host.ts';
import { int, list, record, text } from '../../records/index.ts';
import { JobListItem } from '../../records/jobs.ts';
import { PageStatus, StateHolder } from '../../state/index.ts';
import { JOB_CARD_HEIGHT, JobCard } from '../../subjects/jobs/JobCard.tsx';
import { GradientBackground } from '../../ui/GradientBackground.tsx';
import { KeepAliveTabs } from '../../ui/KeepAliveTabs.tsx';
import { LabeledValueRow } from '../../ui/LabeledValueRow.tsx';
import { NestedHeaderScrollView } from '../../ui/NestedHeaderScrollView.tsx';
import { Page } from '../../ui/Page.tsx';
import { PagedListView } from '../../ui/PagedListView.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { PictureHeaderPage } from '../../ui/PictureHeaderPage.tsx';
import { WeeklyReportPinnedBar } from '../../ui/PinnedBars.tsx';
import { parseHexColor } from '../../ui/parseHexColor.ts';
import { RefreshListView } from '../../ui/RefreshListView.tsx';
import { PlaceholderKind, StatusPlaceholderView } from '../../ui/StatusPlaceholderView.tsx';
import { SettingsDivider, SettingsGroupCard, SettingsRow, settingsCaptionStyle } from '../../ui/settingsKit.tsx';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import { ToggleSwitch } from '../../ui/ToggleSwitch.tsx';
import { Sample } from './Sample.tsx';

class SampleJob extends record('SampleJob', { id: int.or(0), title: text.or(''), place: text.or('') }) {}
class SampleState extends record('SampleState', { jobs: list(SampleJob).or([]), ...paging }) {}

const titles = [
  '急诊科护士',
  '儿科主治医师',
  '手术室护士（三班倒，提供住宿与班车，应届毕业生也欢迎投递）',
  '药师',
  '康复治疗师',
];
const places = ['杭州 · 西湖区 · 三年以上', '成都 · 武侯区', '南京 · 鼓楼区 · 经验不限 · 本科'];

/** Answers slowly, fails once on the third page, and ends on the fifth. */
class SampleNotifier extends StateHolder<SampleState> {
  private failed = false;
  readonly pages = new PagedList<SampleState, 'jobs'>(this, 'jobs', async (page) => {
    await pause(700);
    if (page === 3 && !this.failed) {
      this.failed = true;
      throw new ResponseError(500, '服务器开小差了');
    }
    const count = page === 5 ? 7 : 20;
    const jobs = Array.from({ length: count }, (_, i) => {
      const id = (page - 1) * 20 + i + 1;
      return new SampleJob({ id, title: `${id}. ${titles[id % titles.length]}`, place: places[id % places.length] });
    });
    return listPage({ list: jobs }, page);
  });
}
const sampleProvider = listHolder((ref) => new SampleNotifier(ref, new SampleState()));

const SampleCard = ({ job }: { job: SampleJob }) => (
  <article data-sample-job class="mx-12 mt-10 p-15 rounded-12 bg-surface">
    <div class="flex items-baseline gap-10">
      <h3 class="flex-1 text-16 font-semibold">{job.title}</h3>
      <span class="text-accent font-semibold">8-12K</span>
    </div>
    <p class="mt-6 text-13 text-secondary">{job.place}</p>
    <div class="mt-10 flex gap-6 text-12 text-secondary">
      {['五险一金', '带薪年假', '包住'].map((tag) => (
        <span key={tag} class="px-8 py-3 rounded-4 bg-subtle">
          {tag}
        </span>
      ))}
    </div>
  </article>
);

const SampleList = () => (
  <PagedListView provider={sampleProvider}>{(job) => <SampleCard key={job.id} job={job} />}</PagedListView>
);

const ListPage = () => (
  <Page title="收藏的职位" background="subtle">
    <SampleList />
  </Page>
);

/** As the service sends them: long names, promoted ones, and some that say little. */
const manyJobs = (): JobListItem[] =>
  Array.from({ length: 10_000 }, (_, i) =>
    JobListItem.fromJson({
      id: i + 1,
      title: titles[i % 5],
      salary: ['8-10K/月', '面议', '15-20K/月'][i % 3],
      city_name: '杭州',
      area_name: '余杭区',
      experience: '3-5年',
      education: '本科',
      active_time: '今日活跃',
      benefit: ['五险一金', '带薪年假', '包住', '子女入学协助', '科研启动金', '夜班补贴'].slice(0, i % 7),
      short_name: '岚山市第一人民医院',
      company_category: '公立医院',
      company_size: '1000人以上',
      hospital_level: i % 4 ? '三甲' : '',
      company_logo: `https://cdn.lanxiutong.example/drawn/${'岚山第一人民医院'[i % 8]}.svg`,
      quick: i % 6 ? 0 : 1,
      is_search_ad: i % 10 ? 0 : 1,
    }),
  );

function LongListPage() {
  const [jobs] = useState(manyJobs);
  return (
    <Page title="一万个职位" background="subtle">
      <RefreshListView items={jobs} onRefresh={() => pause(500)} entryHeight={JOB_CARD_HEIGHT}>
        {(job) => <JobCard key={job.id} job={job} tracked />}
      </RefreshListView>
    </Page>
  );
}

const TabRow = ({ index, onTap }: { index: number; onTap(index: number): void }) => (
  <div class="h-44 flex bg-surface">
    {['职位', '单位介绍', '更多'].map((name, i) => (
      <button
        key={name}
        type="button"
        class={`flex-1 ${i === index ? 'text-link font-semibold' : ''}`}
        onClick={() => onTap(i)}
      >
        {name}
      </button>
    ))}
  </div>
);

const Field = () => <textarea class="m-15 p-10 w-200 h-120 border border-outline" placeholder="写点什么" />;

function TabsPage() {
  const [index, setIndex] = useState(0);
  return (
    <Page title="左右滑动" background="subtle">
      <div class="h-full flex flex-col">
        <TabRow index={index} onTap={setIndex} />
        <div class="flex-1 min-h-0">
          <KeepAliveTabs index={index} onIndexChange={setIndex} count={3}>
            {(i) => (i === 0 ? <SampleList /> : <Field />)}
          </KeepAliveTabs>
        </div>
      </div>
    </Page>
  );
}

function NestedPage() {
  const [index, setIndex] = useState(0);
  return (
    <GradientBackground variant={1}>
      <Page title="岚山医院" background="none">
        <NestedHeaderScrollView
          header={<div class="m-12 p-15 h-160 rounded-12 bg-surface">三级甲等 · 1200 张床位</div>}
          pinned={<TabRow index={index} onTap={setIndex} />}
        >
          <KeepAliveTabs index={index} onIndexChange={setIndex} count={3}>
            {(i) => (i === 0 ? <SampleList /> : <Field />)}
          </KeepAliveTabs>
        </NestedHeaderScrollView>
      </Page>
    </GradientBackground>
  );
}

const HotPage = () => (
  <PictureHeaderPage
    color={parseHexColor('FF5418') ?? ''}
    picture={<p class="pt-70 pl-24 text-28 font-bold text-white">热门公招</p>}
  >
    <div class="h-15" />
    {manyJobs()
      .slice(0, 20)
      .map((job) => (
        <JobCard key={job.id} job={job} />
      ))}
  </PictureHeaderPage>
);

const ReportPage = () => (
  <Page title="招聘周报">
    <NestedHeaderScrollView
      header={<div class="h-160 bg-brand" />}
      pinned={<WeeklyReportPinnedBar>12 月 22 日 至 12 月 28 日</WeeklyReportPinnedBar>}
    >
      <SampleList />
    </NestedHeaderScrollView>
  </Page>
);

const faces: [string, PageStatus, (NotLoggedInError | ResponseError)?][] = [
  ['Loading', PageStatus.busyState],
  ['Empty', PageStatus.emptyDataState],
  ['Failed', PageStatus.errorState, new ResponseError(500, '服务器开小差了，我们正在抢修，请过几分钟再来看看')],
  ['Unknown failure', PageStatus.errorState],
  ['Signed out', PageStatus.errorState, new NotLoggedInError()],
];

export function ListSection() {
  const [on, setOn] = useState(true);
  return (
    <>
      <Sample name="Lists">
        <ThemedButton label="List" onClick={() => pushPage(<ListPage />)} />
        <ThemedButton label="Long list" onClick={() => pushPage(<LongListPage />)} />
        <ThemedButton label="Tabs" onClick={() => pushPage(<TabsPage />)} />
        <ThemedButton label="Picture" onClick={() => pushPage(<HotPage />)} />
        <ThemedButton label="Report" onClick={() => pushPage(<ReportPage />)} />
        <ThemedButton label="Nested" onClick={() => pushPage(<NestedPage />)} />
      </Sample>
      <Sample name="Page states">
        {faces.map(([name, status, error]) => (
          <ThemedButton
            key={name}
            kind="outlined"
            label={name}
            onClick={() =>
              pushPage(
                <Page title="一个很长很长很长很长很长很长很长的标题">
                  <PageStateView status={status} error={error} onRetry={() => {}} />
                </Page>,
              )
            }
          />
        ))}
      </Sample>
      <Sample name="Settings">
        <div class="w-full p-12 bg-subtle rounded-8">
          <SettingsGroupCard>
            <SettingsRow
              title="手机号"
              subtitle="修改成功后，可通过新手机号登录"
              value="138****2046"
              onTap={() => {}}
            />
            <SettingsDivider />
            <SettingsRow title="邮箱" value="a.very.long.address.of.a.nurse@hospital.example" onTap={() => {}} />
            <SettingsDivider />
            <SettingsRow title="个性化推荐" end={<ToggleSwitch label="个性化推荐" value={on} onChange={setOn} />} />
          </SettingsGroupCard>
          <p class={`mt-8 ${settingsCaptionStyle}`}>关闭后，推荐的职位可能不那么合适</p>
        </div>
      </Sample>
      <Sample name="Rows and cards">
        <div class="w-full">
          <LabeledValueRow label="学校" placeholder="请填写" />
          <LabeledValueRow label="专业" value="临床医学（五年制，儿科方向，中外合作办学）" placeholder="请填写" />
        </div>
        <div class="p-12 bg-subtle">
          <MessageCardFrame width={240}>对方想要你的附件简历，是否同意？</MessageCardFrame>
        </div>
      </Sample>
      <Sample name="Placeholders">
        {Object.values(PlaceholderKind).map((kind) => (
          <StatusPlaceholderView key={kind} kind={kind} onButton={() => {}} />
        ))}
      </Sample>
    </>
  );
}
