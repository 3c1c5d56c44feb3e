/*
 * Draws a star that runs add or remove according to the current mark, with a success message
 * chosen by that same mark.
 */
import { perform } from '../ui/perform.ts';
import { TitleAction } from '../ui/TitleAction.tsx';

interface Props {
  isFavourite: boolean;
  add: () => Promise<void>;
  remove: () => Promise<void>;
}

/** The star of a job or an employer. */
export const FavouriteAction = ({ isFavourite, add, remove }: Props) => (
  <TitleAction
    icon="star"
    label="收藏"
    pressed={isFavourite}
    onClick={() => perform(isFavourite ? remove : add, { done: isFavourite ? '已取消收藏' : '收藏成功' })}
  />
);
