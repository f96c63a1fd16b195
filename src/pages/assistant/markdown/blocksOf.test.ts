/*
 * Turns Markdown samples into blocks and compares them in a shorthand of strings and nested
 * arrays. `short` calls itself for quotes, list items and table cells, so the nesting of an
 * expected array is the nesting of the blocks.
 */
import { blocksOf, type Block } from './blocksOf';

/** A block in short: its kind, and its words in their look. */
function short(block: Block): unknown {
  switch (block.kind) {
    case 'text': {
      const text = block.spans.map(({ text, link, ...marks }) => {
        // A look that has ended stays in the span as false, so the value decides and not the
        // presence of the key.
        const look = Object.entries(marks).flatMap(([mark, isOn]) => (isOn ? mark : []));
        return [...look, text, link && `<${link}>`].filter(Boolean).join(' ');
      });
      return `${block.level ? `h${block.level} ` : ''}${text.join('|')}`;
    }
    case 'picture':
      return `picture ${block.address}`;
    case 'code':
      return `code ${block.text}`;
    case 'quote':
      return ['quote', ...block.blocks.map(short)];
    case 'list':
      return block.items.map(({ mark, blocks }) => [mark, ...blocks.map(short)]);
    case 'table':
      // A cell's blocks are joined by commas in the template; the cells below hold one block each,
      // as in 'left 车'.
      return block.rows.map((row) => row.map(({ blocks, align }) => `${align} ${blocks.map(short)}`));
    case 'rule':
      return 'rule';
  }
}

// Each row is a name, the Markdown and the shorthand expected. In the row of links that may not
// open, markdown-it lets intent: through and isSafe drops the address, so only "a" is left;
// javascript: is refused by markdown-it itself and stays as typed.
test.each<[string, string, unknown[]]>([
  [
    'headings and looks',
    '## 充电\n**快** *慢* ~~停~~ `kW`',
    ['h2 充电', 'strong 快| |em 慢| |s 停| |code kW'],
  ],
  [
    'lists within lists',
    '3. 一\n   - 甲\n4. 二',
    [
      [
        ['3.', '一', [['•', '甲']]],
        ['4.', '二'],
      ],
    ],
  ],
  [
    'a table',
    '|车|电|\n|:-|-:|\n|A|80%|',
    [
      [
        ['left 车', 'right 电'],
        ['left A', 'right 80%'],
      ],
    ],
  ],
  ['code, also while it still grows', '```js\na\n b', ['code a\n b']],
  ['a quotation', '> 提示\n\n---', [['quote', '提示'], 'rule']],
  [
    'pictures between words',
    '看![图](https://a.cn/w_320,h_240.png)这里',
    ['看', 'picture https://a.cn/w_320,h_240.png', '这里'],
  ],
  [
    'links that may open',
    '[a](tel:10086) https://a.cn/x',
    ['a <tel:10086>| |https://a.cn/x <https://a.cn/x>'],
  ],
  [
    'links that may not',
    '[a](intent://x) [b](javascript:alert(1)) [c](/x)',
    ['a| [b](javascript:alert(1)) |c'],
  ],
  [
    'HTML',
    '<b onclick="x()">粗</b>\n<script>y()</script>',
    ['<b onclick="x()">粗</b>|\n|<script>y()</script>'],
  ],
])('%s', (_, text, blocks) => expect(blocksOf(text).map(short)).toEqual(blocks));
