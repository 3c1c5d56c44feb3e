import { ResponseError } from '../../net/index.ts';
import { FaceVerifyStatus } from '../../records/faceVerify.ts';
import { bool, enumeration, held, type OneOf, record, text } from '../../records/index.ts';
import { pageHolder, type Ref, StateHolder } from '../../state/index.ts';
import { FaceVerifyApi } from '../../subjects/account/FaceVerifyApi.ts';

export const FaceVerifyView = enumeration('FaceVerifyView', 'form', 'verifying', 'result');
export type FaceVerifyView = OneOf<typeof FaceVerifyView>;

class FaceVerifyState extends record('FaceVerifyState', {
  view: held<FaceVerifyView>(FaceVerifyView.form),
  certifyId: text.or(''),
  certifyUrl: text.or(''),
  /** The result is asked for by itself. */
  isPolling: bool.or(false),
  result: FaceVerifyStatus,
}) {}

const POLL_EVERY = 3000;
const MOST_POLLS = 20;
export const NOT_STARTED = '核验初始化失败，请稍后重试';

const refusal = (reason: string) => new ResponseError(400, reason);

const isFinal = (check: FaceVerifyStatus | null): check is FaceVerifyStatus =>
  check?.status === 'passed' || check?.status === 'failed';

/** Starts the check of a person's identity and learns how it ended. Name and number pass through and aren't kept. */
export class FaceVerifyController extends StateHolder<FaceVerifyState> {
  private timer: ReturnType<typeof setInterval> | undefined;
  private pollCount = 0;
  private querying = false;

  constructor(ref: Ref) {
    super(ref, new FaceVerifyState());
    ref.onDispose(() => clearInterval(this.timer));
  }

  startVerification = async (name: string, certNo: string, consented: boolean): Promise<void> => {
    const [real_name, cert_no] = [name.trim(), certNo.trim()];
    if (!real_name) throw refusal('请输入真实姓名');
    if ([...cert_no].length !== 18) throw refusal('请输入 18 位身份证号');
    if (!consented) throw refusal('请先阅读并同意《人脸核身告知同意书》');
    const current = this.begin();
    const { data } = await FaceVerifyApi.initialize(real_name, cert_no);
    if (!current()) return;
    if (!data?.certify_id || !data.certify_url) return this.checkStatus(current);
    const { certify_id: certifyId, certify_url: certifyUrl } = data;
    this.setState(this.state.with({ view: FaceVerifyView.verifying, certifyId, certifyUrl }));
    this.startPolling();
  };

  /** Nothing was started: the service may know the result already. */
  private async checkStatus(current: () => boolean): Promise<void> {
    const { data } = await FaceVerifyApi.getStatus();
    if (!current()) return;
    if (isFinal(data)) this.showResult(data);
    else throw refusal(data ? '核验状态异常，请重新发起核验' : NOT_STARTED);
  }

  private startPolling(): void {
    this.cancelPolling();
    this.pollCount = 0;
    this.setState(this.state.with({ isPolling: true }));
    this.timer = setInterval(this.onPollTick, POLL_EVERY);
  }

  private cancelPolling(): void {
    clearInterval(this.timer);
    this.setState(this.state.with({ isPolling: false }));
  }

  private onPollTick = (): void => {
    this.pollCount += 1;
    if (this.pollCount >= MOST_POLLS) this.cancelPolling();
    void this.queryResult();
  };

  queryNow = (): Promise<void> => {
    this.startPolling();
    return this.queryResult();
  };

  /** Asks how the running check ended; as long as that is open nothing changes. */
  queryResult = async (): Promise<void> => {
    const { certifyId, view } = this.state;
    if (this.querying || view !== FaceVerifyView.verifying) return;
    this.querying = true;
    try {
      const { data } = await FaceVerifyApi.query(certifyId);
      const isOpen = this.state.view === FaceVerifyView.verifying && this.state.certifyId === certifyId;
      if (isOpen && isFinal(data)) this.showResult(data);
    } catch {
      // The next query may get through.
    } finally {
      this.querying = false;
    }
  };

  private showResult(result: FaceVerifyStatus): void {
    this.cancelPolling();
    this.setState(this.state.with({ view: FaceVerifyView.result, result }));
  }

  restart = (): void => {
    this.cancelPolling();
    this.setState(new FaceVerifyState());
  };
}

export const faceVerifyProvider = pageHolder((ref) => new FaceVerifyController(ref));
