/*
 * Puts toasts, loading covers, dialogs, sheets and phone permissions behind buttons, so that each
 * can be tried by hand. Every button runs one function, and most of these open a single overlay.
 * Where an overlay gives a result, the function awaits it and reports it in a toast, which makes
 * the answer visible. The permission buttons differ in that they first write the shared answer the
 * simulated phone will give, then make the request.
 */
import { pause } from '../../platform/host.ts';
import { type PermissionStatus, permissionAnswer } from '../../platform/permissions.ts';
import { showAppDialog, showDialogRoute } from '../../ui/dialog.tsx';
import { PermissionHelper } from '../../ui/PermissionHelper.tsx';
import { showPosterShareSheet } from '../../ui/PosterShareSheet.tsx';
import { showPhoneCallDialog } from '../../ui/phoneCall.tsx';
import { showBottomActionSheet, showModalSheet, showTitledBottomSheet } from '../../ui/sheet.tsx';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import {
  hideLoading,
  showCenterToast,
  showCustomToast,
  showLoading,
  showLoadingText,
  showToast,
} from '../../ui/toast.tsx';
import { Sample } from './Sample.tsx';

/**
 * The result of run is dropped, so the button receives undefined even where run is async and lasts
 * until a dialog is answered. Without that, the button would be handed a promise that stays
 * pending for as long as the overlay is open.
 */
const Try = ({ label, run }: { label: string; run: () => unknown }) => (
  <ThemedButton kind="outlined" label={label} onClick={() => void run()} />
);

/**
 * The sentence has 37 characters, so 14 repeats make 518. The titled sheet cuts this to 180, and
 * the tallest one repeats it 4 times for 2072, so one constant serves short, long and overlong
 * content.
 */
const longText = '这份简历还没有保存。现在离开，刚才填写的工作经历、教育经历和证书都会丢失。'.repeat(14);

/** As if the phone had never asked. */
async function askForCamera(answer: PermissionStatus) {
  // Both fields belong to a shared object and are written before the request. Emptying given keeps
  // an answer from an earlier press out of this one, and next then decides how this request goes.
  permissionAnswer.given = {};
  permissionAnswer.next = answer;
  // The toast is in the callback, so it appears only if the helper calls it. Nothing is done here
  // for a refusal; what the user sees then is up to the helper.
  await PermissionHelper.requestCamera(() => showToast('可以拍照了'));
}

export function OverlaySection() {
  return (
    <>
      <Sample name="Toasts">
        <Try label="Toast" run={() => showToast('已收藏该职位')} />
        <Try
          label="Long toast"
          run={() => showToast('网络不太稳定，投递没有成功。请检查网络后再试一次，已填写的内容不会丢失。')}
        />
        <Try label="Centre" run={() => showCenterToast('请先选择期望城市')} />
        <Try
          label="Own view"
          run={() =>
            showCustomToast(
              <div class="toast px-20 py-12">
                职位已发布
                <br />
                审核通过后求职者可见
              </div>,
            )
          }
        />
      </Sample>
      <Sample name="Loading">
        <Try label="600 ms" run={showLoading} />
        <Try
          label="With caption"
          run={() => {
            // No real work is running, so a timer plays its part and ends the cover through the
            // shared hideLoading. The button after this one does it differently: it calls
            // showLoadingText at once and gives the function it returns to the timer.
            showLoadingText('加载中...');
            setTimeout(hideLoading, 2500);
          }}
        />
        <Try label="Without caption" run={() => setTimeout(showLoadingText(''), 2500)} />
      </Sample>
      <Sample name="Dialogs">
        <Try
          label="Question"
          run={() =>
            showAppDialog({
              title: '删除这段经历？',
              message: '删除后无法恢复，投递过的单位仍能看到旧的简历。',
              cancelText: '取消',
              confirmText: '删除',
              // The callback is given close and decides when to use it. The 1200 ms pause stands
              // for a request, and the dialog is told to close only afterwards, so the toast about
              // the deletion doesn't come while the question is still being worked on.
              onConfirm: async (close) => {
                await pause(1200);
                close();
                showToast('已删除');
              },
            })
          }
        />
        <Try label="Message only" run={() => showAppDialog({ message: '简历已提交，请等待审核' })} />
        <Try
          label="Must answer"
          run={() => showAppDialog({ title: '温馨提示', message: '请先同意用户协议', dismissible: false })}
        />
        <Try
          label="Long text"
          run={() => showAppDialog({ title: '离开页面？', message: longText, cancelText: '留下', confirmText: '离开' })}
        />
        <Try
          label="Own dialog"
          run={async () => {
            // The function builds the dialog's content and receives close; the value passed to
            // close is what the await yields. Pressing the first button gives 满意, and the toast
            // repeats it.
            const answer = await showDialogRoute<string>((close) => (
              <div class="w-285 p-24 rounded-12 bg-surface flex flex-col gap-12">
                <ThemedButton label="满意" onClick={() => close('满意')} />
                <ThemedButton kind="outlined" label="一般" onClick={() => close('一般')} />
              </div>
            ));
            // Covers leaving without a choice, where the answer is null or undefined.
            showToast(answer ?? '没有选择');
          }}
        />
      </Sample>
      <Sample name="Sheets">
        <Try
          label="Titled"
          run={() =>
            showTitledBottomSheet(() => <p class="px-15 pb-20 text-secondary">{longText.slice(0, 180)}</p>, '职位说明')
          }
        />
        <Try
          label="As tall as it gets"
          run={() => showTitledBottomSheet(() => <p class="px-15 pb-20">{longText.repeat(4)}</p>, '很长的内容')}
        />
        <Try
          label="Actions"
          run={() =>
            showBottomActionSheet([
              { label: '拍照', onClick: () => showToast('拍照') },
              { label: '从相册选择', onClick: () => showToast('从相册选择') },
              { label: '删除照片', onClick: () => showToast('删除照片'), danger: true },
            ])
          }
        />
        <Try
          label="With a result"
          run={async () => {
            // Works like the dialog above, with rows made from a list: a tap on 宁波 calls close
            // with that name, and city becomes 宁波. The names also serve as keys, so they must
            // differ from one another.
            const city = await showModalSheet<string>((close) =>
              ['杭州', '宁波', '温州'].map((one) => (
                <button key={one} type="button" class="sheet-row" onClick={() => close(one)}>
                  {one}
                </button>
              )),
            );
            showToast(city ?? '没有选择');
          }}
        />
      </Sample>
      <Sample name="The phone">
        <Try label="Camera, granted" run={() => askForCamera('granted')} />
        <Try label="Camera, refused" run={() => askForCamera('permanentlyDenied')} />
        <Try label="Call" run={() => showPhoneCallDialog({ name: '王护士长', phone: '13800000000' })} />
        <Try label="Call, bad number" run={() => showPhoneCallDialog({ name: '王护士长', phone: '无' })} />
        <Try
          label="Share"
          run={() =>
            showPosterShareSheet((scene, close) => {
              // The sheet is told to close before the toast is raised, so the message isn't shown
              // over a sheet that is still meant to be open.
              close();
              showToast(scene);
            })
          }
        />
      </Sample>
    </>
  );
}
