import { Icon, type IconName } from '../../ui/Icon.tsx';
import { showModalSheet } from '../../ui/sheet.tsx';

type Way = 'single' | 'vip';

/** A layout alone, or the membership that brings them all; nothing when the person doesn't want either. */
export const showGetTemplateSheet = (price: string) =>
  showModalSheet<Way>((close) => <GetTemplateSheet price={price} onChoose={close} />, {
    label: '获取模板',
    class: 'rounded-t-20 bg-surface',
  });

function GetTemplateSheet({ price, onChoose }: { price: string; onChoose: (way?: Way) => void }) {
  const ways: [Way, IconName, string, string][] = [
    ['single', 'wallet', `单购此模板 ${price}`, '永久使用，支持恢复购买'],
    ['vip', 'crown', '开通会员，全部模板免费用', '另含 AI 诊断润色、简历置顶等权益'],
  ];
  return (
    <>
      <h2 class="pt-18 pb-8 text-center text-17 font-semibold">获取模板</h2>
      {ways.map(([way, icon, title, subtitle]) => (
        <button
          key={way}
          type="button"
          class="w-full px-20 py-14 flex items-center gap-14 text-left active:bg-subtle"
          onClick={() => onChoose(way)}
        >
          <Icon name={icon} size={24} class="text-gold" />
          <span class="flex-1 min-w-0 leading-[1.4]">
            <span class="block text-16">{title}</span>
            <span class="mt-2 block text-12 text-tertiary">{subtitle}</span>
          </span>
          <Icon name="chevronRight" class="text-tertiary" />
        </button>
      ))}
      <button type="button" class="sheet-row border-t border-second text-secondary" onClick={() => onChoose()}>
        取消
      </button>
    </>
  );
}
