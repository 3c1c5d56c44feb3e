import { isEmployerUser } from '../net/index.ts';
import { useRoute } from '../pages/index.ts';
import { CodeEntryPage } from './CodeEntryPage.tsx';
import { generateRandomPassword } from './generateRandomPassword.ts';
import { LoginApi } from './LoginApi.ts';
import { signIn } from './signIn.ts';

/** One code serves both: it opens the account, or makes one where there is none. */
export function LoginCodePage({ account }: { account: string }) {
  const route = useRoute();
  const submitCode = async (code: string) => {
    const { data: type } = await LoginApi.checkAccount(account, code);
    // Whoever went back meanwhile wants to sign in as somebody else.
    if (!route.isOpen()) return;
    if (type !== 0) {
      await signIn({
        caption: '登录中',
        request: () => LoginApi.codeLogin(account, code, type),
        done: '登录成功',
        account,
      });
      return;
    }
    await signIn({
      caption: '注册中..',
      request: () => LoginApi.codeRegister(account, code, isEmployerUser() ? 2 : 1, generateRandomPassword()),
      done: '注册成功',
    });
  };
  return <CodeEntryPage account={account} onSubmit={submitCode} />;
}
