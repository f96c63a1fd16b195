import { StyleSheet, View } from 'react-native';
import type { OtaVersion } from '@/api/ota';
import { NoticeModal } from '@/components/dialogs/NoticeModal';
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
    <NoticeModal open={!!version} title="版本详情" onClose={onClose}>
      <View>
        <Text style={styles.line}>版本号：{versionNumber || '--'}</Text>
        <Text style={styles.line}>更新时间：{releaseDate(version ?? {})}</Text>
        <Text style={styles.heading}>{versionNumber}主要功能如下：</Text>
      </View>
      <View style={styles.notes}>
        <NoteView html={releaseNote} none="暂无版本说明" scrolls />
      </View>
    </NoticeModal>
  );
}

const styles = StyleSheet.create({
  line: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(24), color: colors.textFaint },
  heading: {
    marginTop: getScaleWidth(10),
    fontSize: getScaleWidth(16),
    lineHeight: getScaleWidth(24),
    fontWeight: 'bold',
    color: colors.text,
  },
  notes: { height: getScaleWidth(260) },
});
