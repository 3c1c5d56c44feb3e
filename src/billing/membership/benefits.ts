/*
 * Holds what the app says about each benefit of the membership: texts, icons and the components
 * that illustrate it. The hero section makes a card of each entry, in the order of the list, and a
 * benefit's key leads on to its own page. The demos are stored as components, not as rendered
 * elements, and are drawn when BenefitExamples shows them. The rows of the comparison table are
 * written separately in comparison.ts, so a new entry here adds a card but no row there.
 */
import type { ComponentType } from 'preact';
import type { IconName } from '../../ui/Icon.tsx';
import {
  AdviceDemo,
  DiagnosisDemo,
  PaceDemo,
  PolishDemo,
  ProgressDemo,
  QuieterJobsDemo,
  TemplatesDemo,
} from './demos.tsx';

/**
 * The type leaves the number of lines open, unlike a card's summary, which has exactly two.
 */
export interface BenefitFeature {
  icon: IconName;
  title: string;
  lines: string[];
}

/**
 * What is optional may be left out; the lists are required but may be empty, so readers can map
 * over them without a check.
 */
export interface VipBenefit {
  /**
   * Serves as the card's key and as the parameter of the benefit's route, so it must be unique,
   * and a change also changes what that route receives.
   */
  key: string;
  /**
   * Stays on one line on a narrow card, so it has to be short; page.heading has room for more, as
   * in AI诊断+润色 against AI简历诊断+润色.
   */
  title: string;
  icon: IconName;
  /** Two lines, for its card among the others. */
  summary: [string, string];
  page: { heading: string; subtitle: string; slogan: string; badge: string };
  /** What members have of it, in a few words. */
  intro?: { title: string; text: string };
  /** Also sold without a membership, by the use. */
  pack?: { group: string; unit: string; memberNote: string };
  /**
   * Empty for resume_template.
   */
  features: BenefitFeature[];
  /**
   * The caption is also the key, so it must differ within a benefit. Demo must get by without
   * props.
   */
  demos: { caption: string; Demo: ComponentType }[];
  /**
   * Words in place of pictures: weekly has no demos and three points, while the other entries have
   * demos and no points.
   */
  points: string[];
  notes: string[];
  footnote?: string;
  /** Is itself a list of templates. */
  isTemplates?: boolean;
}

/**
 * Used by three of the entries. resume_template words its refund note itself, so a change here
 * doesn't reach it.
 */
const NO_REFUND = '此商品为虚拟商品，一旦购买，不支持退费；';
/**
 * Part of the notes of all four entries, so one edit changes them together.
 */
const HELP = '使用过程中如遇问题，请前往「岚岫通App-我的-联系客服」处咨询。';
/**
 * The footnote of ai_polish and resume_template; the other two have none.
 */
const BY_AI = '内容由 AI 生成，仅供参考';

/** What the membership brings, in the order of its display. */
export const vipBenefitList: VipBenefit[] = [
  {
    key: 'ai_polish',
    title: 'AI诊断+润色',
    icon: 'sparkles',
    summary: ['5秒AI全文诊断', '秒变高分简历'],
    page: {
      heading: 'AI简历诊断+润色',
      subtitle: '提升简历竞争力',
      slogan: 'AI智能引擎重塑你的职业优势',
      badge: 'OFFER',
    },
    pack: { group: 'RESUME_DIAGNOSIS', unit: 'AI 诊断+润色', memberNote: '含AI诊断润色' },
    features: [
      {
        icon: 'sparkles',
        title: 'AI 简历诊断',
        lines: ['AI诊断简历全文，一键生成简历评分', '综合评估简历优势，生成优化建议'],
      },
      {
        icon: 'edit',
        title: 'AI 内容润色',
        lines: ['AI优化工作经历、项目成果等重点模块', '强化数据呈现，提炼岗位关键词，提升匹配率'],
      },
    ],
    demos: [
      { caption: 'AI 智能解析简历，多维度评分，精准识别优势短板', Demo: DiagnosisDemo },
      { caption: 'AI 润色工作经历及自我评价，强化数据，精准表达', Demo: PolishDemo },
      { caption: 'AI 深度洞察，助您快速提升职业竞争力', Demo: AdviceDemo },
    ],
    points: [],
    notes: [
      'AI 次数可用于「AI 简历诊断」和「AI 润色」，每次使用均会消耗 1 次 AI；',
      'AI 次数有效期为购买后的 365 天（不含购买当天），过期未使用权益则会失效；',
      NO_REFUND,
      HELP,
    ],
    footnote: BY_AI,
  },
  {
    key: 'insight',
    title: '投递透视',
    icon: 'report',
    summary: ['看投递进度', '与单位处理节奏'],
    page: {
      heading: '投递透视',
      subtitle: '看清投递进度',
      slogan: '看清单位处理节奏，找到更合适的机会',
      badge: '透视',
    },
    features: [
      {
        icon: 'trend',
        title: '投递进度',
        lines: ['这个岗位多少人投了、多少人进了下一轮', '对标同岗位竞争者，判断自己的位置'],
      },
      {
        icon: 'clock',
        title: '单位节奏',
        lines: ['这家单位多快处理简历、多久给反馈', '结合处理节奏判断是否值得等待'],
      },
    ],
    demos: [
      { caption: '投递进度：多少人投了、多少人进了下一轮', Demo: ProgressDemo },
      { caption: '单位节奏：这家单位多快处理简历', Demo: PaceDemo },
      { caption: '替代建议：看看竞争更小的同类岗位', Demo: QuieterJobsDemo },
    ],
    points: [],
    notes: [
      '投递透视仅在会员有效期内可用，到期后不再展示；',
      '透视数据以单位实际处理进度为准，仅供参考；',
      NO_REFUND,
      HELP,
    ],
  },
  {
    key: 'weekly',
    title: '投递周报',
    icon: 'trend',
    summary: ['每周投递进展', '三指标跟踪'],
    page: {
      heading: '投递周报',
      subtitle: '每周看清投递进展',
      slogan: '三个指标：超过一周未初筛、建议跟进、同类可投',
      badge: '周报',
    },
    intro: { title: '每周看清投递进展', text: '三个指标：超过一周未初筛、建议跟进、同类可投' },
    features: [
      {
        icon: 'clock',
        title: '超时未初筛',
        lines: ['投递满 7 天仍未被查看的岗位单独列出', '该跟进时提醒你，不让机会静静错过'],
      },
      {
        icon: 'bell',
        title: '建议跟进',
        lines: ['单位已表示合适但尚未约面试的岗位', '提示下一步动作，让沟通不断档'],
      },
    ],
    demos: [],
    points: [
      '超时未初筛：投递满 7 天仍未被查看',
      '建议跟进：单位已表示合适但尚未约面试',
      '同类可投：竞争更小的同类在招岗位',
    ],
    notes: ['投递周报每周生成 1 份，可在会员中心查看；', '周报按自然周统计，数据仅供参考；', NO_REFUND, HELP],
  },
  {
    key: 'resume_template',
    title: '简历模板',
    icon: 'document',
    summary: ['海量精美模板', '免费使用'],
    page: {
      heading: '简历模板',
      subtitle: '打造出色医疗简历',
      slogan: '开通VIP会员，多款简历模板免费用',
      badge: '模板',
    },
    intro: { title: '海量简历模板，快速出稿', text: '覆盖不同岗位与风格，支持一键套用与编辑' },
    features: [],
    demos: [{ caption: '会员有效期内可免费使用全部付费模板', Demo: TemplatesDemo }],
    points: [],
    notes: ['简历模板在会员有效期内可免费使用；', '此商品为虚拟商品，一旦购买，不支持退款。', HELP],
    footnote: BY_AI,
    isTemplates: true,
  },
];
