import { useState } from 'preact/hooks';
import { goToLocation, pushPage, useHolder, useResumed, useRoute, useWatch } from '../../pages/index.ts';
import type { FaceVerifyStatus } from '../../records/faceVerify.ts';
import { FaceVerifyNoticePage } from '../../subjects/agreements/pages.ts';
import { CheckMark } from '../../ui/choices.tsx';
import { Icon } from '../../ui/Icon.tsx';
import { Page } from '../../ui/Page.tsx';
import { PageHeading } from '../../ui/PageHeading.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { perform } from '../../ui/perform.ts';
import { TextField, type TextFieldProps } from '../../ui/TextField.tsx';
import { DisplayNamePage } from '../pages.ts';
import { type FaceVerifyController, FaceVerifyView, faceVerifyProvider, NOT_STARTED } from './FaceVerifyController.ts';
import { FaceVerifyFrame } from './FaceVerifyFrame.tsx';

interface Props {
  /** Where it leads afterwards; otherwise back to the page that opened it. */
  next?: string;
}

/** A recruiter proves who they are, with name, identity number and face. */
export function FaceVerifyConsentPage({ next }: Props) {
  const route = useRoute();
  const controller = useHolder(faceVerifyProvider);
  const { view, result } = useWatch(faceVerifyProvider);
  const form = useState({ name: '', certNo: '', consented: false });
  useResumed(() => void controller.queryResult());

  const start = ({ name, certNo, consented }: Form) =>
    perform(() => controller.startVerification(name, certNo, consented), { running: '', otherwise: NOT_STARTED });

  if (view === FaceVerifyView.form) return <IdentityForm form={form} onStart={start} />;
  if (view === FaceVerifyView.verifying) return <VerifyingView controller={controller} />;
  return (
    <Page title="身份核验">
      <ResultView
        result={result}
        onRestart={controller.restart}
        onLeave={() => (next ? goToLocation(next) : route.close())}
      />
    </Page>
  );
}

interface Form {
  name: string;
  certNo: string;
  consented: boolean;
}

interface FormProps {
  form: [Form, (form: Form) => void];
  onStart: (form: Form) => unknown;
}

const IdentityForm = ({ form: [form, setForm], onStart }: FormProps) => (
  <Page background="subtle" bottom={<PrimaryButtonBar caption="开始核验" onClick={() => onStart(form)} />}>
    <div class="px-15 pb-20">
      <PageHeading title="身份核验" subtitle="提交单位认证前，请先完成经营者身份核验" />
      <section class="my-16 p-12 rounded-8 bg-tint text-12 leading-[1.6] text-secondary">
        <p class="mb-8 flex items-center gap-6 text-primary">
          <Icon name="checkCircle" size={16} class="text-link" />
          为保障认证信息真实有效，需通过支付宝完成人脸核验
        </p>
        <p>1. 本平台不存储您的完整身份证号，仅保留前 6 位与后 4 位用于核验展示；</p>
        <p>2. 人脸数据由支付宝官方实人认证服务处理，本平台不留存人脸图像。</p>
      </section>
      <section class="px-16 rounded-8 bg-surface divide-y divide-second">
        <IdentityField
          label="真实姓名"
          hint="与身份证姓名一致"
          maxLength={30}
          value={form.name}
          onChange={(name) => setForm({ ...form, name })}
        />
        <IdentityField
          label="身份证号"
          hint="18 位身份证号码"
          maxLength={18}
          value={form.certNo}
          onChange={(certNo) => setForm({ ...form, certNo })}
        />
      </section>
      <div class="mt-6 flex flex-wrap items-center text-12">
        <button
          type="button"
          aria-pressed={form.consented}
          class="min-h-44 flex items-center gap-6 text-tertiary"
          onClick={() => setForm({ ...form, consented: !form.consented })}
        >
          <CheckMark checked={form.consented} />
          我已阅读并同意
        </button>
        <button type="button" class="min-h-44 text-on-tint" onClick={() => void pushPage(<FaceVerifyNoticePage />)}>
          《人脸核身告知同意书》
        </button>
      </div>
    </div>
  </Page>
);

const IdentityField = ({
  label,
  ...field
}: Pick<TextFieldProps, 'label' | 'hint' | 'maxLength' | 'value' | 'onChange'>) => (
  <TextField
    look="bare"
    class="py-5"
    label={label}
    leading={<span class="shrink-0 pr-12 text-15">{label}</span>}
    clearable={false}
    {...field}
  />
);

function VerifyingView({ controller }: { controller: FaceVerifyController }) {
  const { certifyUrl, isPolling } = useWatch(faceVerifyProvider);
  return (
    <Page
      title="身份核验"
      divider
      bottom={
        <section class="shrink-0 pt-12 px-15 border-t border-second text-center text-12 text-secondary">
          <p role="status">
            {isPolling
              ? '在支付宝完成刷脸后将自动查询结果，也可点击按钮立即查询'
              : '暂时未查询到核验结果，请确认已在支付宝完成刷脸后再次查询'}
          </p>
          <div class="-mx-15">
            <PrimaryButtonBar
              caption={isPolling ? '我已完成认证，查询结果' : '再次查询核验结果'}
              onClick={controller.queryNow}
            />
          </div>
          <button type="button" class="min-h-44 active:opacity-60" onClick={controller.restart}>
            遇到问题，重新核验
          </button>
        </section>
      }
    >
      <FaceVerifyFrame address={certifyUrl} />
    </Page>
  );
}

interface ResultProps {
  result: FaceVerifyStatus | null;
  onRestart: () => void;
  onLeave: () => void;
}

function ResultView({ result, onRestart, onLeave }: ResultProps) {
  const passed = result?.status === 'passed';
  const facts = [
    ['姓名', result?.real_name],
    ['证件号', result?.cert_no_masked],
  ];
  const openDisplayName = async () => {
    if (await pushPage<boolean>(<DisplayNamePage />)) onLeave();
  };
  return (
    <div class="pt-48 pb-20">
      <section class={`mx-15 mb-32 p-20 flex flex-col items-center rounded-8 ${passed ? 'bg-good/8' : 'bg-urgent/8'}`}>
        <div class={`mb-16 flex flex-col items-center gap-12 ${passed ? 'text-good' : 'text-urgent'}`}>
          <Icon name={passed ? 'checkCircle' : 'warning'} size={40} />
          <h2 class="text-20 font-semibold leading-[1.3]">{passed ? '身份核验通过' : '核验未通过'}</h2>
        </div>
        {passed ? (
          facts.map(([label, value]) => (
            <p key={label} class="py-4 text-14 break-all">
              <span class="text-tertiary">{label}：</span>
              {value}
            </p>
          ))
        ) : (
          <p class="text-13 text-secondary text-center">{result?.fail_reason || '核身未通过，请重试或联系客服'}</p>
        )}
      </section>
      {passed ? (
        <div class="flex flex-col">
          <PrimaryButtonBar caption="设置对外展示姓名" onClick={openDisplayName} />
          <button type="button" class="min-h-44 text-14 text-tertiary active:opacity-60" onClick={onLeave}>
            暂不设置，返回
          </button>
        </div>
      ) : (
        <PrimaryButtonBar caption="重新核验" onClick={onRestart} />
      )}
    </div>
  );
}
