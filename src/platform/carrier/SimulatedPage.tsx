/*
 * Draws a sign-in page over the whole screen from the state handed to it: the masked phone number,
 * the configured button text, the links to two agreements and the app's own views at their given
 * places. Only the ticked box and the busy button are state of its own. Presses and the back key
 * are passed on to simulatedPage, and the component doesn't wait for what comes of them.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState, type ComponentType } from 'react';
import { ActivityIndicator, Image, Linking, Pressable, StyleSheet, Text, View } from 'react-native';
import { backKey } from '../backKey';
import { settings } from '../settings';
import { simulatedPage, type SimulatedPageState } from './simulated';

interface SimulatedPageProps {
  page: SimulatedPageState;
  /** What the app has registered for the views that it draws itself. */
  components: Record<string, ComponentType>;
}

/** Evening sky down to the horizon, then the road. */
const SKY = ['#2B5FB8', '#8FB6EA', '#F6DDBF', '#54657B', '#1F2E40'] as const;

/**
 * 12345678901 shows as 123****8901. The pattern needs at least eight digits and nothing else; any
 * other text is shown unchanged.
 */
const masked = (number: string) => number.replace(/^(\d{3})\d+(\d{4})$/, '$1****$2');

/** Stands in for the carrier's own page wherever its module is missing. */
export default function SimulatedPage({ page, components }: SimulatedPageProps) {
  const { config, number, views } = page;
  const [agreed, setAgreed] = useState(false);
  const [busy, setBusy] = useState(false);

  // The listener lives as long as the page. Registered once on mounting, it keeps its place in the
  // order, ahead of those registered earlier, and its removal is the effect's cleanup.
  useEffect(
    () =>
      backKey.onBackKey(() => {
        simulatedPage.back();
        // Uses the key up; otherwise the press would go on to older listeners and could move the
        // screens beneath this page.
        return true;
      }),
    [],
  );

  const signIn = () => {
    // The button stays enabled without the tick, so that the press can be reported; busy isn't
    // set, and the user can tick the box and press again.
    if (!agreed) return simulatedPage.signInUnchecked();
    // Disables the button before signing in starts, so a second press can't start it twice. It
    // stays set for as long as the page is mounted.
    setBusy(true);
    void simulatedPage.signIn();
  };

  return (
    <View style={styles.page} accessibilityViewIsModal aria-modal>
      <LinearGradient colors={SKY} locations={[0, 0.55, 0.72, 0.721, 1]} style={styles.scene}>
        <Image
          source={{ uri: `${settings.pictureHost}app-image/vehicles/tractor-electric.png` }}
          style={styles.truck}
          resizeMode="contain"
        />
        <Text style={styles.number} allowFontScaling={false}>
          {masked(number)}
        </Text>
        <Text style={styles.slogan} allowFontScaling={false}>
          中国移动提供认证服务
        </Text>
      </LinearGradient>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={config.loginBtnText}
        aria-busy={busy}
        disabled={busy}
        onPress={signIn}
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      >
        {busy && <ActivityIndicator color="#FFF" />}
        <Text style={styles.buttonText} allowFontScaling={false}>
          {config.loginBtnText}
        </Text>
      </Pressable>
      <View style={styles.agreement}>
        <Pressable
          accessibilityRole="checkbox"
          accessibilityLabel="同意协议"
          aria-checked={agreed}
          hitSlop={14}
          onPress={() => setAgreed(!agreed)}
          style={[styles.box, agreed && styles.ticked]}
        >
          {agreed && <View style={styles.tick} />}
        </Pressable>
        <Text style={styles.terms} allowFontScaling={false}>
          登录即同意《中国移动认证服务条款》
          {[config.privacyOne, config.privacyTwo].map(([name, address]: string[], index) => (
            <Text key={name}>
              {index ? '、' : '和'}
              <Text
                accessibilityRole="link"
                style={styles.link}
                onPress={() => void Linking.openURL(address)}
              >{`《${name}》`}</Text>
            </Text>
          ))}
          并使用本机号码登录
        </Text>
      </View>
      {views.map(({ customViewName, customViewPoint: [left, top, width, height] }) => {
        // Each name in views must be registered in components, as React can't render an undefined
        // type. The name is also the key, so it may occur only once. The four numbers are left,
        // top, width and height: [16, 40, 24, 24] puts a 24 by 24 view 16 from the left and 40
        // from the top. Coming last, these views lie over the rest of the page.
        const AppView = components[customViewName];
        return (
          <View key={customViewName} style={[styles.appView, { left, top, width, height }]}>
            <AppView />
          </View>
        );
      })}
    </View>
  );
}

/**
 * Scene and button are placed in shares of the page's height: at 800 the scene ends at 592 and the
 * button begins at about 606. The gradient's stops 0.72 and 0.721 are then less than one unit
 * apart, which makes the horizon a sharp edge. The app's views are positioned absolutely, so their
 * numbers count from the page's corner.
 */
const styles = StyleSheet.create({
  page: { ...StyleSheet.absoluteFill, backgroundColor: '#FFF' },
  scene: { height: '74%', alignItems: 'center', justifyContent: 'flex-end', gap: 4, paddingBottom: 24 },
  truck: { position: 'absolute', bottom: '21%', width: '84%', height: '36%' },
  number: { fontSize: 26, fontWeight: '600', color: '#FFF', fontVariant: ['tabular-nums'] },
  slogan: { fontSize: 12, color: '#FFFFFFCC' },
  button: {
    position: 'absolute',
    top: '75.8%',
    left: '9%',
    right: '9%',
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: 8,
    backgroundColor: '#2468F2',
  },
  pressed: { opacity: 0.85 },
  buttonText: { fontSize: 16, fontWeight: '500', color: '#FFF' },
  agreement: {
    position: 'absolute',
    left: '9%',
    right: '9%',
    bottom: 6,
    flexDirection: 'row',
    gap: 8,
  },
  box: {
    width: 16,
    height: 16,
    alignItems: 'center',
    borderWidth: 1,
    borderColor: '#9AA5B1',
    borderRadius: 8,
  },
  ticked: { borderColor: '#2468F2', backgroundColor: '#2468F2' },
  tick: {
    width: 5,
    height: 9,
    marginTop: 1,
    borderRightWidth: 1.5,
    borderBottomWidth: 1.5,
    borderColor: '#FFF',
    transform: [{ rotate: '45deg' }],
  },
  terms: { flex: 1, fontSize: 11, lineHeight: 15, color: '#353E50' },
  link: { color: '#2468F2' },
  appView: { position: 'absolute' },
});
