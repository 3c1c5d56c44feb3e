import { useState } from 'preact/hooks';
import { useRoute } from '../pages/index.ts';
import { Page } from '../ui/Page.tsx';
import { TextAction } from '../ui/TextAction.tsx';
import { TextField } from '../ui/TextField.tsx';
import { showCenterToast } from '../ui/toast.tsx';

const MOST_DIGITS = 12;

/** One number, as it was typed: what it may be is for the caller to say. The title bar's back button gives the old one back. */
export function NumberInputPage({ title = '', content }: { title?: string; content: string }) {
  const route = useRoute();
  const [text, setText] = useState(content);
  const confirm = () => (text ? route.close(text) : showCenterToast(`请填写${title}`));
  return (
    <Page title={title} onBack={() => route.close(content)} right={<TextAction label="确定" onClick={confirm} />}>
      <div class="px-15">
        <TextField
          label={title}
          hint="请输入"
          inputMode="decimal"
          value={text}
          maxLength={MOST_DIGITS}
          onChange={(typed) => setText(typed.replaceAll(/[^0-9.,]/g, ''))}
          onEnter={confirm}
          focusOnOpen
        />
      </div>
    </Page>
  );
}
