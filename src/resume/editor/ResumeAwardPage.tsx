import { useHolder, useWatch } from '../../pages/index.ts';
import { awardEditorProvider } from './AwardEditorController.ts';
import { MonthRow, TextRow } from './rows.tsx';
import { SectionEditorPage } from './SectionEditorPage.tsx';

export function ResumeAwardPage({ id }: { id?: number }) {
  const editor = useHolder(awardEditorProvider(id));
  const award = useWatch(awardEditorProvider(id), (state) => state.award);
  return (
    <SectionEditorPage
      title="获奖情况"
      editor={editor}
      missing={() => (!award?.name && '请填写获奖名称') || (!award?.gain_time && '请选择获奖时间')}
      deleteQuestion={id !== undefined && '确定要删除当前获奖情况吗？'}
    >
      <TextRow
        title="获奖名称"
        value={award?.name}
        pageTitle="获奖情况"
        maxLength={300}
        aiContentType="award"
        onChange={editor.setName}
      />
      <MonthRow title="获奖时间" value={award?.gain_time} onChange={editor.setGainTime} />
    </SectionEditorPage>
  );
}
