import { StyleSheet, View } from 'react-native';
import type { OTAUpgradeInfo } from '@/api/ota';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { NoteView } from '../versions/NoteView';
import { notesOf } from './notes';

/** What the version brings and, of an offered one, what is to be heeded. */
export function VersionNotes({ info }: { info?: OTAUpgradeInfo }) {
  const notes = notesOf(info);
  if (!notes) return null;
  return (
    <>
      <View>
        <Text style={styles.heading}>{notes.heading}</Text>
        <View style={styles.box}>
          <NoteView html={notes.release} none="暂无版本更新内容" />
        </View>
      </View>
      {notes.isOffered && (
        <View>
          <Text style={styles.heading}>更新注意事项：</Text>
          <View style={styles.box}>
            <NoteView html={info?.upgradeVersion?.installNote} none="暂无版本更新说明" />
          </View>
        </View>
      )}
    </>
  );
}

/** Neither version has a word about it. */
export const NoNotes = () => (
  <View style={styles.none}>
    <EmptyCarTip tip="暂无更新内容" style={styles.picture} />
  </View>
);

/** What must hold before an installation begins. */
export const Preconditions = ({ lines = [] }: { lines?: string[] }) => (
  <View>
    <Text style={[styles.heading, styles.centred]} accessibilityRole="header">
      版本更新注意事项
    </Text>
    {lines.length > 0 && (
      <View style={[styles.box, styles.lines]}>
        {lines.map((line, index) => (
          <Text key={index} style={styles.line}>
            {index + 1}. {line}
          </Text>
        ))}
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  heading: {
    marginTop: getScaleWidth(4),
    marginBottom: getScaleWidth(10),
    fontSize: getScaleWidth(15),
    lineHeight: getScaleWidth(22),
    fontWeight: 'bold',
    color: colors.text,
  },
  centred: { textAlign: 'center' },
  box: {
    paddingTop: getScaleWidth(12),
    paddingHorizontal: getScaleWidth(16),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  lines: { gap: getScaleWidth(8), paddingBottom: getScaleWidth(12) },
  line: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(22), color: colors.text },
  none: { height: getScaleWidth(210) },
  picture: { width: getScaleWidth(110), height: getScaleWidth(110), marginTop: getScaleWidth(20) },
});
