import { enumeration, type OneOf } from '../records/index.ts';
import { EmptyPicture, NetworkErrorPicture, NotLoginPicture } from './placeholderPictures.tsx';
import { ThemedButton } from './ThemedButton.tsx';

export const PlaceholderKind = enumeration('PlaceholderKind', 'empty', 'networkError', 'notLogin');
export type PlaceholderKind = OneOf<typeof PlaceholderKind>;

const faces = {
  [PlaceholderKind.empty]: { Picture: EmptyPicture, text: '暂 无 数 据', button: '刷新' },
  [PlaceholderKind.networkError]: { Picture: NetworkErrorPicture, text: '网络不太顺畅', button: '重新加载' },
  [PlaceholderKind.notLogin]: { Picture: NotLoginPicture, text: '登录后就能看到', button: '立即登录' },
};

interface Props {
  kind: PlaceholderKind;
  /** Says more than the picture; each kind has its own words. */
  text?: string;
  buttonText?: string;
  /** None: there is no button. */
  onButton?: () => void;
}

/** Stands in a list or a tab that has nothing to show. What can be loaded is drawn in a `PageStateView`. */
export function StatusPlaceholderView({ kind, text, buttonText, onButton }: Props) {
  const { Picture, text: usual, button } = faces[kind];
  return (
    <div role="status" class="h-full min-h-260 px-30 py-20 flex flex-col items-center justify-center text-center">
      <Picture />
      <p class="mt-10 text-14 text-tertiary">{text ?? usual}</p>
      {onButton && <ThemedButton label={buttonText ?? button} class="mt-24 px-35" onClick={onButton} />}
    </div>
  );
}
