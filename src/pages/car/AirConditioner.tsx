/*
 * Draws the air conditioner screen. Its values, handlers and dialogs come from useAirScreen:
 * values go down to the picker, slider, buttons and time sheet as props, and what the user chooses
 * goes back up through the callbacks. The only state held here is whether the time sheet is open.
 */
import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import IconFlame from '@tabler/icons-react-native/IconFlame';
import IconPower from '@tabler/icons-react-native/IconPower';
import IconSnowflake from '@tabler/icons-react-native/IconSnowflake';
import { Fragment, useState, type ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Image } from '@/components/pictures/Image';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { useVehicleLeft } from '@/services/commandedVehicle';
import { useModel } from '@/store/createModel';
import { resourceModel } from '@/store/models/resourceModel';
import { AirButton } from './air/AirButton';
import { AirFlow } from './air/AirFlow';
import { FanSlider } from './air/FanSlider';
import { TemperaturePicker } from './air/TemperaturePicker';
import { TimeModal } from './air/TimeModal';
import { useAirScreen } from './air/useAirScreen';
import { cardStyles } from './controls/cardStyles';
import { SwitchingCover } from './controls/SwitchingCover';

/** Everything about the cab's air conditioner. */
export default function AirConditioner({ navigation }: ScreenProps<'AirConditioner'>) {
  // Added to the padding below the scrolled content, so that the last buttons can be moved clear
  // of the system's bar.
  const { bottom } = useSafeAreaInsets();
  const picture = useModel(resourceModel, ({ R_Car_Air }) => R_Car_Air);
  // Called once for the whole screen, because the controls depend on one another: switching the
  // air off, for example, also drops a temperature that has not been sent yet. A second call in a
  // child would not share any state the hook keeps in itself.
  const air = useAirScreen();
  // Set to true only through `air.ifOn`: while the air is off, a press on the run time tells the
  // user to switch it on first.
  const [isChoosingTime, setChoosingTime] = useState(false);
  const closeTime = () => setChoosingTime(false);
  // The sheet shows the minutes of the truck it was opened for, so it must not stay open for
  // another one.
  useVehicleLeft(closeTime);

  // SwitchingCover comes after the ScrollView in the same box, so it is drawn above the controls,
  // while TopBar stays outside. A cabin temperature of 0 is shown as 0; only null or undefined
  // gives "--". Cold and hot light up only while the air is on, since the mode alone does not tell
  // that it runs. The dialogs are keyed by their place, so their order must stay the same between
  // drawings, or the state of one would pass to another.
  return (
    <Page>
      <TopBar navigation={navigation} text="空调设置" />
      <View style={styles.content}>
        <ScrollView
          showsVerticalScrollIndicator={false}
          contentContainerStyle={{ paddingBottom: bottom + getScaleWidth(24) }}
        >
          <Text style={styles.cabin}>{air.roomTemp ?? '--'}℃</Text>
          <Text style={cardStyles.caption}>当前车内温度</Text>
          <View style={styles.picture}>
            <Image source={{ uri: picture }} style={StyleSheet.absoluteFill} />
            {air.isOn && <AirFlow mode={air.runModel} />}
          </View>
          <Section title="温度调节">
            <TemperaturePicker value={air.temperature} onChange={air.turnTemperature} />
            <Text style={cardStyles.caption}>空调温度℃</Text>
          </Section>
          <Section title="风量调节">
            <FanSlider value={air.gear} onChange={air.turnFan} />
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={`运行时间，${air.minutes}分钟`}
              onPress={air.ifOn(() => setChoosingTime(true))}
              style={({ pressed }) => [styles.time, pressed && styles.pressed]}
            >
              <Text style={cardStyles.title}>运行时间</Text>
              <View style={styles.minutes}>
                <Text style={styles.value}>{air.minutes}分钟</Text>
                <IconChevronRight size={getScaleWidth(18)} color={colors.textSoft} />
              </View>
            </Pressable>
            <View style={styles.buttons}>
              <AirButton
                label="制冷"
                isOn={air.isOn && air.runModel === 'cold'}
                busy={air.busy.cold}
                tint={colors.sky}
                icon={(color) => <IconSnowflake size={getScaleWidth(26)} strokeWidth={1.6} color={color} />}
                onPress={air.toggleCold}
              />
              <AirButton
                label="制热"
                isOn={air.isOn && air.runModel === 'hot'}
                busy={air.busy.hot}
                tint="#FF7D3B"
                icon={(color) => <IconFlame size={getScaleWidth(26)} strokeWidth={1.6} color={color} />}
                onPress={air.toggleHot}
              />
              <AirButton
                role="button"
                label={air.isOn ? '关闭空调' : '开启空调'}
                isOn={air.isOn}
                busy={air.busy.power}
                tint={colors.blue}
                icon={(color) => <IconPower size={getScaleWidth(26)} strokeWidth={1.6} color={color} />}
                onPress={air.toggle}
              />
            </View>
          </Section>
        </ScrollView>
        <SwitchingCover />
      </View>
      <TimeModal
        visible={isChoosingTime}
        time={air.minutes}
        onModalClose={closeTime}
        onGetResult={air.chooseMinutes}
      />
      {air.dialogs.map((dialogs, index) => (
        <Fragment key={index}>{dialogs}</Fragment>
      ))}
    </Page>
  );
}

/**
 * Stands outside the screen's function: defined inside, it would be a new component with every
 * drawing, and the controls in it would lose their state.
 */
const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={cardStyles.card}>
    <Text style={cardStyles.title}>{title}</Text>
    {children}
  </View>
);

/**
 * These sizes are worked out once, when the module loads, unlike those in the JSX. `picture` needs
 * its fixed height because the image in it is positioned absolutely and gives it none. The tabular
 * digits keep the minutes from shifting as they change.
 */
const styles = StyleSheet.create({
  content: { flex: 1 },
  cabin: {
    marginTop: getScaleWidth(8),
    textAlign: 'center',
    fontFamily: 'D-DIN-PRO-Medium',
    fontSize: getScaleWidth(44),
    lineHeight: getScaleWidth(52),
    color: colors.text,
  },
  picture: { height: getScaleWidth(362) },
  time: {
    minHeight: getScaleWidth(52),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  pressed: { opacity: 0.6 },
  minutes: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(4) },
  value: { fontSize: getScaleWidth(15), fontVariant: ['tabular-nums'], color: colors.text },
  buttons: { flexDirection: 'row', justifyContent: 'space-between', marginTop: getScaleWidth(12) },
});
