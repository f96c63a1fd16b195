import IconDownload from '@tabler/icons-react-native/IconDownload';
import dayjs from 'dayjs';
import { ScrollView, StyleSheet, View } from 'react-native';
import { otaTaskRecord, type OtaTaskRecord } from '@/api/ota';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';

const NONE = '--';
const VEHICLE = '车辆';
const states = ['', '预约成功', '预约失败', '升级中', '升级完成', '升级失败'];

const factsOf = (data: OtaTaskRecord) => [
  ['预约类型', '批量OTA升级'],
  [VEHICLE, data.plateNumber || NONE],
  ['更新版本', data.upgradeVersion?.versionNumber || NONE],
  ['预约安装时间', data.upgradeTime ?? NONE],
  ['操作时间', data.createTime ?? NONE],
  ['当前状态', states[data.upgradeStatus ?? 0] ?? ''],
  ['操作人', data.creatBy || NONE],
];

/** What the record knows of its course. */
const logOf = ({ createTime, scheduledTime, upgradeTime, completionTime }: OtaTaskRecord) =>
  [
    ['提交预约', createTime],
    ['预约安装', scheduledTime || upgradeTime],
    ['执行完成', completionTime],
  ].flatMap(([text, time]) => {
    const moment = dayjs(time || NaN);
    return moment.isValid() ? [[text, moment.format('YYYY-MM-DD HH:mm:ss')]] : [];
  });

/** One truck of a batch of installations. */
export default function OTAUpgradeDetail({ navigation, route }: ScreenProps<'OTAUpgradeDetail'>) {
  const data = otaTaskRecord(route.params?.data) ?? {};
  const log = logOf(data);
  return (
    <Page>
      <TopBar navigation={navigation} text="预约详情" />
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.card}>
          {factsOf(data).map(([label, value], index) => (
            <View key={label} style={[styles.row, index > 0 && styles.divided]}>
              <Text style={styles.text}>{label}</Text>
              <Text
                style={[styles.text, styles.value, label === VEHICLE && styles.vehicle]}
                numberOfLines={label === VEHICLE ? undefined : 1}
              >
                {value}
              </Text>
            </View>
          ))}
        </View>
        <View style={styles.card}>
          <Text style={[styles.text, styles.title]} accessibilityRole="header">
            执行日志
          </Text>
          {log.map(([text, time]) => (
            <View key={text} style={styles.row}>
              <View style={styles.step}>
                <IconDownload size={getScaleWidth(16)} strokeWidth={1.6} color={colors.textFaint} />
                <Text style={[styles.text, styles.faint]}>{text}</Text>
              </View>
              <Text style={[styles.text, styles.faint, styles.value]}>{time}</Text>
            </View>
          ))}
          {!log.length && <Text style={[styles.text, styles.faint, styles.none]}>暂无执行日志</Text>}
        </View>
      </ScrollView>
    </Page>
  );
}

const styles = StyleSheet.create({
  content: { gap: getScaleWidth(12), padding: getScaleWidth(14) },
  card: {
    paddingHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  row: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: getScaleWidth(12),
    paddingVertical: getScaleWidth(14),
  },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.line },
  text: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(20), color: colors.text },
  value: { flexShrink: 1, maxWidth: '76%', textAlign: 'right', fontVariant: ['tabular-nums'] },
  vehicle: { textAlign: 'left' },
  title: { paddingTop: getScaleWidth(14), fontWeight: 'bold' },
  step: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(6) },
  faint: { color: colors.textFaint },
  none: { paddingVertical: getScaleWidth(14) },
});
