/*
 * Lays out the power take-off screen: a switch that ties it to the hand brake, and panels for its
 * speed. State and commands come from one hook; the screen itself only keeps whether the question
 * before untying is open. A pull on the list asks for the state anew, and a speed being set covers
 * the whole screen until it ends.
 */
import IconParking from '@tabler/icons-react-native/IconParking';
import { Fragment, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FormScroll } from '@/components/forms/FormScroll';
import { ListRefresh } from '@/components/lists/ListRefresh';
import { LoadingPage } from '@/components/page/LoadingPage';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { useVehicleLeft } from '@/services/commandedVehicle';
import { cardStyles } from './controls/cardStyles';
import { SwitchRow } from './controls/SwitchRow';
import { SwitchingCover } from './controls/SwitchingCover';
import { CancelModal } from './powerTakeOff/CancelModal';
import { PanelPTOActSpd } from './powerTakeOff/PanelPTOActSpd';
import { PanelSetPTOSpeed } from './powerTakeOff/PanelSetPTOSpeed';
import { PanelTop } from './powerTakeOff/PanelTop';
import { refreshPowerTakeOff, usePowerTakeOff } from './powerTakeOff/usePowerTakeOff';

/** The power take-off of the current vehicle: what drives its crane, tipper or pump. */
export default function PowerTakeOffs({ navigation }: ScreenProps<'PowerTakeOffs'>) {
  const { bottom } = useSafeAreaInsets();
  const [isAsking, setAsking] = useState(false);
  // The two waits are separate: `isTurning` shows only in the switch's row, while `isSettingSpeed`
  // lays a busy layer over everything.
  const { isTied, isTurning, isSettingSpeed, speedMark, tie, untie, setSpeed, dialogs } = usePowerTakeOff();
  // Closes the question when the vehicle is left, so that a confirmation meant for one truck can't
  // untie another.
  useVehicleLeft(() => setAsking(false));

  // Doesn't flip the value shown, which stays with `isTied` from the hook. Presses during a
  // running command are dropped, so no second one goes out; untying passes through the dialog,
  // tying is sent directly.
  const toggle = () => {
    if (isTurning) return;
    if (isTied) setAsking(true);
    else tie();
  };

  // SwitchingCover shares the inner view with the form, so the top bar with its way back stays
  // outside it. The busy layer and the dialogs come after the page and lie above the bar too. The
  // dialogs are keyed by position, so the hook has to keep their order stable.
  return (
    <View style={styles.screen}>
      <Page>
        <TopBar navigation={navigation} text="取力器控制" />
        <View style={styles.screen}>
          <FormScroll
            keepsEnd
            refreshControl={<ListRefresh refreshing={false} onRefresh={refreshPowerTakeOff} />}
            contentContainerStyle={{ paddingBottom: bottom + getScaleWidth(24) }}
          >
            <PanelTop />
            <View style={[cardStyles.card, cardStyles.rows]}>
              <SwitchRow
                label="取力器关联手刹状态"
                icon={<IconParking size={getScaleWidth(20)} strokeWidth={1.6} color={colors.text} />}
                value={isTied}
                loading={isTurning}
                onPress={toggle}
              />
            </View>
            <PanelPTOActSpd />
            <PanelSetPTOSpeed mark={speedMark} onConfirm={setSpeed} />
          </FormScroll>
          <SwitchingCover />
        </View>
      </Page>
      {isSettingSpeed && <LoadingPage background={false} style={styles.busy} />}
      <CancelModal visible={isAsking} onClose={() => setAsking(false)} onConfirm={untie} />
      {dialogs.map((one, index) => (
        <Fragment key={index}>{one}</Fragment>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  busy: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
});
