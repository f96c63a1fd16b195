/*
 * Draws the middle of the upgrade screen for an installation that is running, done, failed or held
 * back by unmet conditions. These views pass a mark and texts to Outcome, which lays them out and
 * keeps the mark out of the announced region. Unmet conditions are followed by a list that sets
 * the actual value beside the required one. The wording comes from pageStates, except for a
 * failure's reason and the conditions' own texts.
 */
import IconAlertCircle from '@tabler/icons-react-native/IconAlertCircle';
import IconCircleCheckFilled from '@tabler/icons-react-native/IconCircleCheckFilled';
import IconCircleX from '@tabler/icons-react-native/IconCircleX';
import IconCircleXFilled from '@tabler/icons-react-native/IconCircleXFilled';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Condition } from '@/api/ota';
import { DoneMark } from '@/components/forms/DoneMark';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { ERROR_MESSAGES, PageType, SUCCESS_MESSAGES, UPGRADING_MESSAGES } from './pageStates';
import { UpgradeProgressRing } from './UpgradeProgressRing';

const MARK = getScaleWidth(100);
const GREEN = '#53C100';

interface OutcomeProps {
  mark: ReactNode;
  title: string;
  /**
   * Used as keys, so two equal lines in one outcome would clash.
   */
  lines?: string[];
}

/** The mark may move; a screen reader is told of the texts alone, or it would begin again at each step. */
const Outcome = ({ mark, title, lines = [] }: OutcomeProps) => (
  <View style={styles.outcome}>
    {mark}
    {/* Phones would leave out a view that draws nothing. */}
    <View accessibilityLiveRegion="polite" collapsable={false}>
      <Text style={styles.title} accessibilityRole="header">
        {title}
      </Text>
      {lines.map((line) => (
        <Text key={line} style={styles.line}>
          {line}
        </Text>
      ))}
    </View>
  </View>
);

/**
 * The progress goes to the ring alone, so the announced title stays the same while it grows. With
 * version "V3.2" the title reads "正在升级 V3.2"; without one there is no trailing space.
 */
export const Installing = ({ progress, version }: { progress: number; version?: string }) => (
  <Outcome
    mark={<UpgradeProgressRing progress={progress} />}
    title={version ? `${UPGRADING_MESSAGES.title} ${version}` : UPGRADING_MESSAGES.title}
  />
);

export const Success = () => <Outcome mark={<DoneMark size={MARK} />} title={SUCCESS_MESSAGES.title} />;

/**
 * A reason replaces the general description, and an empty one counts as none; the second line
 * stays in both cases.
 */
export function Failed({ reason }: { reason?: string }) {
  const { title, description, subDescription } = ERROR_MESSAGES[PageType.FAILED];
  return (
    <Outcome
      mark={<IconCircleX size={MARK} strokeWidth={1.2} color={colors.alarm} />}
      title={title}
      lines={[reason || description, subDescription]}
    />
  );
}

/**
 * An empty list leaves out the heading as well. The rows are keyed by position, which is enough
 * because they keep no state of their own.
 */
export function ConditionsNotMet({ conditions }: { conditions: Condition[] }) {
  const { title, description, subDescription } = ERROR_MESSAGES[PageType.CONDITIONS_NOT_MET];
  // A fragment, so the outcome, the heading and the rows are separate children of whatever holds
  // them, and the space between rows is up to that parent.
  return (
    <>
      <Outcome
        mark={<IconAlertCircle size={MARK} strokeWidth={1.2} color={colors.alarm} />}
        title={title}
        lines={[description, subDescription]}
      />
      {conditions.length > 0 && <Text style={styles.heading}>条件提示</Text>}
      {conditions.map((condition, index) => (
        <ConditionRow key={index} {...condition} />
      ))}
    </>
  );
}

/**
 * The keys are strings at run time and match result as it comes: "0" is met, "1" is not. The
 * elements are made once and shared by the rows.
 */
const marks: Record<string, ReactNode> = {
  0: <IconCircleCheckFilled size={getScaleWidth(20)} color={GREEN} />,
  1: <IconCircleXFilled size={getScaleWidth(20)} color={colors.alarm} />,
};

/**
 * Only "0" turns the circle green. A missing or unknown result finds no mark and leaves an empty
 * circle in the alarm tint, so it isn't mistaken for a met condition. Absent or empty values show
 * "-".
 */
const ConditionRow = ({ messageName, currentDataRemark, valueRangeRemark, result = '' }: Condition) => (
  <View style={styles.row}>
    <View style={[styles.marker, result === '0' && styles.met]}>{marks[result]}</View>
    <View style={styles.facts}>
      <Text style={styles.name}>{messageName}</Text>
      <View style={styles.halves}>
        <Text style={styles.half}>实际: {currentDataRemark || '-'}</Text>
        <Text style={styles.half}>要求: {valueRangeRemark || '-'}</Text>
      </View>
    </View>
  </View>
);

/**
 * The 1A added to a colour is its alpha, 26 of 255 or about 10%: GREEN becomes #53C1001A. This
 * works only with six-digit hex colours, so colors.alarm has to stay one. The marker's radius is
 * half its side, which makes it round.
 */
const styles = StyleSheet.create({
  outcome: { alignItems: 'center', paddingTop: getScaleWidth(48), paddingBottom: getScaleWidth(24) },
  title: {
    marginTop: getScaleWidth(24),
    marginBottom: getScaleWidth(8),
    fontSize: getScaleWidth(18),
    lineHeight: getScaleWidth(26),
    fontWeight: 'bold',
    textAlign: 'center',
    color: colors.text,
  },
  line: {
    marginHorizontal: getScaleWidth(16),
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(24),
    textAlign: 'center',
    color: colors.textSoft,
  },
  heading: { fontSize: getScaleWidth(15), fontWeight: 'bold', color: colors.text },
  row: {
    flexDirection: 'row',
    gap: getScaleWidth(12),
    padding: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  marker: {
    width: getScaleWidth(32),
    height: getScaleWidth(32),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(16),
    backgroundColor: `${colors.alarm}1A`,
  },
  met: { backgroundColor: `${GREEN}1A` },
  facts: { flex: 1 },
  name: {
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    fontWeight: '500',
    color: colors.text,
  },
  halves: { flexDirection: 'row', gap: getScaleWidth(12), marginTop: getScaleWidth(4) },
  half: { flex: 1, fontSize: getScaleWidth(12), lineHeight: getScaleWidth(18), color: colors.textSoft },
});
