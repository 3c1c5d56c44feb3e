/*
 * Shows the candidates for one job as a paged list below a bar for order and filters. The bar and
 * the list look up the same holder by job id, so a choice made in the bar restarts the list
 * without any callback between them. The company's certification state is watched as well, and
 * puts a banner at the head of the list when there is something to tell.
 */
import { useState } from 'preact/hooks';
import { pushSlideUpRoute, useEvent, useHolder, useWatch } from '../../pages/index.ts';
import { AppStorage } from '../../platform/AppStorage.ts';
import type { EmployerJobBrief } from '../../records/employerJobs.ts';
import { CompanyRecommendSettingChanged } from '../../state/events.ts';
import { PageStatus } from '../../state/index.ts';
import { certificationNotice, myCompanyIndexProvider } from '../../subjects/company/myCompanyIndex.ts';
import { Icon } from '../../ui/Icon.tsx';
import { NothingYet } from '../../ui/NothingYet.tsx';
import { PagedListView } from '../../ui/PagedListView.tsx';
import { TalentFilterPage } from '../pages.ts';
import { CertificationBanner } from './CertificationBanner.tsx';
import { employerTalentListProvider } from './EmployerTalentListNotifier.ts';
import { TalentFilterQuery } from './records.ts';
import { TALENT_CARD_HEIGHT, TalentPersonCard } from './TalentPersonCard.tsx';

/** Who fits one of the company's online jobs. */
export function EmployerHomeTalentTab({ job }: { job: EmployerJobBrief }) {
  // The bar below must be given the same fallback of 0, or a job without an id would have its bar
  // and its list on different holders.
  const provider = employerTalentListProvider(job.id ?? 0);
  const { applyQuery } = useHolder(provider);
  const query = useWatch(provider, (state) => state.query);
  // Starts from an empty query and carries over only the order, so clearing the filters does not
  // throw somebody from the newest back to the recommended ones.
  const showAll = () => void applyQuery(new TalentFilterQuery({ new: query.new }));
  // Pulling the list down loads the company again only while a banner shows, so that a notice
  // which no longer holds can go away.
  const company = useHolder(myCompanyIndexProvider);
  // Until the company is known there is nothing to warn of.
  const notice = useWatch(myCompanyIndexProvider, ({ data, status: loaded }) =>
    data || loaded === PageStatus.dataFetchState ? certificationNotice(data) : null,
  );
  return (
    <div class="h-full flex flex-col bg-subtle">
      <SortBar jobId={job.id ?? 0} />
      <div class="flex-1 min-h-0">
        <PagedListView
          provider={provider}
          entryHeight={TALENT_CARD_HEIGHT}
          onPull={() => notice && company.load()}
          header={notice && <CertificationBanner notice={notice} />}
          empty={
            query.chosenCount > 0 ? (
              <NothingYet
                title="没有符合条件的人才"
                note="放宽筛选条件试试"
                action={{ label: '清除筛选', run: showAll }}
              />
            ) : undefined
          }
        >
          {(talent, index) => <TalentPersonCard key={talent.id ?? index} talent={talent} job={job} />}
        </PagedListView>
      </div>
    </div>
  );
}

/** The best or the newest first, and what narrows the list. */
function SortBar({ jobId }: { jobId: number }) {
  // The query is read from the holder and not kept here, so the bar also follows a change made by
  // the list's own button for clearing.
  const provider = employerTalentListProvider(jobId);
  const { sortBy, applyQuery } = useHolder(provider);
  const query = useWatch(provider, (state) => state.query);
  // The stored setting is read once, on the first render; later changes arrive through the event
  // below. It changes only the first label, not the order asked for.
  const [recommends, setRecommends] = useState(() => AppStorage.getBool('companyRecommendSetting', true));
  useEvent(CompanyRecommendSettingChanged, ({ on }) => setRecommends(on));

  // The filter page gives back a whole query, or nothing when it is left without a choice; then
  // the list stays as it was.
  const chooseFilters = async () => {
    const changed = await pushSlideUpRoute<TalentFilterQuery>(<TalentFilterPage query={query} />);
    if (changed) void applyQuery(changed);
  };
  // Counts single values, not groups: two salaries and one education show as 3. The index of each
  // order button is also the value of `new` it stands for, so the labels must keep their places.
  const count = query.chosenCount;
  return (
    <div class="shrink-0 h-44 px-16 flex items-center gap-20 bg-surface border-b-[0.5px] border-second text-14">
      {([recommends ? '推荐' : '精选', '最新'] as const).map((label, order) => (
        <button
          key={order}
          type="button"
          aria-pressed={query.new === order}
          class={`h-full px-10 -mx-10 ${query.new === order ? 'font-semibold text-primary' : 'text-secondary'}`}
          onClick={() => sortBy(order as 0 | 1)}
        >
          {label}
        </button>
      ))}
      <button
        type="button"
        class={`ml-auto h-full flex items-center gap-4 ${count > 0 ? 'text-link' : 'text-secondary'}`}
        onClick={chooseFilters}
      >
        {count > 0 ? `筛选(${count})` : '更多筛选'}
        <Icon name="chevronDown" size={14} />
      </button>
    </div>
  );
}
