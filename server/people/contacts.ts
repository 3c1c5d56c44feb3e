import { candidateImUid } from '../../src/records/imAccounts.ts';
import { drawnPicture } from '../kit/pictures.ts';

const surnames = [...'陈李王赵钱孙吴郑冯褚卫蒋韩'];
const givenNames = ['思雨', '海燕', '佳怡', '俊杰', '静', '梦琪', '丽娟', '一诺'];
const nurses = Array.from({ length: 56 }, (_, i) => {
  const round = Math.floor(i / surnames.length);
  return `${surnames[i % surnames.length]}${givenNames[(i + round) % givenNames.length]}`;
});

/** Nurses without an account of their own here; they only stand in chats. */
export const contacts = nurses.map((name, i) => ({
  identifier: candidateImUid(3001 + i),
  name,
  avatar: i % 9 === 8 ? '' : drawnPicture(name[0]!),
  title: '护士',
}));
