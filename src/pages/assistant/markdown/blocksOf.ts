/*
 * Turns Markdown into a tree of blocks to draw. markdown-it gives a flat list of opening, content
 * and closing tokens; blocksOf walks it once with one shared index, and `until`, `itemsOf` and
 * `rowsOf` turn the pairs into nesting. Each of these also takes the closing token it ends at, so
 * its caller goes on right behind it. The words inside a paragraph, heading or cell go through
 * inlineBlocks.
 */
import MarkdownIt, { type Token } from 'markdown-it';

/** A piece of text in one look. */
export interface Span {
  text: string;
  strong?: boolean;
  em?: boolean;
  s?: boolean;
  code?: boolean;
  /**
   * Only an address that isSafe accepts; undefined once a link has ended.
   */
  link?: string;
}

export interface Cell {
  /**
   * Empty for an empty cell, and several when a picture stands between words.
   */
  blocks: Block[];
  align: 'left' | 'center' | 'right';
}

export type Block =
  | { kind: 'text'; spans: Span[]; /** 1 to 6 in a heading. */ level?: number }
  | { kind: 'picture'; address: string; label: string }
  | { kind: 'code'; text: string }
  | { kind: 'quote'; blocks: Block[] }
  | { kind: 'list'; items: { mark: string; blocks: Block[] }[] }
  | { kind: 'table'; rows: Cell[][] }
  | { kind: 'rule' };

// HTML stays the text that it is.
const parser = new MarkdownIt({ html: false, linkify: true });
// "3.5t" is no address.
parser.linkify.set({ fuzzyLink: false, fuzzyEmail: false });

/** In the browser other addresses could run code in the app. */
const isSafe = (address: string) => /^(https?:\/\/|tel:)/i.test(address);

/** Words and pictures in their order: a picture stands on a line of its own. */
function inlineBlocks(tokens: Token[], level?: number) {
  const blocks: Block[] = [];
  // The looks open at this point. `add` copies them into every span, so later changes leave
  // earlier spans alone.
  const marks: Omit<Span, 'text'> = {};
  let spans: Span[] = [];
  const add = (text: string, more?: Partial<Span>) => void spans.push({ text, ...marks, ...more });
  const end = () => {
    // Blanks alone make no block, such as the space between two pictures; a blank between words
    // stays a span.
    if (spans.some(({ text }) => text.trim())) blocks.push({ kind: 'text', spans, level });
    spans = [];
  };
  for (const token of tokens) {
    const { type, content } = token;
    // "strong_open" gives 'strong' and 'open'; for other types `mark` is undefined.
    const [, mark, edge] = /^(strong|em|s)_(open|close)$/.exec(type) ?? [];
    if (mark) marks[mark as 'strong' | 'em' | 's'] = edge === 'open';
    else if (type === 'link_close') marks.link = undefined;
    else if (type === 'link_open') {
      const address = String(token.attrGet('href') ?? '');
      marks.link = isSafe(address) ? address : undefined;
    } else if (type === 'image') {
      // The words so far must become a block first, or they would land below the picture. Open
      // looks carry on behind it.
      end();
      blocks.push({ kind: 'picture', address: String(token.attrGet('src') ?? ''), label: content });
    } else if (type === 'code_inline') add(content, { code: true });
    else if (type.endsWith('break')) {
      // After a picture the next words begin a line anyway.
      if (spans.length) add('\n');
    } else if (content) add(content);
  }
  end();
  return blocks;
}

/** What an answer in Markdown is made of. */
export function blocksOf(text: string): Block[] {
  const tokens = parser.parse(text, {});
  // The next token to read. Every walker moves it on, so no token is read twice.
  let at = 0;

  function rowsOf(): Cell[][] {
    const rows: Cell[][] = [];
    let align: Cell['align'] = 'left';
    for (let token = tokens[at++]; token && token.type !== 'table_close'; token = tokens[at++]) {
      // Head and body rows go into one list: the column names are simply the first row.
      if (token.type === 'tr_open') rows.push([]);
      // markdown-it gives the alignment as a style like "text-align:right" on the cell's opening
      // token; it holds for the inline token that follows.
      const style = String(token.attrGet('style') ?? '');
      if (/^t[hd]_open$/.test(token.type))
        align = (/(center|right)/.exec(style)?.[1] as Cell['align']) ?? 'left';
      if (token.type === 'inline') rows.at(-1)?.push({ blocks: inlineBlocks(token.children ?? []), align });
    }
    return rows;
  }

  function itemsOf(end: string, first: number | undefined) {
    const items: { mark: string; blocks: Block[] }[] = [];
    for (let token = tokens[at++]; token && token.type !== end; token = tokens[at++]) {
      if (token.type !== 'list_item_open') continue;
      // Only the first number counts: a list from 3 with one item already there goes on with "4.",
      // whatever was typed.
      const mark = first === undefined ? '•' : `${first + items.length}.`;
      // Takes everything up to this item's end, inner lists included, so the loop meets only items
      // of its own level.
      items.push({ mark, blocks: until('list_item_close') });
    }
    return items;
  }

  // Without `end` it runs until the tokens are used up. The first closing token that fits is the
  // right one even in a quote within a quote, as the inner call has already taken its own.
  function until(end?: string): Block[] {
    const blocks: Block[] = [];
    let level: number | undefined;
    for (let token = tokens[at++]; token && token.type !== end; token = tokens[at++]) {
      const { type, content } = token;
      if (type === 'heading_open') level = Number(token.tag.slice(1));
      else if (type === 'heading_close') level = undefined;
      else if (type === 'inline') blocks.push(...inlineBlocks(token.children ?? [], level));
      else if (type === 'fence' || type === 'code_block')
        blocks.push({ kind: 'code', text: content.replace(/\n$/, '') });
      else if (type === 'blockquote_open') blocks.push({ kind: 'quote', blocks: until('blockquote_close') });
      else if (type === 'bullet_list_open')
        blocks.push({ kind: 'list', items: itemsOf('bullet_list_close', undefined) });
      else if (type === 'ordered_list_open')
        blocks.push({
          kind: 'list',
          items: itemsOf('ordered_list_close', Number(token.attrGet('start') ?? 1)),
        });
      else if (type === 'table_open') blocks.push({ kind: 'table', rows: rowsOf() });
      else if (type === 'hr') blocks.push({ kind: 'rule' });
    }
    return blocks;
  }
  return until();
}
