import { useHolder, useRoute, useWatch } from '../../pages/index.ts';
import { LATEST_MONTH } from '../../pickers/monthPickers.ts';
import { ResumeStateView } from '../../subjects/resume/ResumeView.tsx';
import { resumeDetailProvider } from '../../subjects/resume/resumeDetail.ts';
import { Page } from '../../ui/Page.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { performAsked } from '../../ui/perform.ts';
import { showCenterToast } from '../../ui/toast.tsx';
import { identityEditorProvider } from './IdentityEditorController.ts';
import { ProfessionalPicture, StudentPicture } from './identityPictures.tsx';
import { MonthRow } from './rows.tsx';

/** What is said about the identity that the person can change to. */
const targets = {
  1: { name: '在校/应届生', heading: '找实习/应届/校招工作', missing: '请选择毕业时间', Picture: StudentPicture },
  2: {
    name: '职场人',
    heading: '如您已经毕业找社招工作',
    missing: '请选择首次参加工作时间',
    Picture: ProfessionalPicture,
  },
};

export function ResumeIdentityTypePage() {
  const route = useRoute();
  const editor = useHolder(identityEditorProvider);
  const { target, graduationTime, workTime } = useWatch(identityEditorProvider);
  const isLoaded = useWatch(resumeDetailProvider, ({ data }) => Boolean(data?.resume));
  const { name, heading, missing, Picture } = targets[target];

  const askToSwitch = async () => {
    if (!(target === 1 ? graduationTime : workTime)) return showCenterToast(missing);
    const question = { message: `确定要切换成「${name}」身份吗？`, onCancel: () => route.close() };
    const words = { running: '切换中...', done: '切换成功' };
    if (await performAsked(question, editor.switchIdentity, words)) route.close();
  };

  return (
    <Page
      title="求职身份切换"
      bottom={isLoaded && <PrimaryButtonBar caption={`切换为「${name}」`} onClick={askToSwitch} />}
    >
      <ResumeStateView>
        {() => (
          <div class="px-15 pt-20 pb-10">
            <div class="text-center">
              <h2 class="text-20 font-semibold leading-[1.3]">{heading}</h2>
              <p class="mt-10 text-15">
                可切换为<span class="text-link">{name}</span>
              </p>
              <p class="mt-10 text-13 leading-[1.6] text-tertiary">
                选择你的实际求职身份，体验专属求职服务
                <br />
                也能让更合适的单位发现你
              </p>
              <Picture class="w-180 mx-auto my-24" />
            </div>
            {target === 1 ? (
              <MonthRow
                title="毕业时间"
                value={graduationTime}
                latest={LATEST_MONTH}
                onChange={editor.setGraduationTime}
              />
            ) : (
              <MonthRow title="首次工作时间" value={workTime} onChange={editor.setWorkTime} />
            )}
          </div>
        )}
      </ResumeStateView>
    </Page>
  );
}
