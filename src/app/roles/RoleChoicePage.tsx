import type { ComponentType } from 'preact';
import { goToLocation, pushLocation } from '../../pages/index.ts';
import { AppStorage } from '../../platform/AppStorage.ts';
import { showConsentReminder } from '../../subjects/account/guestMode.ts';
import { GradientBackground } from '../../ui/GradientBackground.tsx';
import { Icon } from '../../ui/Icon.tsx';
import { HospitalPicture, MedicPicture } from './pictures.tsx';

interface CardProps {
  picture: ComponentType<{ class?: string }>;
  title: string;
  subtitle: string;
  onTap: () => void;
}

const RoleOptionCard = ({ picture: Picture, title, subtitle, onTap }: CardProps) => (
  <button
    type="button"
    class="w-full p-16 flex items-center gap-16 rounded-12 bg-surface dark:bg-second text-left shadow-[0_2px_16px_rgb(5_111_250/0.08)] active:opacity-70"
    onClick={onTap}
  >
    <Picture class="size-80 shrink-0" />
    <span class="grow min-w-0">
      <span class="block text-16 font-bold leading-[1.4]">{title}</span>
      <span class="block mt-4 text-13 leading-[1.4] text-balance text-secondary">{subtitle}</span>
    </span>
    <Icon name="chevronRight" class="text-link" />
  </button>
);

/** With consent the role leads to the sign-in; without it there are jobs to look at, but nobody to hire. */
export function RoleChoicePage({ fromPrivacyAgree }: { fromPrivacyAgree: boolean }) {
  const signInAs = (userType: number) => {
    void AppStorage.setInt('userType', userType);
    goToLocation('/login');
  };
  const findWork = () => (fromPrivacyAgree ? signInAs(1) : void pushLocation('/guest/search'));
  const hire = () =>
    fromPrivacyAgree
      ? signInAs(2)
      : void showConsentReminder(
          '您好，发布招聘是我们的基础业务功能，涉及单位的身份、认证等信息，需要您同意隐私政策后才能正常使用招聘服务。',
        );
  return (
    <GradientBackground>
      <main class="h-full overflow-y-auto pt-safe pb-safe px-24">
        <h1 class="pt-[min(132px,15vh)] text-28 font-bold leading-[1.3]">Hi, 很高兴见到你</h1>
        <p class="mt-12 mb-32 text-18 font-bold leading-[1.3]">请问你想?</p>
        <RoleOptionCard picture={MedicPicture} title="我要找工作" subtitle="1万+医疗机构, 任你选" onTap={findWork} />
        <div class="h-16" />
        <RoleOptionCard
          picture={HospitalPicture}
          title="我要招人"
          subtitle="200万医疗专业人才库, 等你挑"
          onTap={hire}
        />
      </main>
    </GradientBackground>
  );
}
