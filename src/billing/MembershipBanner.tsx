/*
 * Draws one button whose words, badge and destination all turn on whether useMembership gives a
 * member. Members go to the member centre, others to the page where membership is offered, and the
 * shared VIP status is invalidated afterwards.
 */
import { pushLocation } from '../pages/index.ts';
import { candidateVipStatusProvider } from '../subjects/membership/candidateVipStatus.ts';
import { Icon } from '../ui/Icon.tsx';
import { useMembership } from './useMembership.ts';

/** Invites to become a member, or tells how long one still is. */
export function MembershipBanner() {
  const member = useMembership();
  const open = async () => {
    await pushLocation(member ? '/my/vip/center' : '/my/vip');
    // Has to come after the await: a status fetched before the page opened would know nothing of a
    // purchase made there.
    candidateVipStatusProvider.invalidate();
  };
  // Only the first 10 characters of end_time are shown, which for YYYY-MM-DD hh:mm:ss is the day;
  // a missing end_time gives an empty text instead of an error.
  return (
    <button
      type="button"
      class="w-full p-14 flex items-center rounded-12 bg-linear-to-br from-navy to-[#001a5f] shadow-[0_4px_12px_rgb(0_47_167/0.2)] text-left text-white active:opacity-90"
      onClick={() => void open()}
    >
      <span class="size-40 shrink-0 grid place-items-center rounded-full border-2 border-gilt bg-white text-[#b8791b]">
        <Icon name="crown" size={22} />
      </span>
      <span class="flex-1 min-w-0 mx-12 leading-[1.4]">
        <span class="flex items-center gap-6 text-15 font-bold">
          {member ? 'VIP 求职会员' : '开通求职会员'}
          {member && <span class="px-5 rounded-full border border-gilt text-9 leading-[1.5] text-gilt">VIP</span>}
        </span>
        <span class="mt-4 block truncate text-11 text-white/72">
          {member
            ? `剩余 ${member.days_left} 天 · ${(member.end_time ?? '').slice(0, 10)} 到期`
            : '投递透视 · 投递周报 · AI 诊断润色'}
        </span>
      </span>
      <span class="shrink-0 px-14 py-6 rounded-full text-12 leading-[1.4] font-bold gilded">
        {member ? '查看' : '去开通'}
      </span>
    </button>
  );
}
