import { useState } from 'preact/hooks';
import { pushSlideUpRoute, useBackGuard, useHolder, useWatch } from '../../pages/index.ts';
import { educationLevelLabel, salaryRangeLabel } from '../../records/options.ts';
import type { ChatHistoryJobOption, EmployerChatHistoryItem } from '../../subjects/chats/historyRecords.ts';
import { PersonCard, PersonLine } from '../../subjects/resume/PersonCard.tsx';
import { ChoiceRow } from '../../ui/ChoiceRow.tsx';
import { CommonTitleBar } from '../../ui/CommonTitleBar.tsx';
import { FilterButton } from '../../ui/FilterButton.tsx';
import { Icon } from '../../ui/Icon.tsx';
import { NestedHeaderScrollView } from '../../ui/NestedHeaderScrollView.tsx';
import { Page } from '../../ui/Page.tsx';
import { PagedDaysView } from '../../ui/PagedDaysView.tsx';
import { CardPinnedBar } from '../../ui/PinnedBars.tsx';
import { showTitledBottomSheet } from '../../ui/sheet.tsx';
import { ContactedPeopleSearch } from './ContactedPeopleSearch.tsx';
import { ChatHistoryDayFilterPage, ChatHistoryJobFilterPage } from './chatHistoryFilters.tsx';
import { employerChatHistoryProvider } from './EmployerChatHistoryController.ts';
import { openResume } from './openResume.tsx';

/** Everybody whom the recruiter has talked to. */
export function ContactedCandidatesPage() {
  const [isSearching, setSearching] = useState(false);
  const history = useHolder(employerChatHistoryProvider);

  const leaveSearch = () => {
    setSearching(false);
    void history.search('');
  };
  useBackGuard(() => {
    if (isSearching) leaveSearch();
    return !isSearching;
  });

  if (isSearching) return <ContactedPeopleSearch onCancel={leaveSearch} />;
  return (
    <Page bar={<CommonTitleBar title="沟通过的人" showDivider={false} withStatusBarPadding />} background="subtle">
      <NestedHeaderScrollView
        header={
          <div class="px-12 pt-4 pb-6 bg-surface">
            <button
              type="button"
              class="w-full h-44 px-12 flex items-center gap-8 rounded-22 bg-subtle text-14 text-tertiary"
              onClick={() => setSearching(true)}
            >
              <Icon name="search" size={16} />
              搜索姓名/就职单位
            </button>
          </div>
        }
        pinned={
          <CardPinnedBar>
            <FilterRow />
          </CardPinnedBar>
        }
      >
        <PagedDaysView provider={employerChatHistoryProvider} card={contactedPerson} />
      </NestedHeaderScrollView>
    </Page>
  );
}

function FilterRow() {
  const history = useHolder(employerChatHistoryProvider);
  const { day, sort, jobId, jobs } = useWatch(employerChatHistoryProvider);

  const chooseJob = async () => {
    const chosen = await pushSlideUpRoute<ChatHistoryJobOption>(<ChatHistoryJobFilterPage jobId={jobId} />);
    if (chosen && (chosen.id ?? 0) !== jobId) void history.setJobFilter(chosen.id ?? 0);
  };
  const chooseDay = async () => {
    const chosen = await pushSlideUpRoute<number>(<ChatHistoryDayFilterPage day={day} />);
    if (chosen !== null && chosen !== day) void history.setDay(chosen);
  };
  const chooseSort = async () => {
    const chosen = await showTitledBottomSheet<number>(
      (close) => (
        <div class="pb-20">
          <ChoiceRow label="按开始聊天倒序" selected={sort !== 2} onClick={() => close(1)} />
          <ChoiceRow label="按开始聊天正序" selected={sort === 2} onClick={() => close(2)} />
        </div>
      ),
      '排序',
    );
    if (chosen !== null && chosen !== sort) void history.setSort(chosen);
  };
  return (
    <div class="h-44 px-16 flex items-center gap-20 text-14">
      <FilterButton
        label={jobs?.find(({ id }) => id === jobId)?.title ?? '职位'}
        isActive={jobId !== 0}
        onClick={chooseJob}
      />
      <FilterButton label={day ? `${day}天内` : '筛选'} isActive={day !== 0} onClick={chooseDay} />
      <button type="button" class="h-full ml-auto shrink-0 flex items-center gap-4" onClick={chooseSort}>
        {sort === 2 ? '正序' : '倒序'}
        <Icon name={sort === 2 ? 'arrowUp' : 'arrowDown'} size={14} class="text-tertiary" />
      </button>
    </div>
  );
}

const contactedPerson = (person: EmployerChatHistoryItem) => (
  <PersonCard
    name={person.real_name}
    avatar={person.avatar}
    facts={[person.service_year, educationLevelLabel(person.education), salaryRangeLabel(person.salary)]}
    onTap={() => openResume(person.resume_id)}
  >
    <PersonLine text={person.job_intention && `在找：${person.job_intention}`} />
    <PersonLine icon="briefcase" text={person.job_latest} />
    <PersonLine text={person.description} lines={2} />
  </PersonCard>
);
