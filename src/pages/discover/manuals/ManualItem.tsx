/*
 * Draws a manual as a card in two forms: a PDF with buttons to download and open it, and a web
 * page that opens when its text is pressed. Both share the cover and the details and hand the
 * whole record to onOpen. A download runs through useAction, whose busy flag disables its button
 * until the work is done.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { VehicleManualRecord } from '@/api/guides';
import { Image } from '@/components/pictures/Image';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { Refusal } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { savePDF } from '@/services/savePDF';
import { useModel } from '@/store/createModel';
import { resourceModel } from '@/store/models/resourceModel';

interface ManualItemProps {
  record: VehicleManualRecord;
  onOpen: (record: VehicleManualRecord) => void;
}

/** A manual as a PDF file. `isAllowed` asks whether files may be saved, and tells the user if not yet. */
export function ManualItem({
  record,
  isAllowed,
  onOpen,
}: ManualItemProps & { isAllowed: () => Promise<boolean> }) {
  // Covers the download alone: the manual can still be opened while it is being saved.
  const { busy, run } = useAction();
  const download = () =>
    run(
      async (isHere) => {
        // Ends without an error, because isAllowed has already told the user.
        if (!(await isAllowed())) return;
        // savePDF reports a failure by its result. Throwing turns that into a failed action for
        // `run` and keeps the success message below from showing.
        if (!(await savePDF(record.content ?? ''))) throw new Refusal('文件下载失败！');
        // Asked after the save, not before: the user may have left in the meantime.
        if (isHere()) showToast('文件下载成功，请在文件浏览器中查看！');
      },
      { change: `下载${record.title || '说明书'}` },
    );

  return (
    <View style={styles.card}>
      <Cover address={record.url} />
      <View style={styles.right}>
        <Info {...record} />
        <View style={styles.foot}>
          <Text style={styles.tag}>PDF</Text>
          <SmallButton text="下载" name={record.title} busy={busy} onPress={download} />
          <SmallButton text="打开" name={record.title} onPress={() => onOpen(record)} />
        </View>
      </View>
    </View>
  );
}

/** A manual as a web page. */
export const ManualUrlItem = ({ record, onOpen }: ManualItemProps) => (
  <View style={styles.card}>
    <Cover address={record.url} />
    <Pressable accessibilityRole="button" onPress={() => onOpen(record)} style={styles.right}>
      <Info {...record} />
    </Pressable>
  </View>
);

/**
 * `||` rather than `??`, so that an empty address gets the standard picture as well as a missing
 * one.
 */
function Cover({ address }: { address?: string }) {
  const standard = useModel(resourceModel, ({ R_Service_Guide }) => R_Service_Guide);
  return <Image source={{ uri: address || standard }} style={styles.cover} contentFit="cover" />;
}

/**
 * The defaults keep the word "undefined" out of the line: without a size or date its label stands
 * alone.
 */
const Info = ({ title, fileSize = '', createTime = '' }: VehicleManualRecord) => (
  <View>
    <Text style={styles.title} numberOfLines={2}>
      {title}
    </Text>
    <Small>
      {`大小：${fileSize}`}
      {'　'}
      {`发布： ${createTime}`}
    </Small>
  </View>
);

/**
 * One line at most, so a long size and date are cut off instead of making the card taller.
 */
const Small = ({ children }: { children: ReactNode }) => (
  <Text style={styles.small} numberOfLines={1}>
    {children}
  </Text>
);

interface SmallButtonProps {
  text: string;
  /** What it is about. */
  name?: string;
  busy?: boolean;
  onPress: () => void;
}

/**
 * The label joins action and title, since every card in a list has the same button texts: 下载 and
 * 用户手册 are read as 下载用户手册. The touch area grows upwards and downwards only, at scale 1 from 26 to
 * 46, as the next button is just 8 away sideways.
 */
const SmallButton = ({ text, name = '', busy = false, onPress }: SmallButtonProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={`${text}${name}`}
    aria-busy={busy}
    disabled={busy}
    onPress={onPress}
    hitSlop={{ top: 10, bottom: 10 }}
    style={({ pressed }) => [styles.button, (pressed || busy) && styles.pressed]}
  >
    <Text style={styles.buttonText}>{text}</Text>
  </Pressable>
);

/**
 * On the tag, marginRight 'auto' takes up the free width and so pushes the buttons to the right
 * edge; overflow 'hidden' lets the rounded corners clip its background on iOS.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: getScaleWidth(12),
    padding: getScaleWidth(12),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  cover: { width: getScaleWidth(117), height: getScaleWidth(94), borderRadius: getScaleWidth(8) },
  right: { flex: 1, justifyContent: 'space-between' },
  title: {
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(19),
    fontWeight: 'bold',
    color: colors.text,
  },
  small: { marginTop: getScaleWidth(4), fontSize: getScaleWidth(10), color: colors.textFaint },
  foot: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(8) },
  tag: {
    marginRight: 'auto',
    paddingHorizontal: getScaleWidth(5),
    paddingVertical: getScaleWidth(2),
    borderRadius: getScaleWidth(3),
    fontSize: getScaleWidth(10),
    fontWeight: '500',
    color: colors.green,
    backgroundColor: '#E8F7EA',
    overflow: 'hidden',
  },
  button: {
    minWidth: getScaleWidth(50),
    height: getScaleWidth(26),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.disabled,
    borderRadius: getScaleWidth(13),
  },
  pressed: { opacity: 0.5 },
  buttonText: { fontSize: getScaleWidth(12), color: colors.text },
});
