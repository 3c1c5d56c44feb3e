/*
 * Lets the candidate change the picture, name, number and address of the account, each through its
 * own page or dialog. The values come from the shared user index, whose load is also what the
 * retry repeats. The page keeps no copy, so a change shows here once that index has it.
 */
import { ChangeEmailPage, ChangeMobilePage } from '../../auth/pages.ts';
import { pushPage, useHolder, useWatch } from '../../pages/index.ts';
import { nameTextPattern } from '../../records/patterns.ts';
import { AvatarEditPage } from '../../resume/pages.ts';
import { AccountRows, AvatarRow, Row } from '../../subjects/account/personalInfoRows.tsx';
import { userIndexProvider } from '../../subjects/account/userIndex.ts';
import { saveRealName } from '../../subjects/resume/resumeChanges.ts';
import { editLine } from '../../subjects/writing/askText.tsx';
import { LabeledValueRow } from '../../ui/LabeledValueRow.tsx';
import { Page } from '../../ui/Page.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';

/** The candidate's own picture, name, number and address. */
export function CandidatePersonalInfoPage() {
  // The holder serves only the retry; what is drawn comes from the watched state on the next line.
  const index = useHolder(userIndexProvider);
  const { data, status, error } = useWatch(userIndexProvider);
  const { resume } = data ?? {};

  // Reads `resume` at the tap, so the dialog starts with the name of the latest render, or without
  // a text when there is no resume.
  const editName = () =>
    editLine({
      title: '我的姓名',
      description: '建议使用真实姓名',
      hint: '请输入姓名/称呼（2个以上汉字或者4个以上英文字母）',
      pattern: nameTextPattern,
      text: resume?.real_name,
      save: saveRealName,
      done: '保存成功',
    });

  return (
    <Page title="个人信息">
      <PageStateView status={status} error={error} onRetry={index.load} of={data}>
        {() => (
          <>
            <AvatarRow
              avatar={resume?.avatar}
              name={resume?.real_name}
              onClick={() => pushPage(<AvatarEditPage avatarUrl={resume?.avatar} />)}
            />
            <Row onClick={editName}>
              <LabeledValueRow label="姓名/称呼" value={resume?.real_name} placeholder="请填写您的姓名/称呼" />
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
