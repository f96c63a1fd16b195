/*
 * Cuts a sample answer after every character and checks that the words shown are already the
 * beginning of the final ones.
 */
import { blocksOf } from './blocksOf';
import { finishedPart } from './finishedPart';

const answer = `## 充电为什么变慢

速度由**电池**和*电桩*决定，~~不急~~，约 3 * 4 = \`12 kW\`：
* 温度
1. 电量超过 **80%** 后

![示意](http://a.cn/x.webp?w_320,h_240)
| 车牌 | 电量 |
| :-- | --: |
| 川A1 | 80% |

\`\`\`
a | b * c
\`\`\`
见[条款](https://a.cn/t)。`;

const wordsOf = (text: string): string => {
  const words: string[] = [];
  // What a reader sees: texts alone, without addresses and looks.
  JSON.stringify(blocksOf(text), (key, value) => {
    // Code blocks have a `text` too, so their words count; a picture's label does not.
    if (key === 'text' && typeof value === 'string') words.push(value);
    return value;
  });
  return words.join('');
};

test('no step of a growing answer shows raw marks', () => {
  const whole = wordsOf(answer);
  for (let end = 1; end <= answer.length; end++) {
    const shown = wordsOf(finishedPart(answer.slice(0, end)));
    expect(whole.startsWith(shown.trimEnd())).toBe(true);
  }
  expect(finishedPart(answer)).toBe(answer);
});

test('only the last line waits', () => {
  // The star might still become emphasis, so its line is held back; a next line settles that it is
  // a plain star.
  expect(finishedPart('*仅供参考')).toBe('');
  expect(finishedPart('*仅供参考\n请')).toBe('*仅供参考\n请');
});
