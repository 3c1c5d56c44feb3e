/*
 * Ends the making of a first resume by letting the person upload a photo, take one of the drawn
 * faces or go on without either. Whichever picture is taken is saved through the wizard, and the
 * page shows the avatar held in the wizard's basics. A drawn face leaves the wizard by itself
 * after a short pause, whereas an uploaded photo stays on the page until the button is pressed.
 */
import { useHolder, useRoute, useWatch } from '../../pages/index.ts';
import { pause } from '../../platform/host.ts';
import { chooseAvatarPhoto } from '../../subjects/account/avatarPhoto.tsx';
import { defaultAvatars } from '../../subjects/account/defaultAvatars.ts';
import { Icon } from '../../ui/Icon.tsx';
import { ImageUploader } from '../../ui/media/uploads.ts';
import { NetworkImage } from '../../ui/NetworkImage.tsx';
import { Page } from '../../ui/Page.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { perform } from '../../ui/perform.ts';
import { Entrance } from '../Entrance.tsx';
import { finishWizard } from '../finishWizard.ts';
import { resumeWizardProvider } from '../ResumeWizardController.ts';
import { sendAnswer } from '../sendAnswer.ts';

/**
 * Compared with the sex in the basics to choose the set of drawn faces. Any other value, also
 * while there are no basics yet, gives the female set.
 */
const MALE = 1;

/** Long enough to read that it worked. */
const BEFORE_LEAVING = 600;

/** The last step to a first resume: a photo, a drawn face, or neither. */
export function AvatarStepPage() {
  const route = useRoute();
  const wizard = useHolder(resumeWizardProvider);
  const basics = useWatch(resumeWizardProvider, (state) => state.basics);
  const avatar = basics?.avatar;

  // The upload has to come first, because the address it returns is what the wizard saves. Both
  // run inside one `store` function, so one running message covers them, and a failed upload
  // rejects before saveAvatar is reached.
  const takePhoto = async () => {
    const photo = await chooseAvatarPhoto();
    if (!photo) return;
    const store = async () => wizard.saveAvatar((await ImageUploader.uploadImageBytes(photo, 'avatar')).url);
    await perform(store, { running: '上传中...', done: '上传成功' });
  };
  const chooseDefaultAvatar = async (address: string) => {
    // Without success the page stays as it is, and another face can be tapped.
    if (!(await perform(() => wizard.saveAvatar(address), { running: '设置中.', done: '设置成功' }))) return;
    await pause(BEFORE_LEAVING);
    // The person may have gone back during the pause of 600 ms; finishing then would pull them out
    // of wherever they are by now.
    if (route.isOpen()) finishWizard();
  };
  // Leaves without waiting for the wizard's last call. Its failure goes to sendAnswer, whose toast
  // does not depend on this page being open.
  const finish = () => {
    sendAnswer(wizard.finish());
    finishWizard();
  };

  return (
    <Page bottom={<PrimaryButtonBar caption="开启求职之旅" onClick={finish} />}>
      <div class="min-h-full px-15 flex flex-col items-center">
        <Entrance kind="question" class="pt-40 flex flex-col items-center text-center">
          <button
            type="button"
            aria-label={avatar ? '更换头像' : undefined}
            class="size-160 rounded-full overflow-hidden bg-brand text-white active:opacity-80"
            onClick={() => void takePhoto()}
          >
            {avatar ? (
              <NetworkImage src={avatar} class="size-160" />
            ) : (
              <span class="size-full flex flex-col items-center justify-center gap-4 text-13">
                <Icon name="camera" size={50} strokeWidth={1.5} />
                点击上传
              </span>
            )}
          </button>
          <h1 class="mt-24 text-20 font-bold leading-[1.3]">最后一步，添加头像</h1>
          <p class="mt-10 text-13 text-tertiary">上传头像，让单位招聘老师快速注意到你</p>
        </Entrance>
        <div class="grow min-h-30" />
        <p class="text-13 text-tertiary">你也可以选择下方虚拟头像</p>
        <ul class="w-full max-w-420 mt-15 mb-20 grid grid-cols-4 gap-20">
          {defaultAvatars[basics?.sex === MALE ? 'male' : 'female'].map((address, i) => (
            <li key={address}>
              <button
                type="button"
                aria-label={`虚拟头像${i + 1}`}
                class="w-full aspect-square rounded-full overflow-hidden active:opacity-70"
                onClick={() => void chooseDefaultAvatar(address)}
              >
                <NetworkImage src={address} />
              </button>
            </li>
          ))}
        </ul>
      </div>
    </Page>
  );
}
