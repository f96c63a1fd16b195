/*
 * Shows one reservation as a card of label and value lines and asks the cloud for nothing. The
 * caller hands over the record together with its type and vehicles as text. The helpers from texts
 * turn the remaining fields into words, and the render then walks the finished lines in order. The
 * vehicles alone are laid out differently, as separate plates that can wrap.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import type { PreheatReservation } from '@/api/operateTask';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { formatDate, formatTime, getCycleText, isOnce, startOf, statusOf } from './texts';

interface ReservationDetailProps {
  navigation: AppNavigation;
  info: PreheatReservation;
  type: string;
  /** What tells the vehicles. */
  vehicles?: string;
}

/** One reservation as the list has handed it over. */
export function ReservationDetail({ navigation, info, type, vehicles }: ReservationDetailProps) {
  // The labels double as React keys, so each has to stay unique, and the render picks out the
  // vehicles by the label 车辆: rename it in both places. A one-time reservation (cycle -1) gets
  // eight lines; a daily one (cycle 1440) gets seven, without the start date. The text 川A2、川A3
  // becomes the pieces 川A2、 and 川A3, while -- stays one piece.
  const lines = [
    ['预约类型', type],
    ['车辆', vehicles || '--'],
    ['预约时间', info.createTime ?? '--'],
    ['周期', getCycleText(info)],
    ...(isOnce(info) ? [['开始日期', formatDate(startOf(info))]] : []),
    ['开始时间', formatTime(startOf(info))],
    ['加热状态', statusOf(info).detail],
    ['预约人', info.creatBy || '--'],
  ];
  return (
    <Page>
      <TopBar navigation={navigation} text="历史预约详情" />
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.card}>
          {lines.map(([label, value], index) => (
            <View key={label} style={[styles.line, index > 0 && styles.divided]}>
              <Text style={styles.label}>{label}</Text>
              {label === '车辆' ? (
                <View style={styles.vehicles}>
                  {value.split('、').map((plate, place, { length }) => (
                    // Each in one piece: torn over two lines it reads like two.
                    <Text key={place} style={styles.plate}>
                      {plate}
                      {place < length - 1 && '、'}
                    </Text>
                  ))}
                </View>
              ) : (
                <Text style={styles.value} numberOfLines={1}>
                  {value}
                </Text>
              )}
            </View>
          ))}
        </View>
      </ScrollView>
    </Page>
  );
}

/**
 * Values and the group of plates both stop at 76% of the line, which keeps room for the label
 * beside a long text.
 */
const styles = StyleSheet.create({
  content: { padding: getScaleWidth(14) },
  card: {
    paddingHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  line: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: getScaleWidth(12),
    paddingVertical: getScaleWidth(14),
  },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.line },
  label: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(20), color: colors.textSoft },
  value: {
    flexShrink: 1,
    maxWidth: '76%',
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    textAlign: 'right',
    color: colors.text,
  },
  vehicles: { flexShrink: 1, maxWidth: '76%', flexDirection: 'row', flexWrap: 'wrap' },
  plate: { maxWidth: '100%', fontSize: getScaleWidth(14), lineHeight: getScaleWidth(20), color: colors.text },
});
