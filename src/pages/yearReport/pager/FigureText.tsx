import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { labelRuns, type FigureRange } from '../rules/highlight';
import type { ReportMetric } from '../rules/reportPage';

const YELLOW = '#FDF000';
const STROKE_HEIGHT = getScaleWidth(20);
const SHORTEST = getScaleWidth(32);

/** A text in which the given tokens are drawn like figures. */
const LabelRuns = ({ text, tokens }: { text: string; tokens?: string[] }) =>
  labelRuns(text, tokens).map((run, index) =>
    run.isHighlighted ? (
      <Text key={index} style={textStyles.figure}>
        {run.text}
      </Text>
    ) : (
      run.text
    ),
  );

/** Where a line may break: between Chinese characters, but not before a comma or within a number. */
const piecesOf = (text: string) =>
  text.match(/[（【“《(]*(?:[\w.%/-]+|[^])[，。：；、！？）】”》,:;)!?]*/gu) ?? [];

/** A space at the end of a text has no width. */
const withSpaces = (text: string) => text.replace(/ /g, '\u00A0');

interface PartialUnderlineTextProps {
  text: string;
  range: FigureRange;
  underline?: ReportMetric['underline'];
  tokens?: string[];
}

/** A line with its figure drawn large and, where asked, a stroke below it, wherever the line wraps. */
export function PartialUnderlineText({ text, range, underline, tokens }: PartialUnderlineTextProps) {
  const { start, end, coreStart, coreEnd } = range;
  const figure = <Text style={textStyles.figure}>{text.slice(coreStart, coreEnd)}</Text>;
  if (!underline) {
    return (
      <Text style={textStyles.label}>
        <LabelRuns text={text.slice(0, coreStart)} tokens={tokens} />
        {figure}
        <LabelRuns text={text.slice(coreEnd)} tokens={tokens} />
      </Text>
    );
  }
  // Its own box carries the stroke; the words around it are boxes too, so that it can stand among them in any line.
  return (
    <View accessible accessibilityLabel={text} style={styles.line}>
      <Pieces text={text.slice(0, start)} tokens={tokens} />
      <Underlined kind={underline}>
        <Text style={textStyles.label}>
          <LabelRuns text={withSpaces(text.slice(start, coreStart))} tokens={tokens} />
          {figure}
          <LabelRuns text={withSpaces(text.slice(coreEnd, end))} tokens={tokens} />
        </Text>
      </Underlined>
      <Pieces text={text.slice(end)} tokens={tokens} />
    </View>
  );
}

const Pieces = ({ text, tokens }: { text: string; tokens?: string[] }) =>
  labelRuns(text, tokens).flatMap((run, at) =>
    piecesOf(run.text).map((piece, index) => (
      <Text key={`${at} ${index}`} style={[textStyles.label, run.isHighlighted && textStyles.figure]}>
        {withSpaces(piece)}
      </Text>
    )),
  );

interface UnderlinedProps {
  kind: NonNullable<ReportMetric['underline']>;
  children: React.ReactNode;
}

function Underlined({ kind, children }: UnderlinedProps) {
  const [width, setWidth] = useState(0);
  return (
    <View onLayout={({ nativeEvent }) => setWidth(Math.max(SHORTEST, nativeEvent.layout.width))}>
      {children}
      {width > 0 && (
        <View style={[styles.stroke, kind === 'hand-drawn' && styles.before]} pointerEvents="none">
          <Svg width={width} height={STROKE_HEIGHT} style={styles.drawing}>
            <Path
              d={strokes[kind](width, STROKE_HEIGHT)}
              stroke={YELLOW}
              strokeWidth={getScaleWidth(3)}
              strokeLinecap="round"
              strokeLinejoin="round"
              fill="none"
            />
          </Svg>
        </View>
      )}
    </View>
  );
}

const strokes: Record<UnderlinedProps['kind'], (width: number, height: number) => string> = {
  straight: (w, h) => `M0 ${0.6 * h}L${w} ${0.45 * h}`,
  // It curls back in a loop and runs out to the right.
  'hand-drawn': (w, h) =>
    `M0 ${0.6 * h}L${0.3 * w} ${0.52 * h}Q${0.5 * w} ${0.25 * h} ${0.6 * w} ${0.35 * h}` +
    `Q${0.4 * w} ${0.9 * h} ${0.7 * w} ${0.78 * h}L${w} ${0.6 * h}`,
};

export const textStyles = StyleSheet.create({
  label: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(24), color: colors.white },
  figure: { fontSize: getScaleWidth(18), fontWeight: '700', color: YELLOW },
});

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', rowGap: getScaleWidth(12) },
  stroke: { position: 'absolute', left: 0, bottom: -getScaleWidth(18) },
  before: { left: -getScaleWidth(16) },
  // A round end goes beyond the drawing.
  drawing: { overflow: 'visible' },
});
