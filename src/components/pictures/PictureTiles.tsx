/*
 * Shows the pictures held by the caller's upload hook and lets the user add or remove some. The
 * add tile opens the camera sheet through its handle; a picture chosen there goes to
 * `pictures.add`, and the hook's new list draws it with its local preview. A picture without an
 * address counts as still on its way and stays under a busy layer until the address is there.
 */
import IconPlus from '@tabler/icons-react-native/IconPlus';
import IconX from '@tabler/icons-react-native/IconX';
import { useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/forms/IconButton';
import { BusyLayer } from '@/components/page/BusyLayer';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { CameraModal, CancelledPick, type CameraModalHandle } from './CameraModal';
import { Image } from './Image';
import type { usePictureUploads } from './usePictureUploads';

interface PictureTilesProps {
  /**
   * The caller runs the hook, so its form works with the same list that is drawn here.
   */
  pictures: ReturnType<typeof usePictureUploads>;
  /** With so many the tile for the next one goes. */
  most: number;
  /** Where the phone remembers that the notice about camera and album has been accepted. */
  noticeKey: string;
  /** Takes the next picture only when the last one has arrived. */
  oneByOne?: boolean;
  /**
   * This, the radius and the gap are given before scaling; they go through `getScaleWidth` here.
   */
  size?: number;
  radius?: number;
  gap?: number;
}

/** The pictures of a form, each with its way to the cloud, and the tile that takes or picks the next one. */
export function PictureTiles({
  pictures,
  most,
  noticeKey,
  oneByOne = false,
  size = 112,
  radius = 6,
  gap = 10,
}: PictureTilesProps) {
  // The sheet is opened by a call on this handle, not by a prop.
  const sheet = useRef<CameraModalHandle>(null);
  const side = getScaleWidth(size);
  const tile = { width: side, height: side, borderRadius: getScaleWidth(radius) };
  // With `oneByOne` a press during an upload does nothing, though the tile stays in sight.
  const add = () => {
    if (!oneByOne || !pictures.uploading) void sheet.current?.show();
  };

  // Tiles are keyed by id, so one keeps its element when its address arrives. Its remove button is
  // there during the upload too. Pictures on their way count towards `most`: with `most` at 2, the
  // add tile goes as soon as two are held, even if neither has arrived.
  return (
    <View style={[styles.tiles, { gap: getScaleWidth(gap) }]}>
      {pictures.held.map(({ id, preview, address }) => (
        <View key={id} style={[styles.tile, tile]} aria-busy={!address}>
          <Image source={{ uri: preview }} style={styles.picture} contentFit="contain" />
          {!address && <BusyLayer />}
          <IconButton
            label="删除图片"
            size={getScaleWidth(22)}
            onPress={() => pictures.remove(id)}
            style={styles.remove}
          >
            <View style={styles.cross}>
              <IconX size={getScaleWidth(14)} strokeWidth={2} color={colors.white} />
            </View>
          </IconButton>
        </View>
      ))}
      {pictures.held.length < most && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="添加图片"
          onPress={add}
          style={({ pressed }) => [styles.tile, tile, pressed && styles.pressed]}
        >
          <IconPlus size={getScaleWidth(28)} strokeWidth={1.5} color={colors.textFaint} />
        </Pressable>
      )}
      <CameraModal
        sharedRef={sheet}
        tipModelKey={noticeKey}
        tipContent="开启后，可拍照或选择相册图片辅助信息反馈"
        cameraText="拍摄选取"
        albumText="相册选取"
        albumRefused="获取存储权限失败，请到设置中开启存储权限！"
        onUploadSuccess={({ file }, { path }) => void pictures.add(file, path)}
        onUploadError={(error) => {
          // Closing the camera or the album without a choice is no error to the user, so it brings
          // no toast.
          if (!(error instanceof CancelledPick)) showToast(error.message);
        }}
      />
    </View>
  );
}

/**
 * The cross fills its button: both are 22 wide, and the radius of 11 makes it round. The button is
 * placed against the tile, which cuts off what stands out.
 */
const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap' },
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.panel,
    overflow: 'hidden',
  },
  pressed: { opacity: 0.6 },
  picture: { width: '100%', height: '100%' },
  remove: { position: 'absolute', top: getScaleWidth(4), right: getScaleWidth(4) },
  cross: {
    width: getScaleWidth(22),
    height: getScaleWidth(22),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(11),
    backgroundColor: '#05161F99',
  },
});
