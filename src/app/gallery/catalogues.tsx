import { useState } from 'preact/hooks';
import { pushPage, pushSlideUpRoute, useWatch } from '../../pages/index.ts';
import { type JobCategoryPick, pickedJobCategoriesProvider } from '../../pickers/JobCategoryPickerNotifier.ts';
import { JobCategoryPickerPage, SingleAreaSelectPage, SingleIntentionSelectPage } from '../../pickers/pages.ts';
import type { IntentionCategory, RegionNode } from '../../records/resume.ts';
import { namesOf } from '../../subjects/resume/intention/pickedIntention.ts';
import { jobIntentionProvider } from '../../subjects/resume/JobIntentionController.ts';
import { GuestJobIntentionPage, ResumeJobAreaPage, ResumeJobIntentionPage } from '../../subjects/resume/pages.ts';
import { FormSelectRow } from '../../ui/FormSelectRow.tsx';
import { Sample } from './Sample.tsx';

function Intention() {
  const { areas, positions } = useWatch(jobIntentionProvider);
  return (
    <>
      <FormSelectRow title="意向城市" value={namesOf(areas)} filled onClick={() => pushPage(<ResumeJobAreaPage />)} />
      <FormSelectRow
        title="意向职位"
        value={namesOf(positions)}
        filled
        onClick={() => pushPage(<ResumeJobIntentionPage />)}
      />
    </>
  );
}

function JobCategories() {
  const [categories, setCategories] = useState<readonly JobCategoryPick[]>([]);
  const open = async () => {
    pickedJobCategoriesProvider.holder.setState(categories);
    const picked = await pushPage<readonly JobCategoryPick[]>(<JobCategoryPickerPage />);
    if (picked) setCategories(picked);
  };
  return (
    <FormSelectRow title="职位类别" value={categories.map(({ label }) => label).join(',')} filled onClick={open} />
  );
}

function SingleChoices() {
  const [area, setArea] = useState<RegionNode | null>(null);
  const [department, setDepartment] = useState<IntentionCategory | null>(null);
  const [position, setPosition] = useState('');
  return (
    <>
      <FormSelectRow
        title="工作城市"
        value={area?.name}
        filled
        onClick={async () => {
          const picked = await pushSlideUpRoute<RegionNode>(<SingleAreaSelectPage areaId={area?.id ?? 0} />);
          if (picked) setArea(picked);
        }}
      />
      <FormSelectRow
        title="科室"
        value={department?.name}
        filled
        onClick={async () => {
          const picked = await pushSlideUpRoute<IntentionCategory>(<SingleIntentionSelectPage />);
          if (picked) setDepartment(picked);
        }}
      />
      <FormSelectRow
        title="期望岗位"
        value={position}
        filled
        onClick={async () => {
          const picked = await pushSlideUpRoute<string>(<GuestJobIntentionPage />);
          if (picked) setPosition(picked);
        }}
      />
    </>
  );
}

export const CatalogueSection = () => (
  <>
    <Sample name="Job intention">
      <Intention />
    </Sample>
    <Sample name="Job categories">
      <JobCategories />
    </Sample>
    <Sample name="One choice">
      <SingleChoices />
    </Sample>
  </>
);
