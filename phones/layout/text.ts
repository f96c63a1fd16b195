import { isField, type View } from '../views';

interface Sign {
  text: string;
  width: number;
  height: number;
}

const isWide = (sign: string) => /[\u2e80-\uffef]/.test(sign);

/** About as wide as in the phones' own typefaces, for a size of 1. */
function widthOf(sign: string) {
  if (isWide(sign)) return 1;
  if (/[ijltfI.,:;!'|()[\] ]/.test(sign)) return 0.28;
  return /[A-Zmw%@]/.test(sign) ? 0.66 : 0.55;
}

interface Face {
  fontSize?: number;
  lineHeight?: number;
  letterSpacing?: number;
}

function signsOf({ type, props, children }: View, above: Face): Sign[] {
  const face = {
    ...above,
    ...Object.fromEntries(Object.entries(props).filter(([, value]) => value != null)),
  };
  if (type !== 'RCTRawText') return children.flatMap((child) => signsOf(child, face));
  const { fontSize = 14, lineHeight, letterSpacing = 0 } = face as Face;
  return [...String(props.text ?? '')].map((text) => ({
    text,
    width: widthOf(text) * fontSize + letterSpacing,
    height: lineHeight ?? fontSize * (isWide(text) ? 1.4 : 1.17),
  }));
}

/** What stays on one line: a word in letters with its blanks, or a single Chinese sign. */
function wordsOf(signs: Sign[]) {
  const words: Sign[][] = [];
  for (const sign of signs) {
    const before = words.at(-1)?.at(-1)?.text;
    const begins = !before || isWide(sign.text) || isWide(before) || (/\s/.test(before) && sign.text !== ' ');
    if (begins) words.push([sign]);
    else words.at(-1)!.push(sign);
  }
  return words;
}

/** The room that a text or an entry field needs when it has so much width. */
export function textSize(view: View, room: number) {
  const { props } = view;
  const text = isField(view)
    ? [{ ...view, type: 'RCTRawText', props: { ...props, text: props.text || props.placeholder || ' ' } }]
    : view.children;
  const signs = text.flatMap((part) => signsOf(part, props));
  const lines = [{ width: 0, height: 0 }];
  const isOneLine = isField(view) && !props.multiline && !view.type.includes('Multiline');
  for (const word of wordsOf(signs)) {
    const width = word.reduce((sum, sign) => sum + sign.width, 0);
    const isNew =
      word[0].text === '\n' || (lines.at(-1)!.width + width > room + 0.01 && lines.at(-1)!.width > 0);
    if (isNew && !isOneLine) lines.push({ width: 0, height: 0 });
    const line = lines.at(-1)!;
    line.width += word[0].text === '\n' ? 0 : width;
    line.height = Math.max(line.height, ...word.map((sign) => sign.height));
  }
  const shown = props.numberOfLines > 0 ? lines.slice(0, props.numberOfLines) : lines;
  return {
    width: Math.min(room, Math.max(...shown.map((line) => line.width))),
    height: shown.reduce((sum, line) => sum + line.height, 0),
  };
}
