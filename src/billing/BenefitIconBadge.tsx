import { Icon, type IconName } from '../ui/Icon.tsx';

const icons: Record<string, IconName> = {
  'icon-Ai': 'sparkles',
  'icon-template': 'document',
  'icon-eye': 'eye',
  'icon-report': 'report',
  'icon-qushi': 'trend',
  'icon-zhiding1': 'toTop',
};

/** The picture of a benefit, by the key that the service gives it. */
export const BenefitIconBadge = ({ icon, size }: { icon: string; size: number }) => (
  <span
    class="shrink-0 grid place-items-center bg-tint text-link"
    style={{ width: size, height: size, borderRadius: size * 0.3 }}
  >
    <Icon name={icons[icon] ?? 'gift'} size={size * 0.55} />
  </span>
);
