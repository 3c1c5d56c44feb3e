import { expect, test } from 'vitest';
import { fitPosterTags } from './poster.ts';

const width = (text: string) => [...text].length * 24;

test.each([
  [
    ['五险一金', '', '双休'],
    ['五险一金', '双休'],
  ],
  [
    ['餐补', '双休', '年假', '房补', '班车'],
    ['餐补', '双休', '年假', '房补', '+1'],
  ],
  [
    ['五险一金', '带薪年假', '节日福利', '定期体检', '员工宿舍'],
    ['五险一金', '带薪年假', '节日福利', '+2'],
  ],
  [
    ['提供人才公寓和子女入学', '科研启动经费', '年终双薪'],
    ['提供人才公寓和子女入学', '科研启动经费'],
  ],
])('%j shows %j', (tags, row) => expect(fitPosterTags(tags, width)).toEqual(row));
