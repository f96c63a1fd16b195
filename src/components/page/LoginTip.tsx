import { useNavigationState, useRoute } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { ActivityIndicator, Image, Pressable, StyleSheet, View } from 'react-native';
import { Global } from '@/account/gate';
import { useTapShield } from '@/components/dialogs/TapShield';
import { IconButton } from '@/components/forms/IconButton';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { loginTipModel } from '@/store/models/loginTipModel';

/** What a tab keeps free of texts and buttons at its lower end, for the invitation over it. */
export function useLoginTipRoom() {
  const isLogin = useModel(loginTipModel, (state) => state.isLogin);
  return isLogin === 2 ? 0 : EDGE + (isLogin === 1 ? FOLDED_HEIGHT : HEIGHT);
}

/** Invites a visitor to sign in, over the content of a tab. Only the open tab's is drawn. */
export function LoginTip() {
  const { key } = useRoute();
  const isOpen = useNavigationState(({ routes, index }) => routes[index].key === key);
  const isLogin = useModel(loginTipModel, (state) => state.isLogin);
  const loading = useModel(loginTipModel, (state) => state.loginLoading);
  // Folded it lies where the banner had its cross.
  useTapShield(isLogin === 1);
  if (isLogin === 2 || !isOpen) return null;

  const spinner = loading && <ActivityIndicator size="small" color={colors.white} style={styles.spinner} />;
  const signIn = () => void Global.loadLogin();

  if (isLogin === 1) {
    return (
      <Pressable
        accessibilityRole="button"
        onPress={signIn}
        style={({ pressed }) => [styles.folded, pressed && styles.pressed]}
      >
        {spinner}
        <Text style={styles.foldedText}>立即登录</Text>
      </Pressable>
    );
  }
  return (
    <View style={styles.banner}>
      <View style={styles.lines}>
        <Text style={styles.title} numberOfLines={1}>
          欢迎加入栎澄汽车
        </Text>
        <Text style={styles.text} numberOfLines={1}>
          注册享好礼，登录发现更多精彩
        </Text>
      </View>
      <Pressable
        accessibilityRole="button"
        onPress={signIn}
        style={({ pressed }) => [styles.signIn, pressed && styles.pressed]}
      >
        <LinearGradient colors={[colors.sky, colors.blue]} start={[0, 0]} end={[1, 0]} style={styles.pill}>
          {spinner}
          <Text style={styles.pillText}>立即登录</Text>
        </LinearGradient>
      </Pressable>
      <IconButton
        label="关闭登录提示"
        size={getScaleWidth(30)}
        onPress={() => loginTipModel.changeState({ isLogin: 1 })}
      >
        <Image source={require('@/assets/images/fleet/icon_close.png')} style={styles.close} />
      </IconButton>
    </View>
  );
}

const DARK = 'rgba(5, 22, 31, 0.82)';
const EDGE = getScaleWidth(10);
const HEIGHT = getScaleWidth(60);
const FOLDED_HEIGHT = getScaleWidth(45);

const styles = StyleSheet.create({
  banner: {
    position: 'absolute',
    bottom: EDGE,
    left: '3%',
    width: '94%',
    height: HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: getScaleWidth(14),
    paddingRight: getScaleWidth(4),
    borderRadius: getScaleWidth(8),
    backgroundColor: DARK,
    zIndex: 10,
  },
  lines: { flex: 1, gap: getScaleWidth(4) },
  title: { fontSize: getScaleWidth(15), fontWeight: '500', color: colors.white },
  text: { fontSize: getScaleWidth(13), color: 'rgba(255, 255, 255, 0.75)' },
  signIn: { height: '100%', justifyContent: 'center', paddingHorizontal: getScaleWidth(8) },
  pill: {
    height: getScaleWidth(30),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(12),
    borderRadius: getScaleWidth(15),
  },
  pillText: { fontSize: getScaleWidth(13), fontWeight: '500', color: colors.white },
  close: { width: getScaleWidth(18), height: getScaleWidth(18) },
  folded: {
    position: 'absolute',
    right: '3%',
    bottom: EDGE,
    height: FOLDED_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: getScaleWidth(18),
    borderRadius: getScaleWidth(22.5),
    backgroundColor: DARK,
    zIndex: 10,
  },
  foldedText: { fontSize: getScaleWidth(14), color: colors.white },
  pressed: { opacity: 0.8 },
  spinner: { marginRight: getScaleWidth(6) },
});
