/** The names travel inside message texts, in brackets; the codes name the pictures. */
const names = `
微笑 1, 大笑 21, 爱慕 2, 捂脸 3, 呲牙 4, 流泪 5, 害羞 6, 灵光一闪 7, 惊呆 8, 抠鼻 9, 打脸 10, 眼 eye, 馒头 mantou, 沙雕 11, 卧槽 12,
原谅帽 13, 啤酒 14, 小龙虾 15, 开车 16, 我全都要 17, 笑哭 18, 泪奔 19, 我想静静 20, 哈欠 22, 震惊 23, 送心 24, 困 25, what 26,
泣不成声 27, 小鼓掌 28, 大金牙 29, 绿毛龟 30, 吊钱 31, 皮友 32, 两开花 33, 翻斗车 34, 小鸡 35, 蘑菇 36, 虎 37, 大碗面 38, 发怒 39,
酷拽 40, 机智 41, 可爱 42, 偷笑 43, 石化 44, 思考 45, 吐血 46, 可怜 47, 嘘 48, 撇嘴 49, 黑线 50, 雾霾 51, 奸笑 52, 得意 53,
憨笑 54, 抓狂 55, 鼾睡 56, 晕 57, 衰 58, 闭嘴 59, 来看我 60, 耶 61, 笑 62, 快哭了 63, 翻白眼 64, 互粉 65, 鼓掌 66, 委屈 67,
舔屏 68, 鄙视 69, 飞吻 70, 再见 71, 紫薇别走 72, 求抱抱 73, 吃瓜群众 74, 绿帽子 75, 黑脸 76, 汗 77, 摸头 78, 红脸 79, 尬笑 80,
做鬼脸 81, 吐 82, 敲打 83, 奋斗 84, 吻 85, 恐惧 86, 大哭 87, 针管 88, 马 89, 牛 90, 药 91, 祈祷 92, 赞 93, 看 95, 熊 96,
吐舌 97, 骷髅 98, kiss 99, 666 100, 玫瑰 101, 黄瓜 102, 比心 103, 给力 104, 碰拳 105, ok 106, 握手 107, 18禁 108,
刀 109, 心 110, 伤心 111, 问号 112, 吧 113, 屎 114, 礼物 115, 蛋糕 116, 撒花 117, 不看 118, 炸弹 119, 蛋 120, 鸟 121,
甜粽 122, 咸粽 123, 龙舟 124, 酒 125, 咸蛋 126, 喜鹊 127, 狗粮 128, 牛郎 129, 织女 130, 情侣 131, 情书 132, 一箭穿心 133,
月亮 134, 兔子 135, 花灯 136, 桂花 137, 秋叶 138, 星星 139, 卫生纸 140, 酸柠檬 lingmeng, 鼠 141, 饺子 142, 瓜子 143, 口罩 144,
致敬 145, 加油 146, 病毒 147, 两 148, 周 149, 年 nian-nian, 岁 150, 生 151, 快 152, 乐 153, 中 154, 秋 155, 团 156,
圆 157, 烟花 158, 大闸蟹 159, 甜月饼 160, 咸月饼 161, 钱 162, 买 163, 拼 164, 穷 165, 购物车 166, 国 167, 庆 168, 快快 169,
乐乐 170, 皮 171, 友 172, 新 173, nian nian, 有 you-you, 好 174, 运 175, 红包 176, 发财 177, 拜年 178, 福 179,
鞭炮 180, 生日蛋糕 181, 气球 182, 车票 183, 飞机 184, 照相机 185, 睡觉 186, 三蹦子 187, 三轮车 188, 风筝 189, 糖果 190, rua 191,
彩虹 192, 吐彩虹 94, 烦 193, xiaochou 194, nianyu 195, 打工人 196, 歪嘴 197, 黑大人 198, 封号 199, 架火 200, 皮了么 201,
芭了么 202, 今 203, 刷 204, 这 205, 抱一下 206, 皮一下 207, 穿云箭 chuanyunjian`;

interface ChatEmoji {
  readonly code: string;
  readonly value: string;
}

/** The chat's emoji, in the order in which they are offered. */
export const emojiTable: readonly ChatEmoji[] = names
  .trim()
  .split(/,\s/)
  .map((entry) => {
    const [name, code = ''] = entry.split(' ');
    return { code, value: `[${name}]` };
  });

const codeByName = new Map(emojiTable.map(({ code, value }) => [value, code]));
export const emojiCodeByName = (value: string): string | undefined => codeByName.get(value);

/** All pictures stand on one sheet, row by row. */
export const SHEET_COLUMNS = 16;
export const SHEET_ROWS = Math.ceil(emojiTable.length / SHEET_COLUMNS);
const places = new Map(emojiTable.map(({ code }, place) => [code, place]));
export const placeOnSheet = (code: string): number => places.get(code) ?? 0;
