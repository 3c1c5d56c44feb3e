// Draws the sheet with the pictures of the chat's emoji, in the order of src/im/emoji/emojiTable.ts:
//   npm install --no-save @iconify-json/fluent-emoji-flat && npx tsx tools/make-emoji-sheet.mjs
// The drawings are free to use (MIT). A character of its own becomes a coin that shows it.
import { writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { launchBrowser } from '../scripts/launchBrowser.ts';
import { emojiTable, SHEET_COLUMNS } from '../src/im/emoji/emojiTable.ts';

const require = createRequire(import.meta.url);
const drawings = require('@iconify-json/fluent-emoji-flat/icons.json');
const names = require('@iconify-json/fluent-emoji-flat/chars.json');

const CELL = 72;

/**
 * Each entry is a token with its emoji directly behind it; white space parts the entries, so
 * neither may contain any.
 */
const pictures = `
微笑🙂 大笑😆 爱慕😍 捂脸🤦 呲牙😁 流泪😢 害羞😊 灵光一闪💡 惊呆😲 抠鼻👃 打脸🤕 眼👁️ 馒头🫓 沙雕🦅 卧槽🤯 原谅帽🎩
啤酒🍺 小龙虾🦞 开车🚗 我全都要🤲 笑哭😂 泪奔😰 我想静静🧘 哈欠🥱 震惊😱 送心🫶 困😪 what🤷 泣不成声😿 小鼓掌🙌 大金牙🦷
绿毛龟🐢 吊钱💸 皮友🤠 两开花🌺 翻斗车🚚 小鸡🐥 蘑菇🍄 虎🐯 大碗面🍜 发怒😡 酷拽😎 机智🧐 可爱🥰 偷笑🤭 石化🗿 思考🤔
吐血🩸 可怜🥺 嘘🤫 撇嘴😒 黑线😓 雾霾🌫️ 奸笑😏 得意😤 憨笑😄 抓狂😫 鼾睡😴 晕😵‍💫 衰😞 闭嘴🤐 来看我🙋 耶✌️ 笑😀
快哭了🥹 翻白眼🙄 互粉👥 鼓掌👏 委屈🙁 舔屏🤤 鄙视👎 飞吻😘 再见👋 紫薇别走🏃 求抱抱🤗 吃瓜群众🍉 绿帽子👒 黑脸🌚 汗😅
摸头😌 红脸😳 尬笑😬 做鬼脸🤪 吐🤮 敲打🔨 奋斗💪 吻💋 恐惧😨 大哭😭 针管💉 马🐴 牛🐮 药💊 祈祷🙏 赞👍 看👀 熊🐻 吐舌😛
骷髅💀 kiss😚 666🤙 玫瑰🌹 黄瓜🥒 比心🫰 给力⚡ 碰拳👊 ok👌 握手🤝 18禁🔞 刀🔪 心❤️ 伤心💔 问号❓ 吧🍸 屎💩 礼物🎁 蛋糕🍰
撒花🎊 不看🙈 炸弹💣 蛋🥚 鸟🐦 甜粽🍙 咸粽🫔 龙舟🚣 酒🍷 咸蛋🍳 喜鹊🕊️ 狗粮🦴 牛郎🧑‍🌾 织女🧵 情侣💞 情书💌 一箭穿心💘 月亮🌕
兔子🐰 花灯🏮 桂花🌼 秋叶🍁 星星⭐ 卫生纸🧻 酸柠檬🍋 鼠🐭 饺子🥟 瓜子🌻 口罩😷 致敬🫡 加油🔥 病毒🦠 烟花🎆 大闸蟹🦀 甜月饼🥮
咸月饼🍪 钱💰 买🛍️ 拼🧩 穷👛 购物车🛒 红包🧧 发财🤑 拜年🙇 鞭炮🧨 生日蛋糕🎂 气球🎈 车票🎫 飞机✈️ 照相机📷 睡觉🛌 三蹦子🛺
三轮车🚲 风筝🪁 糖果🍬 rua🐾 彩虹🌈 吐彩虹🦄 烦😣 xiaochou🤡 nianyu🐟 打工人👷 歪嘴🫤 黑大人🕴️ 封号🚫 架火🏕️ 皮了么😜 芭了么🍌
抱一下🫂 皮一下😝 穿云箭🏹`;

const pictureOf = new Map(
  pictures
    .trim()
    .split(/\s+/)
    .map((entry) => {
      // Letters and digits make the token, the rest is the picture: `666🤙` gives the key `[666]`
      // and 🤙. An entry without either part stops the script here.
      const [, token, picture] = /^([\p{L}\d]+)(.+)$/u.exec(entry);
      return [`[${token}]`, picture];
    }),
);

/**
 * Code points joined as in the package's keys: ❤️ gives `2764-fe0f` with `keep`, and `2764`
 * without. `draw` tries both, since the variation selector may be absent from a key.
 */
const hexOf = (picture, keep) =>
  [...picture]
    .map((part) => part.codePointAt(0).toString(16))
    .filter((code) => keep || code !== 'fe0f')
    .join('-');

function draw({ value }) {
  const picture = pictureOf.get(value);
  // A value without a picture loses its brackets and becomes the text of a coin.
  if (!picture) return coin(value.slice(1, -1).replace('nian', '年'));
  const name = names[hexOf(picture, true)] ?? names[hexOf(picture, false)];
  // A name may be an alias, whose parent then holds the drawing.
  const icon = drawings.icons[name] ?? drawings.icons[drawings.aliases?.[name]?.parent];
  // Stops before anything is written, so a missing drawing leaves the old sheet in place.
  if (!icon) throw new Error(`no drawing for ${value} ${picture}`);
  // An icon states its size where it differs from that of the whole set.
  return `<svg viewBox="0 0 ${icon.width ?? drawings.width} ${icon.height ?? drawings.height}">${icon.body}</svg>`;
}

/**
 * Counts the coins drawn so far, so colours follow the order of the table: the sixth coin has the
 * first colour again, and a coin put in between shifts those after it.
 */
let coins = 0;
const coinColours = ['#e5484d', '#f08c2e', '#2f6fde', '#1f8e3e', '#8a4fd3'];
const coin = (text) =>
  `<b style="background:${coinColours[coins++ % coinColours.length]};font-size:${text.length > 1 ? 26 : 38}px">${text}</b>`;

const browser = await launchBrowser();
const rows = Math.ceil(emojiTable.length / SHEET_COLUMNS);
/**
 * The viewport is exactly as large as the grid, so the screenshot is the sheet with no margin.
 */
const page = await browser.newPage({ viewport: { width: SHEET_COLUMNS * CELL, height: rows * CELL } });
// The grid fills row by row, so an entry's index in `emojiTable` decides its cell. Each entry
// needs its own `div`, or all later pictures would move.
await page.setContent(`<style>
  body { margin: 0; display: grid; grid-template-columns: repeat(${SHEET_COLUMNS}, ${CELL}px); grid-auto-rows: ${CELL}px; }
  div { padding: 3px; } svg { display: block; width: 100%; height: 100%; }
  b { display: grid; place-items: center; width: 100%; height: 100%; border-radius: 50%; color: #fff; font-family: sans-serif; }
</style>${emojiTable.map((entry) => `<div>${draw(entry)}</div>`).join('')}`);
/**
 * Keeps the ground around the drawings transparent.
 */
const png = await page.screenshot({ omitBackground: true });
/**
 * The browser also serves as the WebP encoder. Values cross into and out of the page in serialised
 * form, hence the data URL on the way in and a plain array of bytes on the way back.
 */
const webp = await page.evaluate(
  async (source) => {
    const picture = await createImageBitmap(await (await fetch(source)).blob());
    const canvas = new OffscreenCanvas(picture.width, picture.height);
    canvas.getContext('2d').drawImage(picture, 0, 0);
    const blob = await canvas.convertToBlob({ type: 'image/webp', quality: 0.8 });
    return [...new Uint8Array(await blob.arrayBuffer())];
  },
  `data:image/png;base64,${png.toString('base64')}`,
);
// This path starts from the working directory, so the script has to run in the project's root.
writeFileSync('src/im/emoji/sheet.webp', Uint8Array.from(webp));
await browser.close();
