import { type ComponentChildren, Fragment } from 'preact';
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
import { type FieldOf, RecordEditorPage } from './SectionEditorPage.tsx';

interface RowsProps {
  field: FieldOf<ResumeBasics>;
  basics: ResumeBasics;
}

export const ResumeBasicInfoPage = () => (
  <RecordEditorPage title="基础信息" provider={basicInfoEditorProvider}>
    {(field, basics) => (
      <>
        <ResumeAvatarRow avatar={basics.avatar} name={basics.real_name} />
        <MainRows field={field} basics={basics} />
        <OptionalRows field={field} basics={basics} />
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

const MainRows = ({ field, basics }: RowsProps) => (
  <>
    <FormSelectRow title="姓名" value={basics.real_name} filled placeholder="请填写" onClick={editRealName} />
    <FormSelectRow
      title="求职身份"
      value={jobSeekerIdentityLabel(basics.identity_type)}
      filled
      onClick={() => pushLocation('/my/resume/identity_type')}
    />
    {basics.identity_type === STUDENT ? (
      <MonthRow title="毕业时间" {...field('graduation_time')} latest={LATEST_MONTH} />
    ) : (
      <MonthRow title="首次工作时间" {...field('work_time')} />
    )}
    <OptionRow title="性别" {...field('sex')} options={genderOptions} />
    <MonthRow title="出生年月" {...field('birth')} />
    <RegionRow title="现居地" {...field('area')} filled={Boolean(basics.area)} placeholder="请完善现居地" />
    <RegionRow
      title="户籍所在地"
      {...field('registration')}
      filled={Boolean(basics.registration)}
      placeholder="请完善户籍地"
    />
  </>
);

/** What is still open stands together below the rest. */
function OptionalRows({ field, basics }: RowsProps) {
  const rows = {
    native: <RegionRow title="籍贯" {...field('native')} />,
    politics: <OptionRow title="政治面貌" {...field('politics')} options={politicalStatusOptions} />,
    ethnic: <TextRow title="民族" {...field('ethnic')} maxLength={20} />,
    marital: <OptionRow title="婚姻状况" {...field('marital')} options={maritalStatusOptions} />,
    height: (
      <NumberRow
        title="身高(cm)"
        {...field('height')}
        value={basics.height ? `${basics.height}` : ''}
        pageTitle="身高（cm）"
        isWhole
      />
    ),
    health: <OptionRow title="健康状况" {...field('health')} options={healthStatusOptions} />,
  };
  const names = Object.keys(rows) as (keyof typeof rows)[];
  const draw = (name: keyof typeof rows) => <Fragment key={name}>{rows[name]}</Fragment>;
  const open = names.filter((name) => !basics[name]);
  return (
    <>
      {names.filter((name) => basics[name]).map(draw)}
      {open.length > 0 && (
        <div class="pt-20 pb-5">
          <Note>你还可补充其他求职期望信息</Note>
        </div>
      )}
      {open.map(draw)}
    </>
  );
}
