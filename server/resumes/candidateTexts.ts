import type { Field } from '../jobs/texts.ts';

/** Words and sentences that seeded candidates are put together from; none of them stands for a real person. */

export const surnames = [...'陈李王赵钱孙吴郑冯褚卫蒋韩沈何陆彭邵梁杜苏许唐曹袁蔡余潘程魏丁姜范方石姚谭廖邹熊金'];

const combine = (first: string, second: string) => [...first].flatMap((one) => [...second].map((two) => one + two));
export const givenNames = {
  1: combine('俊浩子志泽嘉立晨宇承景', '辉宁航博毅远恒睿川然'),
  2: combine('思佳梦欣雅若诗语芷沐清秀玉小', '怡琪妍涵萱瑶雯颖洁莹燕芳娟禾'),
};

export const majorsOf: Record<Field, readonly string[]> = {
  nursing: ['护理学', '护理学', '护理学', '助产学'],
  doctor: ['临床医学', '临床医学', '中西医临床医学', '中医学', '口腔医学', '麻醉学', '儿科学'],
  technician: ['医学检验技术', '医学影像技术', '康复治疗学', '药学', '临床药学'],
  science: ['生物制药', '药物分析', '生物技术', '基础医学', '制药工程'],
  office: ['公共事业管理（卫生）', '健康服务与管理', '卫生信息管理', '医疗保险'],
};

/** What somebody can do; `{at}` is the department, `{years}` the years there. */
export const openings = {
  fresh: ['应届毕业，在{at}实习满十个月', '刚毕业，{at}轮转期间多次得到带教老师肯定', '在校成绩前列，{at}实习表现优秀'],
  settled: ['{years}年{at}经验', '在{at}工作{years}年', '扎根{at}{years}年，业务熟练'],
};

export const strengths: Record<Field, readonly string[]> = {
  nursing: [
    '静脉穿刺一次成功率高，患者满意度常年名列科室前三',
    '熟悉呼吸机、心电监护和除颤仪的使用',
    '能独立带教实习护士，参与过科室质控',
    '应急反应快，多次参与危重患者抢救',
    '沟通耐心，善于安抚患儿和家属',
    '熟悉PICC与输液港维护',
    '能适应倒班，夜班也让人放心',
  ],
  doctor: [
    '能独立管理床位，熟悉常见病与急危重症的处理',
    '已完成规范化培训，病历书写规范',
    '每年主刀或一助手术百余台',
    '擅长慢病管理，门诊回头患者多',
    '参与多学科会诊，乐于带教年轻医生',
  ],
  technician: [
    '能独立出具报告，熟悉主流设备的质控与保养',
    '参与过实验室认可评审，记录规范',
    '做事严谨，危急值上报及时',
    '能承担夜班和急诊检查',
  ],
  science: [
    '熟悉项目申报与数据统计，英文文献阅读流畅',
    '独立搭建过方法学平台，记录可追溯',
    '跟进过三个以上多中心项目，按期交付',
    '熟悉相关法规和质量体系',
  ],
  office: [
    '熟练使用办公与统计软件，公文写作扎实',
    '熟悉医保政策与病案编码',
    '条理清楚，善于协调各科室',
    '组织过院级培训和大型活动',
  ],
};

export const skills: Record<Field, readonly string[]> = {
  nursing: ['静脉留置针、PICC维护', '心电监护、除颤', '呼吸机管理', '血液净化', '动脉采血', '伤口与造口护理'],
  doctor: ['病房管理', '急诊抢救', '超声引导穿刺', '内镜操作', '围手术期管理', '随访与慢病管理'],
  technician: ['仪器质控', '报告审核', '危急值管理', '设备日常保养'],
  science: ['细胞培养', '液相色谱分析', '统计分析', '方案撰写'],
  office: ['公文写作', '数据统计', '病案编码', '活动组织'],
};
