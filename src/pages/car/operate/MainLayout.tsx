/*
 * Lays out the vehicle page: a title bar, a scroll view with the panels, and the covers, buttons
 * and prompts that lie outside the scrolling content. The component keeps just two flags, one for
 * a running refresh and one for the open vehicle switcher. Scroll positions go into
 * useContentScroll, which hands back the values that the title, tags, figures and fleet button
 * take. Pulling down reloads the current vehicle through reqCurrentVehicle.
 */
import { useNavigation } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { memo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { LocationPrompt } from '@/components/dialogs/LocationPrompt';
import { ListRefresh } from '@/components/lists/ListRefresh';
import { LoginTip } from '@/components/page/LoginTip';
import { Parts } from '@/components/page/Boundary';
import { PanelTitle } from '@/components/vehicle/PanelTitle';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { useStatusBarHeight } from '@/core/statusBar';
import { reqCurrentVehicle } from '@/services/currentVehicle';
import { BtnAlarm } from '../controls/BtnAlarm';
import { BtnDoorLock } from '../controls/BtnDoorLock';
import { PanelAirConditioner } from '../controls/PanelAirConditioner';
import { PanelCharge } from '../controls/PanelCharge';
import { SwitchingCover } from '../controls/SwitchingCover';
import { closedEdge } from '../useAside';
import { FleetButton } from './FleetButton';
import { KeyCard } from './KeyCard';
import { KeyPrompts } from './KeyPrompts';
import { PanelActivity } from './PanelActivity';
import { PanelCloudControl } from './PanelCloudControl';
import { PanelLocation } from './PanelLocation';
import { PanelManager } from './PanelManager';
import { PanelVehicleService } from './PanelVehicleService';
import { StatusTags } from './StatusTags';
import { UpdateRow } from './UpdateRow';
import { useContentScroll } from './useContentScroll';
import { VehicleFigures } from './VehicleFigures';
import { VehicleBackground, VehiclePicture } from './VehiclePicture';
import { VehicleSwitcher } from './VehicleSwitcher';

/** The page around the current vehicle. Each part reads the models by itself, so a live message redraws only its own. */
export const MainLayout = memo(function MainLayout() {
  const navigation = useNavigation<AppNavigation>();
  // Used three times: for the background, for the spacer that keeps the first row below the status
  // bar, and for the offset of the refresh spinner.
  const top = useStatusBarHeight();
  // The layout callback sits on an empty View right after the vehicle picture, so it reports where
  // the controls begin. Moving that View moves the point the scroll effects can measure from.
  const { title, tagsOpacity, rangeOpacity, fleetButtonOffset, onScroll, onControlsLayout } =
    useContentScroll();
  const [isRefreshing, setRefreshing] = useState(false);
  // Shared by two siblings: the title bar opens the switcher and the switcher closes itself
  // through onClose.
  const [isSwitcherOpen, setSwitcherOpen] = useState(false);

  const refresh = async () => {
    setRefreshing(true);
    // The flag is cleared on failure too, so the spinner does not stay; the rejection itself still
    // passes on to whoever called refresh.
    await reqCurrentVehicle().finally(() => setRefreshing(false));
  };

  // Order matters here. What follows the ScrollView is drawn over it and does not scroll along,
  // which is what the switching cover, fleet button and prompts need. Inside, the background comes
  // before the spacer and the panels. The two control buttons and the cards have Parts of their
  // own within the outer one. A throttle of 16 ms passes on about one scroll event per frame at 60
  // Hz, enough for the fading to look continuous.
  return (
    <LinearGradient colors={['#F9FCFF', '#F1F2F4']} style={styles.page}>
      <PanelTitle shareRef={title} onSelectVehicle={() => setSwitcherOpen(true)} />
      <ScrollView
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={onScroll}
        refreshControl={
          <ListRefresh
            refreshing={isRefreshing}
            onRefresh={refresh}
            progressViewOffset={top + getScaleWidth(65)}
          />
        }
      >
        <VehicleBackground top={top} />
        <View style={{ height: top + getScaleWidth(35) }} />
        <Parts>
          <StatusTags opacity={tagsOpacity} />
          <VehicleFigures rangeOpacity={rangeOpacity} />
          <VehiclePicture />
          <View onLayout={onControlsLayout} />
          <UpdateRow />
          <KeyCard />
          <View style={styles.controls}>
            <Parts>
              <BtnDoorLock />
              <BtnAlarm />
            </Parts>
          </View>
          <View style={styles.cards}>
            <Parts>
              <PanelAirConditioner />
            </Parts>
            <View style={styles.column}>
              <Parts>
                <PanelLocation />
                <PanelCharge />
              </Parts>
            </View>
          </View>
          <PanelActivity />
          <PanelManager navigation={navigation} />
          <PanelCloudControl navigation={navigation} />
          <PanelVehicleService navigation={navigation} />
        </Parts>
        <View style={styles.end} />
      </ScrollView>
      <SwitchingCover />
      <Parts>
        <FleetButton navigation={navigation} offset={fleetButtonOffset} />
        <LoginTip />
        <VehicleSwitcher
          open={isSwitcherOpen}
          onClose={() => setSwitcherOpen(false)}
          navigation={navigation}
        />
        <LocationPrompt
          content="开启后，可进行车辆控制，我们需要收集您的位置信息"
          settleMs={500}
          keepListening="always"
        />
        <KeyPrompts />
      </Parts>
    </LinearGradient>
  );
});

/**
 * closedEdge is spread last in the page style, so a property it shares with the entries before it
 * wins.
 */
const styles = StyleSheet.create({
  page: { flex: 1, ...closedEdge },
  controls: {
    flexDirection: 'row',
    justifyContent: 'space-around',
    marginTop: getScaleWidth(20),
    paddingHorizontal: getScaleWidth(24),
  },
  cards: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    marginTop: getScaleWidth(24),
    paddingHorizontal: getScaleWidth(14),
  },
  column: { justifyContent: 'space-between' },
  // The assistant's button floats over the foot of the page: the last row scrolls clear of it.
  end: { height: getScaleWidth(68) },
});
