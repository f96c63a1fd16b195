/*
 * Draws a report's cover: a looping video with the title, the start button, the consent line and
 * the period above it. The consent is this component's own state, and each change of it is also
 * saved to storage. `start` stands between the button and `onStart`: with consent it calls on,
 * without it a toast asks for the consent. What follows is the caller's work, who answers through
 * `busy`.
 */
import { useState } from 'react';
import { Animated, Image, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { IconButton } from '@/components/forms/IconButton';
import { Tick } from '@/components/forms/Tick';
import { TouchArea } from '@/components/forms/TouchArea';
import { Image as FadingImage } from '@/components/pictures/Image';
import { LoopingVideo } from '@/components/pictures/LoopingVideo';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { showToast } from '@/core/toast';
import { scenes } from '../rules/reportPage';
import { useSlideIn } from './useSlideIn';

/**
 * `busy` dims the button and is announced to screen readers, but does not disable it: a press
 * still reaches `start`.
 */
interface EntryPageProps {
  /** Of the fleet's report: its start button has a dark rim. */
  isFleet: boolean;
  /** The start waits for something. */
  busy: boolean;
  /** The user has agreed and wants to see it. */
  onStart: () => void;
  /**
   * Tells which of the two documents was tapped; opening it is left to the caller.
   */
  onRead: (page: 'UserServiceAgreement' | 'PrivacyPolicyAgreement') => void;
}

/**
 * Single letters, so that the row can spread them evenly over its width. Each is also its own
 * React key, so no letter may occur twice. Screen readers get the button's label instead.
 */
const START = ['同', '意', '并', '开', '启'];
/**
 * Shared by the checkbox, its tick and the white disc behind them; half of it as radius makes the
 * disc round.
 */
const TICK = getScaleWidth(16);

/** A report's cover. */
export function EntryPage({ isFleet, busy, onStart, onRead }: EntryPageProps) {
  // The video fills the screen, so the title and the content keep clear of the system's bars by
  // themselves.
  const { top, bottom } = useSafeAreaInsets();
  // Begins unticked at each mount, so the user agrees anew whenever the cover is opened.
  const [agrees, setAgrees] = useState(false);
  // Called without an argument it counts as open and runs at mount. Only the content moves; title
  // and video stay in place.
  const slideIn = useSlideIn();

  // Given to the checkbox and to the area around it, so the whole line can be tapped.
  const toggle = () => {
    // Nobody waits for the save: the tick changes at once. Both lines read `agrees` from the same
    // render, so the saved value and the new state match.
    void DataStorage.save(DataStorageKeys.USER.AGREE, JSON.stringify({ agree: !agrees }));
    setAgrees(!agrees);
  };
  // The button can be pressed without consent too, so that the user learns what is still needed.
  const start = () => (agrees ? onStart() : showToast('请同意用户协议和隐私政策后继续'));

  return (
    <LoopingVideo
      source={scenes.cover.videoUrl}
      poster={scenes.cover.background}
      playing
      style={StyleSheet.absoluteFill}
    >
      <FadingImage
        source={require('@/assets/images/yearReport/background_start_top.png')}
        contentFit="contain"
        style={[styles.title, { top: top + getScaleWidth(32) }]}
      />
      <Animated.View style={[styles.content, { paddingBottom: bottom }, slideIn]} pointerEvents="box-none">
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="同意并开启年度报告"
          aria-busy={busy}
          onPress={start}
          style={({ pressed }) => [
            styles.button,
            isFleet && styles.rimmed,
            (pressed || busy) && styles.pressed,
          ]}
        >
          <Image source={require('@/assets/images/yearReport/button_report.png')} style={styles.plate} />
          <View style={styles.letters}>
            {START.map((letter) => (
              <Text key={letter} style={styles.letter}>
                {letter}
              </Text>
            ))}
          </View>
          <Text style={styles.name}>年度报告</Text>
        </Pressable>
        <TouchArea onPress={toggle} style={styles.consent}>
          <IconButton label="同意协议" role="checkbox" checked={agrees} size={TICK} onPress={toggle}>
            <View style={styles.disc}>
              <Tick checked={agrees} size={TICK} />
            </View>
          </IconButton>
          <Text style={styles.text}>
            授权前请仔细阅读
            <Text accessibilityRole="link" style={styles.link} onPress={() => onRead('UserServiceAgreement')}>
              《栎澄汽车用户协议》
            </Text>
            、
            <Text
              accessibilityRole="link"
              style={styles.link}
              onPress={() => onRead('PrivacyPolicyAgreement')}
            >
              《栎澄汽车隐私政策》
            </Text>
          </Text>
        </TouchArea>
        <Text style={styles.period}>数据选取时间为2025.01.01-2025.12.31</Text>
      </Animated.View>
    </LoopingVideo>
  );
}

/**
 * The button and the picture in it share this size, so the picture covers it exactly; the dark rim
 * is drawn outside it.
 */
const PLATE = { width: getScaleWidth(220), height: getScaleWidth(76) };

/**
 * The width of `text` counts full-width characters of size 12: 8 before the first link, 10 in it
 * and the 、 make 19, which fit into 19.5, while the next 《 does not. Other wording or another font
 * size needs a new count.
 */
const styles = StyleSheet.create({
  title: { position: 'absolute', alignSelf: 'center', width: getScaleWidth(375), height: getScaleWidth(300) },
  content: { position: 'absolute', left: 0, right: 0, bottom: 0, alignItems: 'center' },
  button: {
    ...PLATE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: PLATE.height / 2,
  },
  rimmed: { backgroundColor: colors.black, boxShadow: `0 0 0 ${getScaleWidth(2)}px ${colors.black}` },
  pressed: { opacity: 0.8 },
  plate: { position: 'absolute', ...PLATE },
  letters: { width: getScaleWidth(96), flexDirection: 'row', justifyContent: 'space-between' },
  letter: { fontSize: getScaleWidth(12), fontWeight: 'bold', color: colors.text },
  name: { marginTop: getScaleWidth(2), fontSize: getScaleWidth(20), fontWeight: 'bold', color: colors.text },
  consent: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(8),
    paddingVertical: getScaleWidth(14),
  },
  disc: { borderRadius: TICK / 2, backgroundColor: colors.white },
  // As wide as the first document's name allows: the second one then begins a line of its own.
  text: {
    width: getScaleWidth(19.5 * 12),
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(18),
    textAlign: 'center',
    color: colors.white,
  },
  link: { textDecorationLine: 'underline' },
  period: { marginBottom: getScaleWidth(16), fontSize: getScaleWidth(12), color: colors.white },
});
