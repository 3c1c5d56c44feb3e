/*
 * Shows a recruiter's own details and opens the editor for each of them. Two sources meet here:
 * the company index has the user's avatar, name and post, and the face check status has the
 * verification and the name on display. Edits go through the index holder, whose state the page
 * watches.
 */
import { ChangeEmailPage, ChangeMobilePage } from '../auth/pages.ts';
import { pushPage, useHolder, useWatch } from '../pages/index.ts';
import { AvatarEditor } from '../subjects/account/AvatarEditor.tsx';
import { AccountRows, AvatarRow, Row } from '../subjects/account/personalInfoRows.tsx';
import { myCompanyIndexProvider } from '../subjects/company/myCompanyIndex.ts';
import { editLine } from '../subjects/writing/askText.tsx';
import { LabeledValueRow } from '../ui/LabeledValueRow.tsx';
import { Page } from '../ui/Page.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { openDisplayName, proveIdentity } from './onboarding/faceCheck.tsx';
import { faceVerifyStatusProvider } from './onboarding/faceVerifyStatus.ts';

/** What candidates see of a recruiter beside jobs and in chats. */
export function RecruiterProfilePage() {
  // The holder gives the calls, useWatch below the state that redraws the page.
  const index = useHolder(myCompanyIndexProvider);
  const { data, status, error } = useWatch(myCompanyIndexProvider);
  const user = data?.user;
  // Its display name goes before the real name in the row. Until this is loaded, `check` is empty
  // and the person counts as not verified.
  const { data: check } = useWatch(faceVerifyStatusProvider);
  // Decides where the name row leads: to the display name when passed, else to the proof of
  // identity. Either way the index is loaded again afterwards, as the name may have changed.
  const isVerified = check?.status === 'passed';

  // The editor starts from the post as it is at the tap, and saves through the index holder.
  const editPost = () =>
    editLine({
      title: '我的职务',
      description: '填写您在单位的职务，以便求职者了解您的身份',
      hint: '请输入职务',
      text: user?.post,
      save: index.updatePost,
      done: '保存成功',
    });

  return (
    <Page title="个人信息">
      <PageStateView status={status} error={error} onRetry={index.load} of={data}>
        {() => (
          <>
            <AvatarRow
              avatar={user?.avatar}
              name={user?.real_name}
              onClick={() => pushPage(<RecruiterAvatarPage avatarUrl={user?.avatar} />)}
            />
            <Row onClick={() => (isVerified ? openDisplayName() : proveIdentity()).then(index.load)}>
              <LabeledValueRow
                label="姓名/称呼"
                value={check?.display_name || user?.real_name}
                placeholder={isVerified ? '设置对外展示称呼' : '点击实名并设置称呼'}
                badge={isVerified && <VerifiedBadge />}
              />
            </Row>
            <Row onClick={editPost}>
              <LabeledValueRow label="我的职务" value={user?.post} placeholder="请填写部门职务" />
            </Row>
            <AccountRows
              onMobile={() => pushPage(<ChangeMobilePage />)}
              onEmail={() => pushPage(<ChangeEmailPage />)}
            />
          </>
        )}
      </PageStateView>
    </Page>
  );
}

/**
 * The address is the one at the time of opening, as a pushed page gets its props once. The holder
 * is fetched anew here rather than passed in, so both pages work on the same index.
 */
function RecruiterAvatarPage({ avatarUrl }: { avatarUrl?: string | null }) {
  const index = useHolder(myCompanyIndexProvider);
  return <AvatarEditor avatarUrl={avatarUrl} onSave={index.updateAvatar} />;
}

/**
 * Drawn only beside the name of somebody whose check has passed.
 */
const VerifiedBadge = () => (
  <span class="ml-8 shrink-0 px-5 py-3 rounded-4 text-10 leading-none font-medium bg-tint text-link">已实名</span>
);
