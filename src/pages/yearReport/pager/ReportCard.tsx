import { memo } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { LoopingVideo } from '@/components/pictures/LoopingVideo';
import { Text } from '@/components/Text';
import { useTitleFace } from '@/components/useTitleFace';
import { getScaleWidth } from '@/core/scale';
import { getVariableRange } from '../rules/highlight';
import type { ReportMetric, ReportPage } from '../rules/reportPage';
import { useEntrance } from '../useEntrance';
import { PartialUnderlineText, textStyles } from './FigureText';
import { SwipeHint } from './SwipeHint';

export interface PageSpace {
  height: number;
  /** Kept free for the header, and for the hint to swipe on. */
  top: number;
  bottom: number;
}

interface ReportCardProps {
  page: ReportPage;
  space: PageSpace;
  isActive: boolean;
  isPlaying: boolean;
  /** Where to look for the figure of a line that brings no texts of its own. */
  highlightTokens: string[];
}

/** One page over its scene: its lines come up from below when it is turned to. */
export const ReportCard = memo(function ReportCard({
  page: { id, metrics, background, videoUrl },
  space,
  isActive,
  isPlaying,
  highlightTokens,
}: ReportCardProps) {
  const comesUp = useComingUp(isActive, space.height);
  const isOutro = id === 'outro';
  // The closing words stand in the middle of a high block, clear of what drives and lives below it.
  const bottom = isOutro ? (1 - CLOSING_BLOCK) * space.height - space.top : space.bottom;
  return (
    <LoopingVideo source={videoUrl} poster={background} playing={isPlaying} style={StyleSheet.absoluteFill}>
      <Animated.View
        style={[
          styles.content,
          { paddingTop: space.top, paddingBottom: bottom },
          isOutro && styles.centred,
          comesUp,
        ]}
      >
        {metrics.map((metric, index) =>
          isOutro ? (
            <Closing key={index} text={metric.label} />
          ) : (
            <MetricLine key={index} metric={metric} highlightTokens={highlightTokens} />
          ),
        )}
      </Animated.View>
      {isActive && <SwipeHint />}
    </LoopingVideo>
  );
});

function useComingUp(isActive: boolean, height: number) {
  const shown = useEntrance(isActive, RISE_MS);
  const translateY = shown.interpolate({ inputRange: [0, 1], outputRange: [height / 4, 0] });
  return { opacity: shown, transform: [{ translateY }] };
}

interface MetricLineProps {
  metric: ReportMetric;
  highlightTokens: string[];
}

function MetricLine({ metric, highlightTokens }: MetricLineProps) {
  const { label, showHighlightUnderline, underline, underlineTokens } = metric;
  const range = showHighlightUnderline
    ? getVariableRange(label, underlineTokens ?? highlightTokens)
    : undefined;
  return (
    <View style={styles.metric}>
      {range ? (
        <PartialUnderlineText text={label} range={range} underline={underline} tokens={underlineTokens} />
      ) : (
        <Text style={textStyles.label}>{label}</Text>
      )}
    </View>
  );
}

const Closing = ({ text }: { text: string }) => (
  <Text style={[styles.closing, useTitleFace('DingTalk-JinBuTi')]}>{text}</Text>
);

const RISE_MS = 600;
/** Of the page's height. */
const CLOSING_BLOCK = 0.65;

const styles = StyleSheet.create({
  content: { flex: 1, paddingHorizontal: getScaleWidth(24) },
  centred: { justifyContent: 'center' },
  // A stroke below a line needs as much. An empty line is as high as any, in browsers too.
  metric: { marginBottom: getScaleWidth(14), minHeight: textStyles.label.lineHeight },
  closing: {
    fontSize: getScaleWidth(16),
    lineHeight: getScaleWidth(36),
    textAlign: 'center',
    color: textStyles.label.color,
  },
});
