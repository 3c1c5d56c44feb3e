import type { DiagnosisReportResult } from '../records/diagnosis.ts';
import { isBeingDiagnosed } from './resumeTexts.ts';

const INTERVAL = 30_000;
const MOST_LOADS = 6;

/** Loads the resume now and then while its diagnosis is being written, and gives up after a few minutes. */
export class DiagnosisPolling {
  private timer: ReturnType<typeof setInterval> | undefined;
  private count = 0;

  constructor(private readonly load: () => unknown) {}

  follow(diagnosis: DiagnosisReportResult | null | undefined): void {
    if (isBeingDiagnosed(diagnosis)) {
      this.timer ??= setInterval(() => this.poll(), INTERVAL);
    } else {
      this.stop();
      this.count = 0;
    }
  }

  stop(): void {
    clearInterval(this.timer);
    this.timer = undefined;
  }

  private poll(): void {
    this.count++;
    if (this.count > MOST_LOADS) this.stop();
    else this.load();
  }
}
