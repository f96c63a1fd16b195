/*
 * Draws one card for a code that was looked up: a head with both numbers and the count of results,
 * then a block of labelled rows for each record. Everything comes from the props, and a record
 * without a scheme simply lacks that row.
 */
import { StyleSheet, View } from 'react-native';
import type { FaultCodeRecord } from '@/api/guides';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface FaultRecordsProps {
  /**
   * The parent should pass the numbers that the records were found with, as the head shows them as
   * the heading of those results.
   */
  spn: string;
  fmi: string;
  records: FaultCodeRecord[];
  /**
   * Shown as given and not counted from records, so the head can name more results than are
   * listed.
   */
  total: number;
}

/** What the cloud knows under a code. */
export const FaultRecords = ({ spn, fmi, records, total }: FaultRecordsProps) => (
  <View style={styles.card}>
    <View style={styles.head}>
      <Text style={[styles.red, styles.codes]}>{`SPN: ${spn}  FMI: ${fmi}`}</Text>
      <Text style={styles.text}>
        <Text style={styles.red}>{total}</Text>条解析
      </Text>
    </View>
    {records.map(({ node, description, scheme }, index) => (
      <View key={index} style={[styles.record, index > 0 && styles.divided]}>
        <Row label="故障节点：" value={node} />
        <Row label="故障描述：" value={description} />
        {!!scheme && <Row label="解决方案：" value={scheme} />}
      </View>
    ))}
  </View>
);

/**
 * The value takes the width left by the label, so long text wraps beside it and not beneath it. An
 * undefined value leaves the label standing alone.
 */
const Row = ({ label, value }: { label: string; value?: string }) => (
  <View style={styles.row}>
    <Text style={styles.label}>{label}</Text>
    <Text style={[styles.text, styles.value]}>{value}</Text>
  </View>
);

/**
 * The divided style applies from the second record on: 16 below one record, a hairline, then 16
 * above the next. The codes may shrink, so long ones wrap and leave room for the count.
 */
const styles = StyleSheet.create({
  card: {
    paddingHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  head: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: getScaleWidth(12),
    paddingVertical: getScaleWidth(14),
  },
  codes: { flexShrink: 1 },
  red: { fontSize: getScaleWidth(14), fontWeight: 'bold', color: '#F00' },
  record: { gap: getScaleWidth(10), paddingBottom: getScaleWidth(16) },
  divided: {
    paddingTop: getScaleWidth(16),
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.line,
  },
  row: { flexDirection: 'row' },
  label: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(22), color: colors.textSoft },
  text: { fontSize: getScaleWidth(14), color: colors.text },
  value: { flex: 1, lineHeight: getScaleWidth(22) },
});
