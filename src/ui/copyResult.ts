import { showToast } from './toast.tsx';

/** Says "已复制" only to someone who still looks at the text. */
export async function copyResult(text: string, isShown: () => boolean): Promise<void> {
  const copied = await navigator.clipboard.writeText(text).then(
    () => true,
    () => false,
  );
  if (isShown()) showToast(copied ? '已复制' : '复制失败，请长按文字复制');
}
