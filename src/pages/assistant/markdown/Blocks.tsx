import { Linking, ScrollView, StyleSheet, View, type TextStyle, type ViewStyle } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { logWarn } from '@/core/log';
import { isIos } from '@/core/phone';
import { getScaleWidth } from '@/core/scale';
import { Picture } from '../pictures/Picture';
import type { Block, Cell, Span } from './blocksOf';

interface BlocksProps {
  blocks: Block[];
  /** What is written around these blocks, say in a quotation. */
  look?: TextStyle;
  onLongPress?: () => void;
}

const open = (link: string) =>
  void Linking.openURL(link).catch((error: unknown) => logWarn('[assistant] link', error));

/** An answer as it is laid out, from its parts. */
export function Blocks({ blocks, look, onLongPress }: BlocksProps) {
  return blocks.map((block, index) => (
    <View key={index} style={index > 0 && block.kind !== 'picture' && styles.next}>
      <Drawn block={block} look={look} onLongPress={onLongPress} isFirst={!index} />
    </View>
  ));
}

function Drawn({
  block,
  isFirst,
  ...shared
}: { block: Block; isFirst: boolean } & Omit<BlocksProps, 'blocks'>) {
  switch (block.kind) {
    case 'text': {
      const { level, spans } = block;
      const heading = level ? headings[level - 1] : undefined;
      return (
        <Text
          style={[textStyles.body, shared.look, heading, isFirst && FIRST]}
          role={level ? 'heading' : undefined}
        >
          {spans.map((span, index) => (
            <Words key={index} span={span} onLongPress={shared.onLongPress} />
          ))}
        </Text>
      );
    }
    case 'picture':
      return <Picture address={block.address} label={block.label} onLongPress={shared.onLongPress} />;
    case 'code':
      return (
        <View style={styles.codeBlock}>
          <Text style={styles.codeText}>{block.text}</Text>
        </View>
      );
    case 'quote':
      return (
        <View style={styles.quote}>
          <Blocks {...shared} blocks={block.blocks} look={styles.quoted} />
        </View>
      );
    case 'list':
      return block.items.map(({ mark, blocks }, index) => (
        <View key={index} style={styles.item}>
          <Text style={[textStyles.body, styles.mark, shared.look]}>{mark}</Text>
          <View style={styles.itemText}>
            <Blocks {...shared} blocks={blocks} />
          </View>
        </View>
      ));
    case 'table':
      return <Table rows={block.rows} onLongPress={shared.onLongPress} />;
    case 'rule':
      return <View style={styles.rule} />;
  }
}

const Words = ({
  span: { text, strong, em, s, code, link },
  onLongPress,
}: { span: Span } & Pick<BlocksProps, 'onLongPress'>) => (
  <Text
    style={[
      strong && styles.strong,
      em && styles.em,
      s && styles.s,
      code && styles.code,
      !!link && styles.link,
    ]}
    {...(link && { role: 'link', onPress: () => open(link), onLongPress })}
  >
    {text}
  </Text>
);

/** How wide a text is, in Chinese signs. */
const widthOf = (text: string) =>
  Array.from(text).reduce((sum, sign) => sum + (sign < '\u2000' ? 0.6 : 1), 0);

/** What a cell asks for on one line. */
const lineOf = ({ blocks }: Cell) =>
  Math.max(
    0,
    ...blocks.map((block) =>
      block.kind === 'text' ? widthOf(block.spans.map(({ text }) => text).join('')) : LONGEST,
    ),
  );

/** A column doesn't grow for a longer text: it breaks. */
const LONGEST = 10;
/** A column of figures or of single words gets what it needs. */
const SHORT = 5;

/** With more of them the columns would be too narrow to read: the table then moves sideways. */
const FITTING_COLUMNS = 4;

function Table({ rows, onLongPress }: { rows: Cell[][] } & Pick<BlocksProps, 'onLongPress'>) {
  // In signs, as the longest text asks for it, within reason.
  const widths = rows[0]?.map((_, column) =>
    Math.min(LONGEST, Math.max(...rows.map((row) => (row[column] ? lineOf(row[column]) : 0)))),
  );
  // Long texts share what the short ones leave them.
  const isLong = (width: number) => width > SHORT;
  const cellOf = (width: number): ViewStyle =>
    isLong(width)
      ? { flexBasis: 0, flexGrow: width }
      : {
          flexBasis: getScaleWidth((width + 0.5) * CELL_TEXT + 2 * CELL_EDGE),
          flexGrow: widths.some(isLong) ? 0 : 1,
        };
  const table = (
    <View style={styles.table} role="table">
      {rows.map((row, index) => (
        <View key={index} style={[styles.row, !index && styles.head]} role="row">
          {row.map((cell, column) => (
            <View key={column} style={[styles.cell, cellOf(widths[column])]} role="cell">
              <Blocks
                blocks={cell.blocks}
                look={{ ...styles.cellText, ...(!index && styles.strong), textAlign: cell.align }}
                onLongPress={onLongPress}
              />
            </View>
          ))}
        </View>
      ))}
    </View>
  );
  if ((widths?.length ?? 0) <= FITTING_COLUMNS) return table;
  return (
    <ScrollView horizontal contentContainerStyle={{ width: getScaleWidth(72) * widths.length }}>
      {table}
    </ScrollView>
  );
}

const DARK = '#17293D';
const GREY = '#7A8796';
const LIGHT = '#F2F4F7';
const CELL_TEXT = 13;
const CELL_EDGE = 5;
/** Of each level the size, and the space above and below. */
const headings = [
  [19, 18],
  [17, 14],
  [15, 10],
  [15, 6],
  [15, 4],
  [15, 2],
].map(([size, space]): TextStyle => ({
  marginVertical: getScaleWidth(space),
  fontSize: getScaleWidth(size),
  lineHeight: getScaleWidth(size + 7),
  fontWeight: 'bold',
  color: DARK,
}));
const FIRST: TextStyle = { marginTop: 0 };
const monospaced = { fontFamily: isIos ? 'Menlo' : 'monospace' };

export const textStyles = StyleSheet.create({
  body: { fontSize: getScaleWidth(15), lineHeight: getScaleWidth(22), color: '#3A4A5E' },
});

const styles = StyleSheet.create({
  next: { marginTop: getScaleWidth(6) },
  strong: { fontWeight: 'bold', color: DARK },
  em: { fontStyle: 'italic' },
  s: { color: GREY, textDecorationLine: 'line-through' },
  link: { color: colors.blue, textDecorationLine: 'underline' },
  code: {
    ...monospaced,
    paddingHorizontal: getScaleWidth(4),
    paddingVertical: getScaleWidth(2),
    borderRadius: getScaleWidth(3),
    backgroundColor: LIGHT,
    color: '#D23F55',
  },
  codeBlock: { padding: getScaleWidth(12), borderRadius: getScaleWidth(6), backgroundColor: LIGHT },
  codeText: { ...monospaced, fontSize: getScaleWidth(14), lineHeight: getScaleWidth(20), color: DARK },
  quote: {
    marginVertical: getScaleWidth(6),
    paddingVertical: getScaleWidth(8),
    paddingHorizontal: getScaleWidth(12),
    borderLeftWidth: getScaleWidth(4),
    borderLeftColor: '#C5CDD8',
    backgroundColor: LIGHT,
  },
  quoted: { fontStyle: 'italic', color: GREY },
  item: { flexDirection: 'row', paddingVertical: getScaleWidth(2) },
  mark: { minWidth: getScaleWidth(18), paddingRight: getScaleWidth(4) },
  itemText: { flex: 1 },
  table: {
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: colors.line,
    borderRadius: getScaleWidth(6),
    overflow: 'hidden',
  },
  row: { flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.line },
  head: { borderTopWidth: 0, backgroundColor: LIGHT },
  cell: { flexShrink: 1, paddingVertical: getScaleWidth(6), paddingHorizontal: getScaleWidth(CELL_EDGE) },
  cellText: { fontSize: getScaleWidth(CELL_TEXT), lineHeight: getScaleWidth(19) },
  rule: { height: 1, marginVertical: getScaleWidth(6), backgroundColor: colors.line },
});
