/*
 * Places the assistant's floating button and lifts it clear of the strips that can appear at the
 * foot of the page. The login banner's state and the cloud's reachability each add their height; a
 * press goes through the entry hook before it navigates.
 */
import { Image, StyleSheet } from 'react-native';
import { useEntry } from '@/account/useEntry';
import { FloatButton } from '@/components/floatButton/FloatButton';
import { NOTICE_HEIGHT } from '@/components/page/CloudNotice';
import { useCloudReachable } from '@/core/reachability';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { loginTipModel } from '@/store/models/loginTipModel';

const SIZE = getScaleWidth(48);
const BANNER_ROOM = getScaleWidth(76);
const styles = StyleSheet.create({ face: { width: SIZE, height: SIZE } });

const face = (
  <Image source={require('@/assets/images/home/icon_ai.png')} style={styles.face} resizeMode="contain" />
);
/**
 * Rendered as an array, so each face needs its key.
 */
const tuckedFaces = [
  <Image key="left" source={require('@/assets/images/home/icon_ai_left.png')} style={styles.face} />,
  <Image key="right" source={require('@/assets/images/home/icon_ai_right.png')} style={styles.face} />,
];

/** Floats over all tabs and opens the assistant. */
export default function AssistantButton() {
  const entry = useEntry();
  const bannerIsOpen = useModel(loginTipModel, (state) => state.isLogin === 0);
  const noticeIsShown = !useCloudReachable();
  // The two heights add up: neither strip gives 0, the banner alone BANNER_ROOM, both BANNER_ROOM
  // + NOTICE_HEIGHT. Only an isLogin of exactly 0 counts as an open banner.
  const footHeight = (bannerIsOpen ? BANNER_ROOM : 0) + (noticeIsShown ? NOTICE_HEIGHT : 0);
  return (
    <FloatButton
      label="智能助手"
      itemHeight={SIZE}
      footHeight={footHeight}
      actionButtonProps={{ borderRadius: 2 }}
      customActionButton={() => face}
      customActionButtonInner={() => tuckedFaces}
      onPress={entry((navigation) => navigation.navigate('AssistantScreen'))}
    />
  );
}
