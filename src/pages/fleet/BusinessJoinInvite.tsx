import { useMemo, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import QRCode from 'react-native-qrcode-svg';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { reqFleetInfo } from '@/api/fleet';
import { Button } from '@/components/forms/Button';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { CapturedPicture, CapturedView, type CapturedViewHandle } from '@/components/pictures/CapturedView';
import { usePhotoActions } from '@/components/pictures/usePhotoActions';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { useAnswer } from '@/core/useAnswer';
import { dispatchFleetInfo } from '@/services/fleetPositions';
import { useModel } from '@/store/createModel';
import { mineModel } from '@/store/models/mineModel';
import { companyText, invitationOf } from './join/invitation';

const CARD = { width: 347, height: 594 };
const PIXELS_A_POINT = 3;

/** The user's invitation to his enterprise, as a card to hand on. */
export default function BusinessJoinInvite({ navigation }: ScreenProps<'BusinessJoinInvite'>) {
  const user = useModel(mineModel, ({ userInfo }) => userInfo);
  const code = useMemo(() => invitationOf(user), [user]);
  const card = useRef<CapturedViewHandle>(null);
  const photos = usePhotoActions({ noticeKey: 'TipSaveInvitation' });
  const { bottom } = useSafeAreaInsets();

  useAnswer(async () => accepted(await reqFleetInfo(), '车队信息加载失败') ?? {}, '', {
    onAnswer: (fleet) => void dispatchFleetInfo(fleet),
  });
  const capture = () => card.current!.capture(CARD.width * PIXELS_A_POINT, CARD.height * PIXELS_A_POINT);

  return (
    <Page>
      <TopBar navigation={navigation} text="邀请二维码" />
      <Text style={styles.hint}>
        {code ? '已生成企业专属二维码，可分享至微信或保存本地' : '暂时无法生成企业二维码'}
      </Text>
      <ScrollView contentContainerStyle={styles.content}>
        <CapturedView ref={card} style={styles.card}>
          <CapturedPicture source={require('@/assets/images/business/bg_qrcode.png')} style={styles.ground} />
          <Text style={styles.company} numberOfLines={1}>
            {companyText(user.deptName)}
          </Text>
          <Text style={styles.invitation}>您的企业管理员/车队长</Text>
          <Text style={styles.invitation}>邀请您加入车队</Text>
          <View style={styles.code}>
            {!!code && (
              <QRCode
                value={code}
                size={getScaleWidth(160)}
                ecl="M"
                logo={require('@/assets/images/app/icon.png')}
                logoSize={getScaleWidth(32)}
                logoBackgroundColor={colors.white}
              />
            )}
          </View>
          <Text style={styles.note}>请下载栎澄汽车APP后扫描二维码，加入车队</Text>
          <Text style={styles.small}>使用栎澄汽车APP</Text>
          <Text style={styles.small}>远程控车、查看数据、管理车队</Text>
        </CapturedView>
      </ScrollView>
      <View style={[styles.buttons, { paddingBottom: bottom + getScaleWidth(12) }]}>
        <Button
          text="分享至微信"
          disabled={!code}
          loading={photos.busy}
          onPress={() => photos.share(capture)}
          style={[styles.button, styles.share]}
          textStyle={styles.shareText}
        />
        <Button
          text="保存图片"
          disabled={!code}
          loading={photos.busy}
          onPress={() => photos.save(capture)}
          style={styles.button}
        />
      </View>
      {photos.notice}
    </Page>
  );
}

const styles = StyleSheet.create({
  hint: {
    marginVertical: getScaleWidth(8),
    fontSize: getScaleWidth(13),
    textAlign: 'center',
    color: colors.textSoft,
  },
  content: { alignItems: 'center', padding: getScaleWidth(14) },
  card: {
    width: getScaleWidth(CARD.width),
    height: getScaleWidth(CARD.height),
    alignItems: 'center',
    borderRadius: getScaleWidth(8),
    overflow: 'hidden',
  },
  ground: { position: 'absolute', width: '100%', height: '100%' },
  company: {
    marginTop: getScaleWidth(28),
    marginBottom: getScaleWidth(118),
    paddingHorizontal: getScaleWidth(12),
    fontSize: getScaleWidth(24),
    lineHeight: getScaleWidth(34),
    fontWeight: 'bold',
    color: colors.white,
  },
  invitation: {
    fontSize: getScaleWidth(18),
    lineHeight: getScaleWidth(26),
    fontWeight: '500',
    color: colors.text,
  },
  code: {
    width: getScaleWidth(196),
    height: getScaleWidth(196),
    marginTop: getScaleWidth(20),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
  },
  note: { marginTop: getScaleWidth(16), fontSize: getScaleWidth(14), color: colors.text },
  small: { marginTop: getScaleWidth(6), fontSize: getScaleWidth(12), color: colors.textFaint },
  buttons: {
    flexDirection: 'row',
    gap: getScaleWidth(12),
    paddingTop: getScaleWidth(12),
    paddingHorizontal: getScaleWidth(14),
  },
  button: { flex: 1, width: 'auto', marginLeft: 0 },
  share: { borderWidth: 1, borderColor: colors.dark, backgroundColor: colors.white },
  shareText: { color: colors.dark },
});
