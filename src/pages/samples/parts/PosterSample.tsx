/*
 * Shows a poster that can be saved or shared as a picture. Both ways go through the same capture
 * function, which is handed to usePhotoActions rather than called here, so the hook decides when
 * the picture is taken. The share sheet opens only after isAllowed has answered yes, and saving is
 * offered there as well.
 */
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { ShareModal } from '@/components/dialogs/ShareModal';
import { CapturedPicture, CapturedView, type CapturedViewHandle } from '@/components/pictures/CapturedView';
import { usePhotoActions } from '@/components/pictures/usePhotoActions';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { publicImagePath } from '@/core/config';
import { getScaleWidth } from '@/core/scale';
import { ButtonRow } from './ButtonRow';

export function PosterSample() {
  const card = useRef<CapturedViewHandle>(null);
  const photos = usePhotoActions({ noticeKey: 'TipSaveInvitation' });
  const [sharing, setSharing] = useState(false);
  // The ref is set once the card is mounted, so this may run from a press but not during the first
  // render. 900 by 1200 is 3.75 times the card's 240 by 320; change the proportions of both
  // together.
  const capture = () => card.current!.capture(900, 1200);
  const openSheet = async () => setSharing(await photos.isAllowed());

  return (
    <>
      <CapturedView ref={card} style={styles.card}>
        <CapturedPicture
          source={{ uri: `${publicImagePath}scenes/highway.webp` }}
          resizeMode="cover"
          style={styles.picture}
        />
        <Text style={styles.text}>邀请您体验栎澄汽车APP</Text>
      </CapturedView>
      <ButtonRow actions={{ 保存图片: () => void photos.save(capture), 分享: () => void openSheet() }} />
      <ShareModal
        visible={sharing}
        onClose={() => setSharing(false)}
        onShare={(scene) => void photos.share(capture, scene)}
        onSave={() => void photos.save(capture)}
      />
      {photos.notice}
    </>
  );
}

/**
 * The picture takes 240 of the card's 320, and the text's margins of 24 above and below leave 32
 * for its line.
 */
const styles = StyleSheet.create({
  card: {
    alignSelf: 'center',
    width: getScaleWidth(240),
    height: getScaleWidth(320),
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: colors.blue,
  },
  picture: { width: '100%', height: getScaleWidth(240) },
  text: { margin: getScaleWidth(24), fontSize: getScaleWidth(16), color: colors.white },
});
