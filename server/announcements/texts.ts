import { surnames } from '../employer/texts.ts';
import { dayOf } from '../kit/time.ts';
import { type Announcement, announcementTypes } from './seeds.ts';

type Post = [department: string, post: string, people: number, education: string, profession: string, more: string];

const posts: Record<string, Post[]> = {
  '护士/护理': [
    ['急诊科', '急诊护士', 6, '大专及以上', '护理学', '持有护士执业证书，能适应夜班'],
    [
      '重症医学科',
      'ICU 护士',
      8,
      '本科及以上',
      '护理学',
      '持有护士执业证书；有三级医院重症监护工作经历者优先，年龄可放宽至 35 周岁',
    ],
    ['手术室', '手术室护士', 4, '本科及以上', '护理学、助产学', '身高、视力符合岗位要求'],
  ],
  临床医学: [
    [
      '内科',
      '心血管内科医师',
      2,
      '硕士研究生及以上',
      '内科学（心血管病）',
      '取得执业医师资格证、住院医师规范化培训合格证',
    ],
    [
      '内科',
      '呼吸与危重症医师',
      2,
      '硕士研究生及以上',
      '内科学（呼吸系病）',
      '取得执业医师资格证、住院医师规范化培训合格证',
    ],
    ['外科', '骨科医师', 1, '博士研究生', '外科学（骨外）', '有主持省级以上课题经历者优先'],
  ],
  中医: [
    ['针灸推拿科', '中医医师', 2, '本科及以上', '针灸推拿学、中医学', '取得中医执业医师资格证'],
    ['治未病中心', '中医康复医师', 1, '硕士研究生及以上', '中医学、中西医结合临床', '应届毕业生可先报名'],
  ],
  医技: [
    ['检验科', '检验技师', 3, '本科及以上', '医学检验技术', '取得检验士（师）资格证'],
    ['放射科', '影像技师', 2, '本科及以上', '医学影像技术', '取得放射医学技术资格证，能操作 CT、MR'],
  ],
  行政管理: [['院长办公室', '综合文秘', 1, '本科及以上', '公共事业管理、汉语言文学', '中共党员优先，文字功底扎实']],
  科研院校: [['中心实验室', '科研助理', 2, '硕士研究生及以上', '基础医学、生物学', '以第一作者发表过 SCI 论文']],
  其他: [['总务科', '信息系统维护员', 1, '大专及以上', '计算机类', '熟悉医院信息系统者优先']],
};

const postsOf = ({ cat_name }: Announcement): Post[] => cat_name.flatMap((name) => posts[name] ?? []);

const dateText = (time: number) => dayOf(time).replace(/^(\d+)-0?(\d+)-0?(\d+)$/, '$1年$2月$3日');

const table = (head: string[], rows: string[]) =>
  `<table border="1"><tbody><tr>${head.map((cell) => `<th>${cell}</th>`).join('')}</tr>${rows.join('')}</tbody></table>`;

const row = (cells: (string | number)[]) => `<tr>${cells.map((cell) => `<td>${cell}</td>`).join('')}</tr>`;

/** Posts of one department share its cell. */
export function postTable(announcement: Announcement): string {
  const all = postsOf(announcement);
  const rows = all.map(([department, ...rest], index) => {
    const shared = all.filter(([other]) => other === department).length;
    const isFirst = all.findIndex(([other]) => other === department) === index;
    const first = isFirst ? `<td rowspan="${shared}">${department}</td>` : '';
    return row(rest).replace('<tr>', `<tr>${first}`);
  });
  return table(['科室', '岗位名称', '人数', '学历要求', '专业要求', '其他条件'], rows);
}

function recruitmentText(announcement: Announcement): string {
  const { origin, organization, starts, ends, id } = announcement;
  const people = postsOf(announcement).reduce((sum, [, , count]) => sum + count, 0);
  return `
<p style="text-indent:2em">为加强卫生人才队伍建设，满足事业发展需要，根据事业单位公开招聘有关规定，经研究，${origin}面向社会公开招聘工作人员<strong>${people}名</strong>。现将有关事项公告如下：</p>
<p>快速查看：<a href="#posts">招聘岗位</a>　<a href="#apply">报名方式</a>　<a href="#contact">联系方式</a></p>
<h3 id="posts">一、招聘岗位及人数</h3>
${postTable(announcement)}
<p>聘用形式：${organization}。具体岗位要求以附件《岗位计划表》为准。</p>
<h3>二、应聘条件</h3>
<ol>
<li>遵守宪法和法律，品行端正，具有良好的职业道德；</li>
<li>具备岗位所需的学历、专业和执业资格，年龄一般不超过 35 周岁，具有副高级以上职称的可放宽至 45 周岁；</li>
<li>身体健康，能够坚持正常工作，适应夜班和节假日值班安排；</li>
<li>应届毕业生须在报到前取得毕业证书和学位证书。</li>
</ol>
<h3 id="apply">三、报名方式</h3>
<p>采取网上报名的方式进行，不收取报名费。</p>
<p>报名时间：${dateText(starts)}至<span style="color:#d9001b;font-weight:bold">${dateText(ends)} 17:00</span></p>
<p>报名网址：<a href="https://baoming.lanxiutong.example/${id}">https://baoming.lanxiutong.example/${id}</a></p>
<p>请将《报名表》、身份证、学历学位证书、执业资格证书扫描件合并为一个文件上传，文件名为“姓名+应聘岗位+联系电话”。</p>
<h3>四、考试与聘用</h3>
<p>考试包括笔试和面试，综合成绩按笔试 50%、面试 50% 计算。护理岗位加试操作技能。体检、考察合格者公示 7 个工作日，无异议的办理聘用手续，试用期 6 个月。</p>
<h3>五、工资待遇</h3>
<ul><li>按国家和本单位有关规定执行，缴纳五险一金；</li><li>提供夜班补贴、带薪年假和年度体检；</li><li>外地人员可申请人才公寓。</li></ul>
<h3 id="contact">六、联系方式</h3>
<p>联系人：${surnames[id % surnames.length]}老师　电话：<a href="tel:400-000-0001">400-000-0001</a></p>
<p style="text-align:right">${origin}<br>${dateText(announcement.published)}</p>`;
}

const person = (seed: number) =>
  `${surnames[seed % surnames.length]}*${[...'雨宁晨悦辰涵然怡'][Math.floor(seed / 3) % 8]}`;

function applicants(announcement: Announcement): string {
  const { type, id, published } = announcement;
  const heads: Record<number, string[]> = {
    2: ['报名序号', '姓名', '应聘岗位', '审查结果'],
    3: ['准考证号', '姓名', '应聘岗位', '考场'],
    4: ['准考证号', '姓名', '应聘岗位', '面试时间'],
    5: ['准考证号', '姓名', '应聘岗位', '笔试', '面试', '综合成绩', '名次'],
    6: ['姓名', '性别', '学历', '拟聘岗位', '综合成绩'],
  };
  const rows = postsOf(announcement).flatMap(([, post], p) =>
    [0, 1, 2].map((place) => {
      const seed = id * 7 + p * 31 + place * 5;
      const [number, name] = [`${dayOf(published).slice(0, 4)}${1000 + (seed % 9000)}`, person(seed)];
      const [written, spoken] = [88 - place * 4 - (seed % 5), 90 - place * 3 - (seed % 4)];
      const total = ((written + spoken) / 2).toFixed(1);
      if (type === 2) return row([number, name, post, place < 2 ? '通过' : '通过（需补交证书复印件）']);
      if (type === 3) return row([number, name, post, `第${1 + p}考场 ${1 + place}号`]);
      if (type === 4) return row([number, name, post, `${place < 2 ? '上午' : '下午'} ${place < 2 ? 8 + p : 2}:30`]);
      if (type === 5) return row([number, name, post, written, spoken, total, place + 1]);
      return row([name, seed % 5 === 0 ? '男' : '女', '本科', post, total]);
    }),
  );
  return table(heads[type] ?? [], rows);
}

const leads: Record<number, string> = {
  2: '经对报名人员提交的材料进行审查，现将资格审查结果公布如下。通过审查的人员请在 3 个工作日内登录报名网站确认参加考试。',
  3: '现将笔试安排通知如下。请携带身份证和准考证，提前 30 分钟到达考场，开考 15 分钟后不得入场。',
  4: '根据笔试成绩，按招聘岗位人数 1:3 的比例确定面试人选。请携带身份证原件，提前 30 分钟到候考室报到。',
  5: '现将综合成绩公示如下。对成绩有异议的，可在公示期内书面申请复核。',
  6: '经笔试、面试、体检和考察，拟聘用下列人员，现予以公示。公示期为 7 个工作日，如有异议请实名反映。',
};

const noticeText = (announcement: Announcement) => `
<p>各位考生：</p>
<p style="text-indent:2em">${leads[announcement.type]}</p>
${applicants(announcement)}
<p>咨询电话：<a href="tel:400-000-0001">400-000-0001</a>（工作日 8:30-17:00）</p>
<p style="text-align:right">${announcement.origin}<br>${dateText(announcement.published)}</p>`;

/** The HTML of an announcement, as an editor on the web site would have written it. */
export const textOf = (announcement: Announcement): string =>
  announcementTypes[announcement.type] === '招聘公告' ? recruitmentText(announcement) : noticeText(announcement);

export const applicationForm = ({ title }: Announcement) => `
<h2 style="text-align:center">${title.replace(/公告$/, '')}报名表</h2>
${table(
  ['姓名', '', '性别', ''],
  ['出生年月|民族', '学历|学位', '毕业院校|专业', '执业资格|职称', '联系电话|邮箱', '应聘岗位|是否服从调剂'].map(
    (pair) => row(pair.split('|').flatMap((label) => [label, '　　　　　　　'])),
  ),
)}
<p>本人承诺以上信息真实有效。　　签名：　　　　　　日期：</p>`;
