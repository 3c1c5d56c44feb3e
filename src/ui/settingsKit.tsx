import { type ComponentChildren, Fragment, toChildArray } from 'preact';
import { Icon, type IconName } from './Icon.tsx';

export const settingsRowTitleStyle = 'text-16 leading-[1.3] text-primary';
export const settingsCaptionStyle = 'text-12 leading-[1.4] text-tertiary';

/** A group of settings rows, with a line between each two. */
export const SettingsGroupCard = ({ children }: { children: ComponentChildren }) => (
  <div class="rounded-12 bg-surface overflow-hidden">{children}</div>
);

/** `afterIcon`: begins where the titles of rows with icons do. */
export const SettingsDivider = ({ afterIcon }: { afterIcon?: boolean }) => (
  <hr class={`${afterIcon ? 'ml-52' : 'ml-16'} border-0 border-t-[0.5px] border-second`} />
);

/** Rows under a heading, with the lines between them. */
export const SettingsGroup = ({ title, children }: { title?: string; children: ComponentChildren }) => (
  <section>
    {title && <h2 class={`mb-8 px-16 ${settingsCaptionStyle}`}>{title}</h2>}
    <SettingsGroupCard>
      {toChildArray(children).map((row, i) => (
        <Fragment key={i}>
          {i > 0 && <SettingsDivider />}
          {row}
        </Fragment>
      ))}
    </SettingsGroupCard>
  </section>
);

interface RowProps {
  icon?: IconName;
  title: ComponentChildren;
  subtitle?: string;
  value?: ComponentChildren;
  /** Stands at the right end in place of the arrow: a switch. */
  end?: ComponentChildren;
  onTap?: () => void;
}

/** One setting: the whole row is its button. */
export function SettingsRow({ icon, title, subtitle, value, end, onTap }: RowProps) {
  const content = (
    <>
      {icon && <Icon name={icon} class="mx-2 text-secondary" />}
      <span class="flex-1 min-w-0">
        <span class="flex items-center gap-8">
          <span class="grow min-w-0 flex flex-wrap items-center gap-x-8">
            <span class={settingsRowTitleStyle}>{title}</span>
            {value && <span class={`ml-auto min-w-0 break-words ${settingsCaptionStyle}`}>{value}</span>}
          </span>
          {!end && <Icon name="chevronRight" size={16} class="text-tertiary" />}
        </span>
        {subtitle && <span class={`block mt-4 ${settingsCaptionStyle}`}>{subtitle}</span>}
      </span>
      {end}
    </>
  );
  const look = `w-full min-h-54 px-16 py-14 flex items-center text-left ${icon ? 'gap-12' : 'gap-8'}`;
  return onTap ? (
    <button type="button" class={`${look} active:bg-subtle`} onClick={onTap}>
      {content}
    </button>
  ) : (
    <div class={look}>{content}</div>
  );
}
