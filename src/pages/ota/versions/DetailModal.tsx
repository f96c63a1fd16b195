import { StyleSheet, View } from 'react-native';
import type { OtaVersion } from '@/api/ota';
import { Overlay } from '@/components/dialogs/Overlay';
import { Button } from '@/components/forms/Button';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { NoteView } from './NoteView';
import { releaseDate } from './releaseDate';

interface DetailModalProps {
  /** Shows this version. */
  version?: OtaVersion;
  onClose: () => void;
}

/** A software version and what it brings. */
export function DetailModal({ version, onClose }: DetailModalProps) {
  const { versionNumber, releaseNote } = version ?? {};
  return (
    <Overlay visible={!!version} onClose={onClose}>
      <View style={styles.card}>
        <Text style={styles.title} accessibilityRole="header">
          版本详情
        </Text>
        <Text style={styles.line}>版本号：{versionNumber || '--'}</Text>
        <Text style={styles.line}>更新时间：{releaseDate(version ?? {})}</Text>
        <Text style={styles.heading}>{versionNumber}主要功能如下：</Text>
        <View style={styles.notes}>
          <NoteView html={releaseNote} none="暂无版本说明" scrolls />
        </View>
        <Button text="知道了" onPress={onClose} style={styles.button} />
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  card: {
    width: getScaleWidth(324),
    maxHeight: getScaleWidth(600),
    padding: getScaleWidth(20),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  title: {
    marginBottom: getScaleWidth(12),
    fontSize: getScaleWidth(16),
    fontWeight: 'bold',
    textAlign: 'center',
    color: colors.text,
  },
  line: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(24), color: colors.textFaint },
  heading: {
    marginTop: getScaleWidth(10),
    fontSize: getScaleWidth(16),
    lineHeight: getScaleWidth(24),
    fontWeight: 'bold',
    color: colors.text,
  },
  notes: { height: getScaleWidth(260), marginVertical: getScaleWidth(10) },
  button: { width: getScaleWidth(284), marginLeft: 0 },
});
