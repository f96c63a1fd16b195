/*
 * Shows the invitation picture in an overlay with buttons to share or save it. The address comes
 * from resourceModel, and the same value is displayed, shared and saved. The caller owns the open
 * flag; usePhotoActions does the work, supplies the messages and says when it is busy.
 */
import IconCircleX from '@tabler/icons-react-native/IconCircleX';
import { StyleSheet, View } from 'react-native';
import { Overlay } from '@/components/dialogs/Overlay';
import { Button } from '@/components/forms/Button';
import { IconButton } from '@/components/forms/IconButton';
import { Image } from '@/components/pictures/Image';
import { usePhotoActions } from '@/components/pictures/usePhotoActions';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { resourceModel } from '@/store/models/resourceModel';

interface InvitePictureProps {
  open: boolean;
  onClose: () => void;
  /**
   * Passed on unchanged to usePhotoActions.
   */
  noticeKey: string;
}

/** The picture that tells an invited person how to begin, to be handed on. */
export function InvitePicture({ open, onClose, noticeKey }: InvitePictureProps) {
  const picture = useModel(resourceModel, ({ R_Fleet_InviteCode_V2 }) => R_Fleet_InviteCode_V2);
  // Both buttons read the one busy flag, so each shows loading while either action runs.
  const photos = usePhotoActions({
    noticeKey,
    saved: '图片保存成功！',
    notSaved: '图片保存失败！',
    notShared: '分享失败！',
  });
  // The notice is placed beside the overlay, not inside it, so its rendering does not depend on
  // the overlay being visible. A tap beside the picture doesn't close it, as maskClosable is
  // false.
  return (
    <>
      <Overlay name="邀请图片" visible={open} onClose={onClose} maskClosable={false}>
        <View style={styles.column}>
          <IconButton label="关闭" size={getScaleWidth(24)} onPress={onClose} style={styles.close}>
            <IconCircleX size={getScaleWidth(24)} strokeWidth={1.5} color={colors.white} />
          </IconButton>
          <Image source={{ uri: picture }} style={styles.picture} contentFit="fill" />
          <View style={styles.buttons}>
            <Button
              text="分享至微信"
              light
              loading={photos.busy}
              onPress={() => photos.share(picture)}
              style={styles.button}
            />
            <Button
              text="保存图片"
              loading={photos.busy}
              onPress={() => photos.save(picture)}
              style={styles.button}
            />
          </View>
        </View>
      </Overlay>
      {photos.notice}
    </>
  );
}

/**
 * The column has a fixed share of the height, and the picture takes what the close button and the
 * lower buttons leave. Those two split their row equally through flex 1 with an automatic width.
 */
const styles = StyleSheet.create({
  column: { width: getScaleWidth(311), height: '82%', gap: getScaleWidth(12) },
  close: { alignSelf: 'flex-end' },
  picture: { flex: 1, borderRadius: getScaleWidth(12) },
  buttons: { flexDirection: 'row', gap: getScaleWidth(16), marginTop: getScaleWidth(8) },
  button: { flex: 1, width: 'auto', height: getScaleWidth(48), marginLeft: 0 },
});
