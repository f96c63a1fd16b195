import IconCloudOff from '@tabler/icons-react-native/IconCloudOff';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { repeatInForeground } from '@/core/foreground';
import { useCloudReachable } from '@/core/reachability';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { loadAdsParams } from '@/store/models/activityModel';
import { loginTipModel } from '@/store/models/loginTipModel';

export const NOTICE_HEIGHT = getScaleWidth(28);
const ASK_EVERY_MS = 10000;

/** One line for as long as the cloud can't be reached, in place of a message for each thing that didn't load. */
export function CloudNotice() {
  return useCloudReachable() ? null : <Notice />;
}

function Notice() {
  const signedIn = useModel(loginTipModel, (state) => state.isLogin === 2);
  // Without a user nothing else asks the cloud again, and the line would outlive its reason.
  useEffect(() => {
    if (!signedIn) return repeatInForeground(() => void loadAdsParams(), ASK_EVERY_MS);
  }, [signedIn]);

  return (
    <View style={styles.line} accessibilityLiveRegion="polite">
      <IconCloudOff size={getScaleWidth(14)} strokeWidth={1.8} color={colors.textMuted} />
      <Text style={styles.text} numberOfLines={1}>
        {signedIn ? '连不上服务器，云端数据和消息未更新' : '连不上服务器，部分内容未加载'}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: {
    height: NOTICE_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(6),
    backgroundColor: colors.stripe,
  },
  text: { fontSize: getScaleWidth(12), color: colors.textMuted },
});
