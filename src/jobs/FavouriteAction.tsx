import { type ApiError, errorText } from '../net/index.ts';
import { TitleAction } from '../ui/TitleAction.tsx';
import { showCenterToast } from '../ui/toast.tsx';

interface Props {
  isFavourite: boolean;
  add: () => Promise<boolean>;
  remove: () => Promise<boolean>;
  /** Whose state tells why a change was refused. */
  holder: { readonly state: { readonly error: ApiError | null } };
}

/** The star of a job or an employer. */
export function FavouriteAction({ isFavourite, add, remove, holder }: Props) {
  const toggle = async () => {
    const changed = await (isFavourite ? remove() : add());
    if (changed) showCenterToast(isFavourite ? '已取消收藏' : '收藏成功');
    else if (holder.state.error) showCenterToast(errorText(holder.state.error));
  };
  return <TitleAction icon="star" label="收藏" pressed={isFavourite} onClick={toggle} />;
}
