/*
 * Text field for a phone number or e-mail address, whose wording and keyboard settings come after
 * the caller's props and so win.
 */
import { TextField, type TextFieldProps } from '../ui/TextField.tsx';

type Props = Pick<TextFieldProps, 'value' | 'onChange' | 'fieldRef' | 'onEnter'>;

export const AccountField = (props: Props) => (
  <TextField
    {...props}
    label="手机号或邮箱"
    hint="请输入手机号或邮箱"
    inputMode="email"
    autoComplete="username"
    enterKeyHint="next"
  />
);
