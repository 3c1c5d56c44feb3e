import { useState } from 'preact/hooks';
import { useRoute } from '../../pages/index.ts';
import { Page } from '../../ui/Page.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { TextField } from '../../ui/TextField.tsx';
import { useLeaveGuard } from '../../ui/useLeaveGuard.ts';

interface Props {
  title: string;
  description: string;
  /** Stands in the empty field, and below a text that doesn't pass. */
  hint: string;
  /** A match anywhere in the text is enough; without it every text is good. */
  pattern?: RegExp;
  initialValue?: string;
  /** Runs before the page closes; it stays open, with the text in it, unless this brings true. */
  save?: (text: string) => Promise<boolean>;
}

/** Edits one short text; closes with it, or with nothing when the person leaves without saving. */
export function SingleLineInputPage({ title, description, hint, pattern, initialValue = '', save }: Props) {
  const route = useRoute();
  const [text, setText] = useState(initialValue);
  const [touched, setTouched] = useState(false);
  const isValid = !pattern || pattern.test(text);
  useLeaveGuard(() => text !== initialValue);
  const confirm = async () => {
    if (!save || (await save(text))) route.close(text);
  };
  return (
    <Page bottom={<PrimaryButtonBar caption="保存" onClick={isValid ? confirm : null} />}>
      <h1 class="px-15 text-22 font-semibold leading-[1.3]">{title}</h1>
      <p class="mt-5 px-15 text-13 leading-[1.4] text-tertiary">{description}</p>
      <TextField
        class="mt-20 px-20"
        label={title}
        hint={hint}
        value={text}
        onChange={(next) => {
          setText(next);
          setTouched(true);
        }}
        error={touched && !isValid ? hint : null}
        focusOnOpen
      />
    </Page>
  );
}
