import { bool, int, text } from './fields.ts';
import { record } from './record.ts';

/** The signed-in user, as the sign-in calls return it and the phone keeps it. */
export class LoginResult extends record('LoginResult', {
  id: int,
  type: int,
  avatar: text,
  username: text,
  token: text,
  mobile: text,
  email: text,
  mobile_valid: bool,
  email_valid: bool,
  jwt_token: text,
  tim_account: text,
  tim_sig: text,
  is_new_register: int,
}) {}
