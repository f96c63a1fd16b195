import { StyleSheet, View } from 'react-native';
import type { OtaVersion } from '@/api/ota';
import { Button } from '@/components/forms/Button';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { releaseDate } from './releaseDate';

interface VersionHistoryCardProps {
  data: OtaVersion;
  /** The version that gets the tag. */
  nowVersion: string;
  onPress: () => void;
}

export const VersionHistoryCard = ({ data, nowVersion, onPress }: VersionHistoryCardProps) => (
  <View style={styles.card}>
    <View style={styles.facts}>
      <View style={styles.line}>
        <Text style={styles.version} numberOfLines={2}>
          版本号：{data.versionNumber}
        </Text>
        {!!nowVersion && data.versionNumber === nowVersion && (
          <View style={styles.tag}>
            <Text style={styles.tagText}>当前版本</Text>
          </View>
        )}
      </View>
      <Text style={styles.date}>更新时间：{releaseDate(data)}</Text>
    </View>
    <Button text="查看详情" onPress={onPress} style={styles.button} textStyle={styles.buttonText} />
  </View>
);

const GREEN = '#21CBAC';

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(10),
    marginBottom: getScaleWidth(12),
    padding: getScaleWidth(16),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  facts: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(8), minHeight: getScaleWidth(24) },
  version: {
    flexShrink: 1,
    maxWidth: '70%',
    fontSize: getScaleWidth(14),
    fontWeight: 'bold',
    color: colors.text,
  },
  tag: {
    height: getScaleWidth(24),
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(6),
    borderRadius: getScaleWidth(4),
    backgroundColor: `${GREEN}1A`,
  },
  tagText: { fontSize: getScaleWidth(12), color: GREEN },
  date: { marginTop: getScaleWidth(14), fontSize: getScaleWidth(12), color: colors.textFaint },
  button: {
    width: getScaleWidth(80),
    height: getScaleWidth(32),
    marginLeft: 0,
    borderWidth: 1,
    borderRadius: getScaleWidth(4),
    borderColor: colors.line,
    backgroundColor: colors.clear,
  },
  buttonText: { fontSize: getScaleWidth(12), color: colors.text },
});
