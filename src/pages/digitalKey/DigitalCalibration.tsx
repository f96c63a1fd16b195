/*
 * Edits the lock and unlock distances of one key. The tabs table drives the screen: the selected
 * entry names the fields whose values go both to the drawing at the top and to the sliders below
 * it. A slider reports its change to useCalibration, which holds the values and hands them back
 * for the next render, so drawing and sliders agree. Saving and restoring go through the same
 * hook.
 */
import { useState } from 'react';
import { ActivityIndicator, Keyboard, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/components/forms/Button';
import { FormScroll } from '@/components/forms/FormScroll';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { colorStyles, flexStyles, fontSizeStyles } from '@/core/styles';
import { CalibrationSlider, SLIDER_HEIGHT } from './calibration/CalibrationSlider';
import { CalibrationSvg } from './calibration/CalibrationSvg';
import { tabs } from './calibration/distances';
import { useCalibration } from './calibration/useCalibration';
import { keyParams } from './keys/keyParams';

/**
 * While values is missing, the slider area shows a spinner, or a message with a link to read again
 * once isUnreadable is set. Saving is disabled for as long, since there would be no distances to
 * write. Restoring stays available, because it does not depend on having read them.
 */
export default function DigitalCalibration({ navigation, route }: ScreenProps<'DigitalCalibration'>) {
  // The button bar pads by the larger of the two, not by their sum: an inset of 34 counts in full
  // when the scaled 16 is smaller, and with an inset of 0 the 16 remains.
  const { bottom } = useSafeAreaInsets();
  // An index into tabs, set only from the tabs' own positions. Changing it swaps the fields on
  // display and leaves values alone, so edits made under one tab are kept and saved together with
  // those made under another.
  const [selected, setSelected] = useState(0);
  const { dkId, plateNumber } = keyParams(route.params);
  // The callback is how the hook leaves the screen. The tests hold it to this: a write answered
  // with true goes back, while a refused or failed one shows its toast and stays, so the user's
  // distances are not lost.
  const { values, isUnreadable, isSaving, isRestoring, change, readAgain, save, restore } = useCalibration(
    dkId,
    plateNumber,
    () => leaveScreen(navigation),
  );
  // One icon is shared by the tab's sliders. Each slider entry carries the field it edits and its
  // label, and field doubles as the key, so switching tabs mounts new sliders instead of reusing
  // those of other fields.
  const { icon, sliders } = tabs[selected];

  return (
    <Page>
      <TopBar navigation={navigation} text="用户自标定" />
      <FormScroll contentContainerStyle={styles.content}>
        <CalibrationSvg distances={values ? sliders.map(({ field }) => values[field]) : []} />
        <View style={styles.panel}>
          <View style={styles.tabs} accessibilityRole="tablist">
            {tabs.map(({ label }, index) => (
              <Pressable
                key={label}
                accessibilityRole="tab"
                aria-selected={index === selected}
                style={[flexStyles.__row_center_, styles.tab, index === selected && styles.selectedTab]}
                onPress={() => setSelected(index)}
              >
                <Text
                  style={[
                    fontSizeStyles.__size_14_,
                    index === selected ? styles.selectedText : colorStyles.__color_auxiliary_999DAE_,
                  ]}
                >
                  {label}
                </Text>
              </Pressable>
            ))}
          </View>
          <View style={styles.distances}>
            {values ? (
              sliders.map(({ field, label }) => (
                <CalibrationSlider
                  key={field}
                  label={label}
                  icon={icon}
                  value={values[field]}
                  onValueChange={(value) => change(field, value)}
                />
              ))
            ) : (
              <View style={flexStyles.__column_center_}>
                {isUnreadable ? (
                  <>
                    <Text style={colorStyles.__color_auxiliary_999DAE_}>未能读取解闭锁距离</Text>
                    <Pressable accessibilityRole="button" onPress={readAgain} style={styles.readAgain}>
                      <Text style={styles.selectedText}>重新读取</Text>
                    </Pressable>
                  </>
                ) : (
                  <ActivityIndicator color={colors.blue} accessibilityLabel="正在读取解闭锁距离" />
                )}
              </View>
            )}
          </View>
        </View>
      </FormScroll>
      <View style={[styles.buttons, { paddingBottom: Math.max(bottom, getScaleWidth(16)) }]}>
        <Button
          text="保存参数"
          loading={isSaving}
          disabled={!values}
          style={styles.button}
          onPress={() => {
            // Closing the keyboard takes the focus from a field still being typed in, and it is
            // the end of editing that brings a typed number into range, as when 120 becomes 90.
            Keyboard.dismiss();
            save();
          }}
        />
        <Button
          text="恢复默认设置"
          loading={isRestoring}
          style={[styles.button, styles.restore, isRestoring && styles.waiting]}
          textStyle={colorStyles.__color_main_}
          onPress={restore}
        />
      </View>
    </Page>
  );
}

/**
 * The minimum heights of 44 are left unscaled, so a tab and the read-again link keep a size that a
 * finger can hit on narrow screens too. flexGrow lets the content fill the scroll area when it is
 * shorter than the screen.
 */
const styles = StyleSheet.create({
  content: { flexGrow: 1 },
  panel: {
    marginHorizontal: getScaleWidth(16),
    marginBottom: getScaleWidth(16),
    padding: getScaleWidth(12),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  tabs: {
    flexDirection: 'row',
    marginBottom: getScaleWidth(8),
    padding: getScaleWidth(3),
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.panel,
  },
  tab: { flex: 1, minHeight: 44, borderRadius: getScaleWidth(8) },
  selectedTab: { backgroundColor: colors.white, boxShadow: '0 1px 4px rgba(5, 22, 31, 0.08)' },
  selectedText: { color: colors.blue },
  // Two sliders high with one as well: the tabs above stay under the finger.
  distances: { minHeight: 2 * SLIDER_HEIGHT, justifyContent: 'center' },
  readAgain: { padding: getScaleWidth(12), minHeight: 44 },
  buttons: { paddingTop: getScaleWidth(12), gap: getScaleWidth(10), alignItems: 'center' },
  button: { marginLeft: 0 },
  restore: { backgroundColor: colors.white, borderWidth: 1, borderColor: colors.dark },
  waiting: { opacity: 0.5 },
});
