/*
 * Draws the sample pictures that illustrate the benefits. The contents are fixed, so they need no
 * props, no loading and no login. benefits.ts names these components beside their captions, and
 * BenefitExamples draws them in a frame marked 示例. Picture gives them a common ground, and Bar
 * draws a labelled share; its width and its printed value are separate props that have to be kept
 * in step by hand.
 */
import type { ComponentChildren } from 'preact';
import { Icon } from '../../ui/Icon.tsx';

// Small examples of what people get, drawn with the app's own means: they are right in both themes and weigh nothing.

const Bar = ({ label, share, value }: { label: string; share: number; value: string }) => (
  <div class="flex items-center gap-8 text-12">
    <span class="w-64 shrink-0 text-secondary">{label}</span>
    <span class="grow h-8 rounded-4 bg-second overflow-hidden">
      <span class="block h-full rounded-4 bg-linear-to-r from-[#3f60ba] to-report" style={{ width: `${share}%` }} />
    </span>
    <b class="w-48 shrink-0 text-right font-semibold">{value}</b>
  </div>
);

/**
 * Hidden from screen readers, which would otherwise read invented figures as facts; the caption is
 * outside and stays readable. Nothing that takes the focus belongs in here.
 */
const Picture = ({ children }: { children: ComponentChildren }) => (
  <div aria-hidden="true" class="p-15 flex flex-col gap-10 rounded-6 bg-surface leading-[1.4]">
    {children}
  </div>
);

/**
 * The scores are out of 100, so share and value are the same number.
 */
export const DiagnosisDemo = () => (
  <Picture>
    <p class="flex items-baseline gap-4 text-13">
      <b class="text-28 leading-none text-report">86</b>分<span class="text-12 text-tertiary">超过 78% 的护理简历</span>
    </p>
    <Bar label="完整度" share={94} value="94" />
    <Bar label="逻辑性" share={88} value="88" />
    <Bar label="岗位匹配" share={72} value="72" />
  </Picture>
);

/**
 * Before and after: the struck-out sentence, then its polished form. The {' '} keeps the space
 * before the bold figure, which JSX would drop at the line break.
 */
export const PolishDemo = () => (
  <Picture>
    <p class="text-12 text-tertiary line-through">负责病房护理工作，完成领导交办的任务。</p>
    <p class="text-13">
      <Icon name="sparkles" size={14} class="inline mr-4 align-[-2px] text-report" />
      独立管理 <b class="text-report">12 张</b>床位的责任制护理，全年无护理差错，患者满意度{' '}
      <b class="text-report">98%</b>。
    </p>
  </Picture>
);

/**
 * The sentences double as keys and so must differ.
 */
export const AdviceDemo = () => (
  <Picture>
    {['补充 PICC 置管、气管切开护理等操作例数', '把“急诊轮转 6 个月”写进最近一段经历', '执业证书与职称放到第一屏'].map(
      (text) => (
        <p key={text} class="flex gap-8 text-12">
          <Icon name="checkCircle" size={16} class="text-report" />
          {text}
        </p>
      ),
    )}
  </Picture>
);

/**
 * The widths are shares of the 46 who applied: 32 of 46 is about 70%, 9 of 46 about 20%.
 */
export const ProgressDemo = () => (
  <Picture>
    <Bar label="已投递" share={100} value="46 人" />
    <Bar label="已查看" share={70} value="32 人" />
    <Bar label="进入下轮" share={20} value="9 人" />
    <p class="text-12 text-secondary">
      你在这里：<b class="text-report">已查看，等待回复</b>
    </p>
  </Picture>
);

/**
 * The shares are cumulative, as 30 days include the first 7, so the second can't be below the
 * first.
 */
export const PaceDemo = () => (
  <Picture>
    <p class="text-13">
      这家单位平均 <b class="text-20 text-report">3</b> 天处理一份简历
    </p>
    <Bar label="7 天内" share={86} value="86%" />
    <Bar label="30 天内" share={98} value="98%" />
  </Picture>
);

/**
 * A row holds job, place and number of applicants, in this order, since it is taken apart by
 * position. The job is the key. A long place is cut off, so that the number stays in sight.
 */
export const QuieterJobsDemo = () => (
  <Picture>
    {[
      ['急诊科护士', '二级综合医院', 6],
      ['手术室护士', '三级专科医院', 11],
      ['社区护士', '社区卫生服务中心', 3],
    ].map(([job, place, people]) => (
      <p key={job} class="flex items-center gap-8 text-12">
        <b class="font-semibold">{job}</b>
        <span class="grow min-w-0 truncate text-tertiary">{place}</span>
        <span class="text-report">{people} 人投递</span>
      </p>
    ))}
  </Picture>
);

/**
 * 70/99 is the ratio of an A4 sheet, 210 by 297. The sheets stay white in both themes, as paper
 * would. Colours and widths are inline styles because they come from values, for which no class
 * exists beforehand. They are keys as well, so none may occur twice in its list.
 */
export const TemplatesDemo = () => (
  <Picture>
    <div class="grid grid-cols-3 gap-10">
      {['#2f6fde', '#0f8f7e', '#3a2f1c'].map((colour) => (
        <div key={colour} class="aspect-70/99 p-6 flex flex-col gap-5 rounded-4 border border-outline bg-white">
          <span class="h-16 rounded-2" style={{ background: colour }} />
          {[90, 70, 96, 60, 84, 50].map((width) => (
            <span key={width} class="h-3 rounded-2 bg-[#d5dae3]" style={{ width: `${width}%` }} />
          ))}
        </div>
      ))}
    </div>
  </Picture>
);
