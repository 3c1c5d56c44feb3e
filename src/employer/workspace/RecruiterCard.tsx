/*
 * Draws the signed-in recruiter as one wide button: avatar, name, membership badge and work, with
 * a mark while the profile lacks something. Name and avatar come from the company index, and the
 * login's user stands in while there is none. Whether the session has ended is asked while
 * drawing, to choose the second line, and again at the tap, to choose between the login page and
 * the profile.
 */
import { hasSessionEnded, loginUserProvider } from '../../net/index.ts';
import { pushLocation, pushPage, useWatch } from '../../pages/index.ts';
import type { UserProfile } from '../../subjects/account/records.ts';
import { myCompanyIndexProvider } from '../../subjects/company/myCompanyIndex.ts';
import type { MyCompanyIndex } from '../../subjects/company/records.ts';
import { Icon } from '../../ui/Icon.tsx';
import { SESSION_ENDED } from '../../ui/mineTiles.tsx';
import { Avatar } from '../../ui/NetworkImage.tsx';
import { RecruiterProfilePage } from '../pages.ts';

/** The names of paid accounts; 0 and 1 are none. */
const vipLevels: Record<number, string> = { 2: '初级会员', 3: '高级会员', 4: '超级会员', 5: '基础会员', 6: '普通会员' };

/**
 * An empty string counts as missing just like null, so a user with a name and a picture but the
 * post '' is still incomplete.
 */
const isRecruiterProfileComplete = (user: UserProfile | null | undefined): boolean =>
  Boolean(user?.real_name && user.avatar && user.post);

/**
 * With neither a company nor a post this reads 未绑定单位 · 人事.
 */
const workOf = ({ user, company }: MyCompanyIndex): string =>
  `${company ? company.short_name || company.name : '未绑定单位'} · ${user?.post || '人事'}`;

interface Props {
  /**
   * Null makes the card draw from the login, and holds back the mark for an incomplete profile.
   */
  index: MyCompanyIndex | null;
  /** Stands in the place of the work while nothing is known of it. */
  otherwise: string;
}

/** Who is signed in, as candidates see them. */
export function RecruiterCard({ index, otherwise }: Props) {
  const login = useWatch(loginUserProvider, ({ user }) => user);
  // A load that fails may be the first to hear of it.
  const isEnded = useWatch(myCompanyIndexProvider, hasSessionEnded);
  const user = index?.user;
  // Each || passes over '' as well as null, so the login's username is reached when the index
  // offers no usable name.
  const name = user?.display_name || user?.real_name || user?.username || login?.username;
  // A missing vip_type counts as 0. That has no entry in the table, so level is undefined and no
  // badge is drawn; a number the table does not know ends the same way.
  const level = vipLevels[user?.vip_type ?? 0];
  return (
    <button
      type="button"
      aria-label="个人资料"
      class="w-full px-20 pt-30 pb-10 flex items-center gap-15 text-left active:opacity-60"
      onClick={() => void (hasSessionEnded() ? pushLocation('/login') : pushPage(<RecruiterProfilePage />))}
    >
      <Avatar src={index ? user?.avatar : login?.avatar} name={name} size={80} />
      <span class="grow min-w-0">
        <span class="flex items-center gap-8">
          <b class="min-w-0 line-clamp-2 break-words text-18 leading-[1.4] font-semibold">{name}</b>
          {level && (
            <span class="shrink-0 px-6 flex items-center gap-3 rounded-9 bg-linear-to-r from-[#f9dda4] to-[#e0b145] text-10 leading-18 font-medium text-[#5c3c04]">
              <Icon name="crown" size={11} />
              {level}
            </span>
          )}
        </span>
        <span class="block mt-6 text-12 leading-[1.4] text-secondary break-words">
          {isEnded ? SESSION_ENDED : index ? workOf(index) : otherwise}
        </span>
      </span>
      {index && !isRecruiterProfileComplete(user) && <span class="shrink-0 text-12 text-urgent">待完善</span>}
      <Icon name="chevronRight" class="text-tertiary" />
    </button>
  );
}
