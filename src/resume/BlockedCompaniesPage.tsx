/*
 * Lists the employers blocked in the resume and lets the user add or remove one. The list comes
 * from the resume that `ResumeStateView` hands over, and the page keeps no copy of it. Both
 * changes ask the user first and then run through `perform`, which gets the texts for each
 * outcome.
 */
import type { BlockedCompany } from '../records/resume.ts';
import { ResumeStateView } from '../subjects/resume/ResumeView.tsx';
import { blockCompany, unblockCompany } from '../subjects/resume/resumeChanges.ts';
import { writeName } from '../subjects/resume/writeNames.tsx';
import { confirmed } from '../ui/dialog.tsx';
import { Page } from '../ui/Page.tsx';
import { PrimaryButtonBar } from '../ui/PrimaryButtonBar.tsx';
import { perform } from '../ui/perform.ts';
import { showToast } from '../ui/toast.tsx';

async function add(): Promise<void> {
  const name = await writeName('company', '', 50);
  // No name, or one made of blanks only, ends here without a call or a message.
  if (!name?.trim()) return;
  const words = { running: '操作中..', done: '添加屏蔽单位成功', failed: '添加失败', tell: showToast };
  await perform(() => blockCompany(name), words);
}

async function askToUnblock({ id, company_name }: BlockedCompany): Promise<void> {
  // Declining leaves the list untouched. A missing name is shown as an empty text instead of the
  // word null.
  if (!(await confirmed({ message: `确定解除屏蔽「${company_name ?? ''}」吗？` }))) return;
  // Passes the `id` of the entry, not its `company_id`.
  await perform(() => unblockCompany(id ?? 0), { running: '操作中..', done: '解除成功', failed: '解除失败' });
}

/** Employers who are not to see the resume. */
export const BlockedCompaniesPage = () => (
  <Page title="屏蔽单位" bottom={<PrimaryButtonBar caption="添加屏蔽单位" onClick={add} />}>
    <ResumeStateView>
      {({ company_black_list: blocked }) => (
        <div class="px-15">
          <p class="py-12 text-13 leading-[1.6] text-secondary">
            添加屏蔽单位后，你和单位招聘者将不会被相互推荐，最多可添加5个屏蔽单位
          </p>
          {!blocked?.length && <p class="py-60 text-center text-14 text-tertiary">暂无屏蔽单位</p>}
          <ul>
            {blocked?.map((company) => (
              <li key={company.id} class="flex items-center gap-10 border-b border-second text-15">
                <span class="flex-1 min-w-0 truncate">{company.company_name}</span>
                <button
                  type="button"
                  class="min-h-50 px-5 shrink-0 text-14 text-link"
                  onClick={() => void askToUnblock(company)}
                >
                  解除x
                </button>
              </li>
            ))}
          </ul>
        </div>
      )}
    </ResumeStateView>
  </Page>
);
