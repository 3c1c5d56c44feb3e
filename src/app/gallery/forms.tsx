import { useState } from 'preact/hooks';
import { FillForm } from '../../attachments/FillForm.tsx';
import { FillFormFrame } from '../../attachments/FillFormFrame.tsx';
import { FillEditSchema } from '../../attachments/fillSchema.ts';
import { pushPage, pushSlideUpRoute } from '../../pages/index.ts';
import { pause } from '../../platform/host.ts';
import { educationFilterOptions, jobSeekerIdentityOptions, wizardEducationOptions } from '../../records/options.ts';
import { nameTextPattern } from '../../records/patterns.ts';
import { asyncValue } from '../../state/index.ts';
import { JobNameSuggestPage, SchoolSuggestPage } from '../../subjects/resume/pages.ts';
import { SingleLineInputPage, SuggestInputPage, TextareaInputPage } from '../../subjects/writing/pages.ts';
import { JobSeekerIdentitySelector, OptionChipSelector, SexSelector } from '../../ui/choiceChips.tsx';
import { SelectableOptionCard } from '../../ui/choices.tsx';
import { FormSelectRow } from '../../ui/FormSelectRow.tsx';
import { FilterChip, FilterChipGrid } from '../../ui/filterChips.tsx';
import { InsightCard, WhenLoaded } from '../../ui/InsightCard.tsx';
import { PageHeading } from '../../ui/PageHeading.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { showModalSheet } from '../../ui/sheet.tsx';
import { TextArea } from '../../ui/TextArea.tsx';
import { SearchField, TextField } from '../../ui/TextField.tsx';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import { showToast } from '../../ui/toast.tsx';
import { Sample } from './Sample.tsx';

const cities = [
  '杭州',
  '宁波',
  '温州',
  '嘉兴',
  '湖州',
  '绍兴',
  '金华',
  '衢州',
  '舟山',
  '台州',
  '丽水',
  '南京',
  '苏州',
  '无锡',
];

export function FormSection() {
  return (
    <>
      <Fields />
      <Choices />
      <Rows />
      <Frames />
    </>
  );
}

function Fields() {
  const [name, setName] = useState('');
  const [mail, setMail] = useState('linxiaoyu@mail');
  const [search, setSearch] = useState('');
  const [text, setText] = useState('六年重症监护经验，熟悉呼吸机与血液净化护理。');
  return (
    <>
      <Sample name="Single line">
        <TextField class="w-full" label="姓名" hint="请输入姓名" value={name} onChange={setName} maxLength={12} />
        <TextField
          class="w-full"
          look="box"
          label="邮箱"
          inputMode="email"
          value={mail}
          onChange={setMail}
          error="邮箱格式不正确"
        />
        <TextField class="w-full" look="box" label="单位" value="岚城仁和医院" onChange={() => {}} disabled />
        <SearchField label="搜索职位" hint="搜索职位/单位" value={search} onChange={setSearch} />
        <p class="w-full text-12 text-tertiary">
          {name || '—'} · {search || '—'}
        </p>
      </Sample>
      <Sample name="Several lines">
        <TextArea class="w-full" label="个人优势" rows={3} maxLength={60} value={text} onChange={setText} />
      </Sample>
    </>
  );
}

function Choices() {
  const [identity, setIdentity] = useState(2);
  const [level, setLevel] = useState<number | null>(null);
  return (
    <Sample name="Choices">
      <div class="w-full flex gap-12">
        {jobSeekerIdentityOptions.map(({ value, label }) => (
          <SelectableOptionCard
            key={value}
            title={label}
            selected={identity === value}
            onClick={() => setIdentity(value)}
          />
        ))}
      </div>
      <div class="w-full">
        <FilterChipGrid>
          {educationFilterOptions.map(({ value, label }) => (
            <FilterChip key={label} chosen={level === value} onClick={() => setLevel(value)}>
              {label}
            </FilterChip>
          ))}
        </FilterChipGrid>
      </div>
      <JobSeekerIdentitySelector initialValue={1} onChanged={() => {}} />
      <SexSelector initialValue={0} onChanged={() => {}} />
      <div class="w-full">
        <OptionChipSelector
          hint="请选择你的最高学历"
          options={wizardEducationOptions}
          onChanged={() => {}}
          size="large"
        />
        <OptionChipSelector
          hint="请选择休息时间"
          initialValue={1}
          options={[
            { value: 1, label: '双休' },
            { value: 2, label: '排班轮休', tips: '按科室排班，每周至少休息一天' },
          ]}
          onChanged={() => {}}
          size="medium"
        />
      </div>
    </Sample>
  );
}

function Rows() {
  const [values, setValues] = useState<Record<string, string>>({ 期望城市: cities.join('、') });
  const ask = async (title: string, answer: Promise<unknown>) => {
    const value = await answer;
    if (value) setValues((old) => ({ ...old, [title]: [value].flat()[0] as string }));
  };
  const open: Record<string, (value: string) => Promise<unknown>> = {
    姓名: (value) =>
      pushPage(
        <SingleLineInputPage
          title="我的姓名"
          description="建议使用真实姓名"
          hint="请输入姓名/称呼（2个以上汉字或者4个以上英文字母）"
          pattern={nameTextPattern}
          initialValue={value}
        />,
      ),
    单位: (value) => pushSlideUpRoute(<SuggestInputPage type="company" content={value} maxLength={50} />),
    科室: (value) => pushSlideUpRoute(<SuggestInputPage type="department" content={value} maxLength={20} />),
    学校: (value) => pushPage(<SchoolSuggestPage content={value} />),
    职位: (value) => pushPage(<JobNameSuggestPage content={value} />),
    工作内容: (value) =>
      pushSlideUpRoute(
        <TextareaInputPage
          title="工作内容"
          hint="请简单介绍一下工作情况"
          content={value}
          maxLength={3000}
          minLength={5}
          aiPolish
          aiContentType="job_content"
        />,
      ),
    期望城市: () => Promise.resolve(),
  };
  return (
    <Sample name="Rows and editors">
      <PageHeading title="完善你的信息" subtitle="真实完整的信息更容易获得面试机会，单位只能看到你公开的部分" />
      <div class="w-full">
        {Object.entries(open).map(([title, edit]) => (
          <FormSelectRow
            key={title}
            title={title}
            value={values[title]}
            filled={Boolean(values[title])}
            placeholder="请填写"
            onClick={() => ask(title, edit(values[title] ?? ''))}
          />
        ))}
      </div>
      <div class="w-full">
        <PrimaryButtonBar caption="下一步" onClick={() => {}} />
        <PrimaryButtonBar caption="下一步" />
      </div>
    </Sample>
  );
}

const insight = asyncValue(async () => {
  await pause(800);
  return 46;
});
const failedInsight = asyncValue((): Promise<number> => Promise.reject(new Error('offline')));

const editFields = (count: number) =>
  showModalSheet(
    (close) => (
      <FillFormFrame
        header={<h2 class="px-15 py-16 text-16 font-semibold">编辑建议</h2>}
        error={<p class="px-15 pb-10 text-12 text-error">请填写「学校」后再确认</p>}
        fields={cities.slice(0, count).map((city) => (
          <div key={city} class="px-15">
            <FormSelectRow title="意向城市" value={city} filled onClick={() => close()} />
          </div>
        ))}
        confirm={<PrimaryButtonBar caption="确认" onClick={() => close()} />}
      />
    ),
    { class: 'rounded-t-16 bg-surface' },
  );

const suggestion = FillEditSchema.fromJson({
  title: '教育经历',
  fields: [
    { key: 'school', label: '学校', required: true, placeholder: '请填写学校全称' },
    {
      key: 'education',
      label: '学历',
      type: 'select',
      value: 4,
      options: [
        { value: 4, label: '本科' },
        { value: 5, label: '硕士' },
      ],
    },
    { key: 'mentor', label: '导师', required: true, visible_when: { field: 'education', in_: [5] } },
    { key: 'end_time', label: '毕业时间', type: 'date', required: true, until_today: true },
    { key: 'content', label: '在校经历', type: 'textarea', value: '学生会护理部部长，组织急救培训 12 场' },
  ],
});

const fillIn = () =>
  showModalSheet(
    (close) => (
      <FillForm
        schema={suggestion}
        onClose={() => close()}
        onConfirm={(values) => {
          showToast(JSON.stringify(values));
          close();
        }}
      />
    ),
    { class: 'rounded-t-16 bg-surface' },
  );

const Frames = () => (
  <Sample name="Frames">
    {[insight, failedInsight].map((source, index) => (
      <WhenLoaded key={index} source={source}>
        {(total) => (
          <div class="w-full">
            <InsightCard title="这个岗位的投递情况" note="近 30 天">
              <p class="text-14 text-secondary">近 30 天 {total} 人投递</p>
            </InsightCard>
          </div>
        )}
      </WhenLoaded>
    ))}
    <ThemedButton kind="outlined" label="Few fields" onClick={() => editFields(2)} />
    <ThemedButton kind="outlined" label="Many fields" onClick={() => editFields(14)} />
    <ThemedButton kind="outlined" label="Fill form" onClick={fillIn} />
  </Sample>
);
