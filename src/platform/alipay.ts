import { callHost } from './host.ts';

interface AlipayAnswer {
  /** "9000" is paid, "6001" that the person went back. */
  resultStatus?: string;
  /** What went wrong, in words for the person. */
  memo?: string;
}

export const Alipay = {
  isInstalled: async (): Promise<boolean> => (await callHost('alipay', 'isInstalled')) === true,
  /** Opens the app with an order that the service has signed; answers when the person comes back from it. */
  pay: (orderString: string) => callHost<AlipayAnswer>('alipay', 'pay', { order: orderString }, 0),
};
