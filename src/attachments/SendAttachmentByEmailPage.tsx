/*
 * Takes an address and has the shared attachment list holder mail the given file to it, closing
 * the page when that succeeds. The address is tested anew at each render, and the result steers
 * both the button and the error at the field.
 */
import { useState } from 'preact/hooks';
import { useRoute } from '../pages/index.ts';
import { emailPattern } from '../records/patterns.ts';
import type { AttachmentFile } from '../records/resume.ts';
import { AttachmentFileInfo } from '../subjects/resume/AttachmentFileRow.tsx';
import { Page } from '../ui/Page.tsx';
import { PrimaryButtonBar } from '../ui/PrimaryButtonBar.tsx';
import { perform } from '../ui/perform.ts';
import { TextField } from '../ui/TextField.tsx';
import { attachmentListProvider } from './AttachmentListController.ts';

/** The service mails one resume file to an address. */
export function SendAttachmentByEmailPage({ attachment }: { attachment: AttachmentFile }) {
  const route = useRoute();
  const [address, setAddress] = useState('');
  // Turns true at the first change and never back, so the page opens without an error, whatever
  // the pattern says of an empty address.
  const [touched, setTouched] = useState(false);
  const isValid = emailPattern.test(address);
  const send = async () => {
    const mail = () => attachmentListProvider.holder.sendAttachmentByEmail(attachment.id, address);
    // The page closes only on a truthy result; otherwise it stays, with the address still in the
    // field.
    if (await perform(mail, { running: '发送中...', done: '发送成功' })) route.close();
  };
  // The button gets no handler until the address matches the pattern.
  return (
    <Page bottom={<PrimaryButtonBar caption="立即发送" onClick={isValid ? send : null} />}>
      <div class="px-15 pb-20">
        <h1 class="text-20 font-semibold leading-[1.3]">发送至邮箱</h1>
        <TextField
          class="mt-20"
          label="邮箱"
          hint="请输入邮箱"
          inputMode="email"
          autoComplete="email"
          value={address}
          onChange={(text) => {
            setAddress(text);
            setTouched(true);
          }}
          error={touched && !isValid ? '请输入正确的邮箱' : null}
          focusOnOpen
        />
        <div class="mt-24 p-12 rounded-8 border border-outline flex items-center gap-12">
          <AttachmentFileInfo file={attachment} />
        </div>
      </div>
    </Page>
  );
}
