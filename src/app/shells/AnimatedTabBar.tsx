import { TabIcon, type TabPicture } from './tabIcons.tsx';
import './tabIcons.css';

export interface MainTabBarEntry {
  label: string;
  picture: TabPicture;
  badge?: number | null;
}

interface Props {
  entries: readonly MainTabBarEntry[];
  index: number;
  /** Another number plays the chosen icon once more. */
  replay: number;
  onTap(index: number): void;
}

export const AnimatedTabBar = ({ entries, index, replay, onTap }: Props) => (
  <nav aria-label="主导航" class="shrink-0 pb-safe px-safe flex justify-around border-t border-second">
    {entries.map((entry, i) => (
      <Tab
        key={entry.label}
        entry={entry}
        selected={i === index}
        replay={i === index ? replay : 0}
        onTap={() => onTap(i)}
      />
    ))}
  </nav>
);

interface TabProps {
  entry: MainTabBarEntry;
  selected: boolean;
  replay: number;
  onTap(): void;
}

const Tab = ({ entry: { label, picture, badge }, selected, replay, onTap }: TabProps) => (
  <button
    type="button"
    aria-current={selected ? 'page' : undefined}
    class={`relative w-80 h-54 pt-6 flex flex-col items-center ${selected ? 'text-link' : 'text-secondary'}`}
    onClick={onTap}
  >
    <span class={selected ? '' : 'opacity-50'}>
      <TabIcon key={replay} picture={picture} active={selected} />
    </span>
    <span class={`absolute bottom-4 text-[10.5px] leading-none font-bold ${selected ? '' : 'opacity-80'}`}>
      {label}
    </span>
    {!!badge && <Badge count={badge} />}
  </button>
);

const Badge = ({ count }: { count: number }) => (
  <span class="absolute right-0 top-3 w-34 h-20 flex items-center">
    <span class="h-16 px-6 flex items-center rounded-16 bg-urgent text-9 leading-none font-bold text-white">
      {count >= 1 && count <= 19 ? count : '19+'}
    </span>
  </span>
);
