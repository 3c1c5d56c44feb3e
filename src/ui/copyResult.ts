import { showToast } from './toast.tsx';

/** Says that it is copied only to someone who still looks at the text. */
export async function copyResult(text: string, isShown: () => boolean, done = '已复制'): Promise<void> {
  const copied = await navigator.clipboard.writeText(text).then(
    () => true,
    () => false,
  );
  if (isShown()) showToast(copied ? done : '复制失败，请长按文字复制');
}
