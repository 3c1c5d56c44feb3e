import { errorText } from '../../net/index.ts';
import { bool, record, text } from '../../records/index.ts';
import type { AiQuota } from '../../records/writing.ts';
import { type Ref, StateHolder } from '../../state/index.ts';
import { AiTextApi, isSuccess } from './AiTextApi.ts';

export interface PolishMode {
  readonly key: string;
  readonly label: string;
}

export const polishModes: readonly PolishMode[] = [
  { key: 'polish', label: '润色' },
  { key: 'simplify', label: '简化' },
  { key: 'expand', label: '扩展' },
  { key: 'summarize', label: '总结' },
];

export interface PolishRequest {
  mode: PolishMode;
  contentType: string;
  text: string;
  maxLength: number;
  onQuota: (quota: AiQuota) => void;
  /** Today's uses are spent. */
  onLimitReached: () => void;
}

class AiPolishState extends record('AiPolishState', { isBusy: bool.or(true), result: text, error: text }) {}

const FAILED = 'AI 生成失败，请稍后重试';

function newTraceId(): string {
  const microseconds = Math.floor((performance.now() * 1000) % 1000);
  return `trace_${Date.now()}_${microseconds}`;
}

/** One text and what the AI makes of it; asks again as often as one likes. */
export class AiPolishNotifier extends StateHolder<AiPolishState> {
  constructor(
    ref: Ref,
    private readonly request: PolishRequest,
  ) {
    super(ref, new AiPolishState());
  }

  generate = async (): Promise<void> => {
    const current = this.begin();
    const { mode, contentType, text, maxLength, onQuota } = this.request;
    const call = new AbortController();
    this.ref.onDispose(() => call.abort());
    this.setState(new AiPolishState({ isBusy: true }));
    const body = {
      content_type: contentType,
      action: mode.key,
      content: text,
      max_length: maxLength,
      trace_id: newTraceId(),
    };
    try {
      const reply = await AiTextApi.generate(body, call.signal);
      if (!current()) return;
      if (!isSuccess(reply) || !reply.data) return this.fail(reply.msg);
      onQuota(reply.data.quota);
      const { text: result } = reply.data;
      if (result.trim()) this.setState(new AiPolishState({ isBusy: false, result }));
      else this.fail('AI 未生成有效内容，请重试');
    } catch (failure) {
      if (current()) this.fail(errorText(failure, FAILED));
    }
  };

  private fail(message: string) {
    if (message.includes('已达上限')) this.request.onLimitReached();
    else this.setState(new AiPolishState({ isBusy: false, error: message || FAILED }));
  }
}
