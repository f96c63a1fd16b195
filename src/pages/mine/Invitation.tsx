/*
 * Shows a poster carrying the user's name and face, and lets it be shared or saved as a picture.
 * Profile data from the route fills the bubble over a full-size background. Both buttons hand the
 * same capture function to usePhotoActions, which runs it, reports busy to both and supplies the
 * notice drawn at the end. What is to appear in the picture must stand inside CapturedView; the
 * hint and the buttons are outside it.
 */
import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { userInfo } from '@/api/user';
import { Button } from '@/components/forms/Button';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { addressOf } from '@/components/people/Avatar';
import { CapturedPicture, CapturedView, type CapturedViewHandle } from '@/components/pictures/CapturedView';
import { usePhotoActions } from '@/components/pictures/usePhotoActions';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';

/** Three pixels a point of the design. */
const PICTURE = [1125, 1800] as const;
/**
 * The longest name shown whole, in UTF-16 units as slice and length count them.
 */
const SHOWN = 6;

/**
 * "abcdefgh" becomes "abcdef ...", while "abcdef" keeps all its letters and gets no dots.
 */
const shortName = (name: string) => `${name.slice(0, SHOWN)} ${name.length > SHOWN ? '...' : ''}`;

/** A poster with which the user invites others to the app. */
export default function Invitation({ navigation, route }: ScreenProps<'Invitation'>) {
  // Read once from the route, so the poster does not change while it is open. Without a profile
  // the name is an empty string, and the circle falls back to the fixed character.
  const [{ headImage, username = '' }] = useState(() => userInfo(route.params?.profile) ?? {});
  const poster = useRef<CapturedViewHandle>(null);
  const photos = usePhotoActions({ noticeKey: 'TipSaveInvitation' });
  const { bottom } = useSafeAreaInsets();
  // Passed on as a function, so the picture is taken when the action asks for it, not while
  // rendering. The ref is filled by then, since the poster is mounted together with the buttons.
  // PICTURE has the proportions of the poster, 375 by 600 times three, so nothing is distorted.
  const capture = () => poster.current!.capture(...PICTURE);

  // The initial is drawn even when there is a photo: the photo lies over it, and the letter fills
  // the place until the photo has loaded.
  return (
    <Page>
      <TopBar navigation={navigation} text="邀请下载" />
      <ScrollView contentContainerStyle={{ paddingBottom: bottom + getScaleWidth(20) }}>
        <Text style={styles.hint}>已生成您的专属二维码，快去分享给你的好友吧!</Text>
        <CapturedView ref={poster} style={styles.poster}>
          <CapturedPicture
            source={require('@/assets/images/my/inerrorcode.webp')}
            resizeMode="stretch"
            style={styles.picture}
          />
          <View style={styles.bubble}>
            <View style={!!headImage && styles.face}>
              <View style={styles.initial}>
                <Text style={styles.initialText}>{username.slice(0, 1).toUpperCase() || '栎'}</Text>
              </View>
              {!!headImage && (
                <CapturedPicture source={{ uri: addressOf(headImage) }} style={styles.avatar} />
              )}
            </View>
            <View style={styles.texts}>
              <Text style={styles.name} numberOfLines={1}>
                {shortName(username)}
              </Text>
              <Text style={styles.text} numberOfLines={1}>
                邀请您体验栎澄汽车APP
              </Text>
            </View>
          </View>
          <View style={styles.tip} />
        </CapturedView>
        <View style={styles.buttons}>
          <Button
            text="分享至微信"
            loading={photos.busy}
            onPress={() => void photos.share(capture)}
            style={[styles.button, styles.share]}
            textStyle={styles.shareText}
          />
          <Button
            text="保存图片"
            loading={photos.busy}
            onPress={() => void photos.save(capture)}
            style={styles.button}
          />
        </View>
      </ScrollView>
      {photos.notice}
    </Page>
  );
}

/**
 * Five units wider than the initial's circle, so a centred photo covers it with 2.5 to spare on
 * every side.
 */
const AVATAR = getScaleWidth(60);
const INITIAL = getScaleWidth(55);
/**
 * Shared by the bubble and its tip, whose left margin is worked out from it: (375 - 255) / 2 + 40
 * puts the tip 100 from the poster's edge and 40 from the bubble's.
 */
const WIDTH = getScaleWidth(255);

/**
 * The background is absolute and takes no room, so only the bubble and its tip are centred, in the
 * 280 units that the bottom padding of 320 leaves of 600. The tip is a view without size: its
 * white top border between two clear side borders forms a triangle 30 wide and 15 high, pointing
 * down. It has to follow the bubble directly, as a gap would part the two.
 */
const styles = StyleSheet.create({
  hint: {
    marginVertical: getScaleWidth(10),
    fontSize: getScaleWidth(12),
    textAlign: 'center',
    color: colors.textFaint,
  },
  // The bubble and the room for the code below it stand together in the middle.
  poster: {
    alignSelf: 'center',
    width: getScaleWidth(375),
    height: getScaleWidth(600),
    alignItems: 'center',
    justifyContent: 'center',
    paddingBottom: getScaleWidth(320),
  },
  picture: { position: 'absolute', top: 0, left: 0, width: getScaleWidth(375), height: getScaleWidth(600) },
  bubble: {
    width: WIDTH,
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(10),
    padding: getScaleWidth(8),
    borderRadius: getScaleWidth(40),
    backgroundColor: colors.white,
  },
  face: { width: AVATAR, height: AVATAR, alignItems: 'center', justifyContent: 'center' },
  avatar: {
    position: 'absolute',
    width: AVATAR,
    height: AVATAR,
    borderRadius: AVATAR / 2,
    borderWidth: getScaleWidth(2),
    borderColor: colors.white,
  },
  initial: {
    width: INITIAL,
    height: INITIAL,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: INITIAL / 2,
    backgroundColor: colors.disabled,
  },
  initialText: { fontSize: getScaleWidth(24), fontWeight: 'bold', color: colors.white },
  texts: { flex: 1, gap: getScaleWidth(4) },
  name: { fontSize: getScaleWidth(15), fontWeight: 'bold', color: colors.text },
  text: { fontSize: getScaleWidth(13), color: colors.textMuted },
  tip: {
    alignSelf: 'flex-start',
    width: 0,
    height: 0,
    marginLeft: (getScaleWidth(375) - WIDTH) / 2 + getScaleWidth(40),
    borderTopWidth: getScaleWidth(15),
    borderTopColor: colors.white,
    borderLeftColor: colors.clear,
    borderRightColor: colors.clear,
    borderLeftWidth: getScaleWidth(15),
    borderRightWidth: getScaleWidth(15),
  },
  buttons: {
    flexDirection: 'row',
    gap: getScaleWidth(12),
    marginTop: getScaleWidth(16),
    marginHorizontal: getScaleWidth(14),
  },
  button: { flex: 1, width: 'auto', height: getScaleWidth(45), marginLeft: 0 },
  share: { borderWidth: 1, borderColor: colors.text, backgroundColor: colors.white },
  shareText: { color: colors.text },
});
