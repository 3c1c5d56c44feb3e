/*
 * Lets the candidate change the name of one resume file. The typed name stays in the page until it
 * is saved through attachmentListProvider, whose holder also updates the file in the resume.
 */
import { useState } from 'preact/hooks';
import { useRoute } from '../pages/index.ts';
import { Page } from '../ui/Page.tsx';
import { PageHeading } from '../ui/PageHeading.tsx';
import { PrimaryButtonBar } from '../ui/PrimaryButtonBar.tsx';
import { perform } from '../ui/perform.ts';
import { TextField } from '../ui/TextField.tsx';
import { showToast } from '../ui/toast.tsx';
import { attachmentListProvider } from './AttachmentListController.ts';

interface Props {
  /**
   * Empty for a file without file_origin_name; saving is then refused until something is typed.
   */
  name: string;
  attachmentId: number;
}

export function AttachmentRenamePage({ name: current, attachmentId }: Props) {
  const route = useRoute();
  const [name, setName] = useState(current);
  const save = async () => {
    if (name === '') return void showToast('简历名称不能为空');
    const rename = () => attachmentListProvider.holder.renameAttachment(attachmentId, name);
    // The page closes on a truthy result; otherwise it stays open and keeps the typed name.
    if (await perform(rename, { running: '保存中...', done: '修改成功' })) route.close();
  };
  return (
    <Page bottom={<PrimaryButtonBar caption="保存" onClick={save} />}>
      <div class="px-15 pb-20">
        <PageHeading title="附件简历重命名" subtitle="发送给单位的简历将自动按照 姓名-应聘岗位-工作经验的格式命名" />
        <TextField class="mt-20" label="附件简历重命名" value={name} onChange={setName} maxLength={30} focusOnOpen />
      </div>
    </Page>
  );
}
