import type { ComponentChildren } from 'preact';
import { pushLocation, pushPage } from '../../pages/index.ts';
import { LATEST_MONTH } from '../../pickers/monthPickers.ts';
import type { ResumeBasics } from '../../records/resume.ts';
import {
  genderOptions,
  healthStatusOptions,
  jobSeekerIdentityLabel,
  maritalStatusOptions,
  politicalStatusOptions,
} from '../../records/resumeOptions.ts';
import { FormSelectRow } from '../../ui/FormSelectRow.tsx';
import { Icon } from '../../ui/Icon.tsx';
import { Avatar } from '../../ui/NetworkImage.tsx';
import { AvatarEditPage } from '../pages.ts';
import { editRealName } from '../textSections.ts';
import { basicInfoEditorProvider, STUDENT } from './background.ts';
import { MonthRow, NumberRow, OptionRow, RegionRow, TextRow } from './rows.tsx';
import { RecordEditorPage } from './SectionEditorPage.tsx';

interface RowsProps {
  basics: ResumeBasics;
  change: (changes: Partial<ResumeBasics>) => void;
}

export const ResumeBasicInfoPage = () => (
  <RecordEditorPage title="基础信息" provider={basicInfoEditorProvider}>
    {(basics, change) => (
      <>
        <ResumeAvatarRow avatar={basics.avatar} name={basics.real_name} />
        <MainRows basics={basics} change={change} />
        <OptionalRows basics={basics} change={change} />
      </>
    )}
  </RecordEditorPage>
);

const Note = ({ children }: { children: ComponentChildren }) => (
  <span class="flex items-center gap-5 text-13 leading-[1.4] text-tertiary">
    <Icon name="warning" size={16} class="shrink-0 text-accent" />
    {children}
  </span>
);

const ResumeAvatarRow = ({ avatar, name }: { avatar: string | null; name: string | null }) => (
  <div class="py-15 flex items-center gap-15 border-b-[0.5px] border-second">
    <span class="grow min-w-0">
      <span class="mb-8 block text-14 text-secondary">头像</span>
      <Note>真实头像更容易获得单位青睐</Note>
    </span>
    <button
      type="button"
      aria-label="更换头像"
      class="shrink-0 active:opacity-60"
      onClick={() => void pushPage(<AvatarEditPage avatarUrl={avatar} />)}
    >
      <Avatar src={avatar} name={name} size={60} />
    </button>
  </div>
);

const MainRows = ({ basics, change }: RowsProps) => (
  <>
    <FormSelectRow title="姓名" value={basics.real_name} filled placeholder="请填写" onClick={editRealName} />
    <FormSelectRow
      title="求职身份"
      value={jobSeekerIdentityLabel(basics.identity_type)}
      filled
      onClick={() => pushLocation('/my/resume/identity_type')}
    />
    {basics.identity_type === STUDENT ? (
      <MonthRow
        title="毕业时间"
        value={basics.graduation_time}
        latest={LATEST_MONTH}
        onChange={(graduation_time) => change({ graduation_time })}
      />
    ) : (
      <MonthRow title="首次工作时间" value={basics.work_time} onChange={(work_time) => change({ work_time })} />
    )}
    <OptionRow title="性别" options={genderOptions} value={basics.sex} onChange={(sex) => change({ sex })} />
    <MonthRow title="出生年月" value={basics.birth} onChange={(birth) => change({ birth })} />
    <RegionRow
      title="现居地"
      value={basics.area}
      filled={Boolean(basics.area)}
      placeholder="请完善现居地"
      onChange={(area) => change({ area })}
    />
    <RegionRow
      title="户籍所在地"
      value={basics.registration}
      filled={Boolean(basics.registration)}
      placeholder="请完善户籍地"
      onChange={(registration) => change({ registration })}
    />
  </>
);

/** What is still open stands together below the rest. */
function OptionalRows({ basics, change }: RowsProps) {
  const { native, politics, ethnic, marital, height, health } = basics;
  const rows: [unknown, ComponentChildren][] = [
    [native, <RegionRow key="native" title="籍贯" value={native} onChange={(text) => change({ native: text })} />],
    [
      politics,
      <OptionRow
        key="politics"
        title="政治面貌"
        options={politicalStatusOptions}
        value={politics}
        onChange={(value) => change({ politics: value })}
      />,
    ],
    [
      ethnic,
      <TextRow key="ethnic" title="民族" value={ethnic} maxLength={20} onChange={(text) => change({ ethnic: text })} />,
    ],
    [
      marital,
      <OptionRow
        key="marital"
        title="婚姻状况"
        options={maritalStatusOptions}
        value={marital}
        onChange={(value) => change({ marital: value })}
      />,
    ],
    [
      height,
      <NumberRow
        key="height"
        title="身高(cm)"
        pageTitle="身高（cm）"
        isWhole
        value={height ? `${height}` : ''}
        onChange={(value) => change({ height: value })}
      />,
    ],
    [
      health,
      <OptionRow
        key="health"
        title="健康状况"
        options={healthStatusOptions}
        value={health}
        onChange={(value) => change({ health: value })}
      />,
    ],
  ];
  const open = rows.filter(([value]) => !value);
  return (
    <>
      {rows.filter(([value]) => value).map(([, row]) => row)}
      {open.length > 0 && (
        <div class="pt-20 pb-5">
          <Note>你还可补充其他求职期望信息</Note>
        </div>
      )}
      {open.map(([, row]) => row)}
    </>
  );
}
