import { useImperativeHandle, useState, type Ref } from 'react';
import {
  ActivityIndicator,
  FlatList,
  Image,
  Pressable,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import type { FleetMember } from '@/api/fleet';
import type { BoundDriver, FleetVehicleRecord } from '@/api/vehicle';
import { Overlay } from '@/components/dialogs/Overlay';
import { Button } from '@/components/forms/Button';
import { Tick } from '@/components/forms/Tick';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import { MemberText } from '@/components/people/MemberText';
import { Text } from '@/components/Text';
import { useShowNumber } from '@/components/vehicle/getShowNumber';
import { colors } from '@/core/colors';
import { logError } from '@/core/log';
import { useNewest } from '@/core/newest';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { loadDrivers } from './drivers';

export interface DriverBindHandle {
  showModal(visible: boolean, vehicle: FleetVehicleRecord): void;
}

interface DriverBindModalProps {
  shareRef?: Ref<DriverBindHandle>;
  /** Hears the complete new set of drivers, and the one that the user has changed. */
  onResult: (vehicle: FleetVehicleRecord, drivers: BoundDriver[], before: BoundDriver[]) => void;
}

const has = (drivers: BoundDriver[], { userId }: BoundDriver) =>
  drivers.some((driver) => String(driver.userId) === String(userId));

export function DriverBindModal({ shareRef, onResult }: DriverBindModalProps) {
  const { height } = useWindowDimensions();
  const [visible, setVisible] = useState(false);
  const [vehicle, setVehicle] = useState<FleetVehicleRecord>();
  const number = useShowNumber(vehicle);
  const [bound, setBound] = useState<BoundDriver[]>([]);
  const [selected, setSelected] = useState<BoundDriver[]>([]);
  const [drivers, setDrivers] = useState<FleetMember[] | 'loading' | 'failed'>('loading');
  const begin = useNewest();

  useImperativeHandle(shareRef, () => ({
    async showModal(isVisible, opened) {
      const isNewest = begin();
      setVisible(isVisible);
      setVehicle(opened);
      setDrivers('loading');
      try {
        const loaded = await loadDrivers(opened);
        if (!isNewest()) return;
        setBound(loaded.bound);
        setSelected(loaded.bound);
        setDrivers(loaded.drivers);
      } catch (error) {
        logError('[绑定驾驶员]', error);
        if (isNewest()) setDrivers('failed');
      }
    },
  }));

  const toggle = (driver: FleetMember) =>
    setSelected(
      has(selected, driver)
        ? selected.filter(({ userId }) => userId !== driver.userId)
        : [...selected, driver],
    );

  const confirm = () => {
    if (selected.length === bound.length && bound.every((driver) => has(selected, driver))) {
      return showToast('未检测到司机信息变更');
    }
    if (vehicle) onResult(vehicle, selected, bound);
    setVisible(false);
  };

  const isKnown = typeof drivers !== 'string';
  return (
    <Overlay name="绑定驾驶员" visible={visible} maskClosable={false} onBack={() => {}}>
      <View style={styles.card}>
        <View style={styles.head}>
          <Image source={require('@/assets/images/vehicles/identity_driver.png')} style={styles.icon} />
          <Text style={styles.title} accessibilityRole="header">
            绑定驾驶员
          </Text>
        </View>
        <Text style={styles.number} numberOfLines={1}>
          {number}
        </Text>
        <View style={styles.chosen}>
          {!isKnown ? null : selected.length ? (
            <>
              <Text style={styles.caption}>已选择：</Text>
              <ScrollView
                horizontal
                showsHorizontalScrollIndicator={false}
                contentContainerStyle={styles.names}
              >
                {selected.map(({ userId, nickName }) => (
                  <Text key={userId} style={styles.name}>
                    {nickName || '--'}
                  </Text>
                ))}
              </ScrollView>
            </>
          ) : (
            <Text style={styles.caption}>请选择司机</Text>
          )}
        </View>
        <View style={{ height: height * 0.4 }}>
          {drivers === 'loading' ? (
            <ActivityIndicator accessibilityLabel="加载中" style={styles.loading} color={colors.blue} />
          ) : drivers === 'failed' || !drivers.length ? (
            <EmptyCarTip
              tip={drivers === 'failed' ? '司机信息加载失败，请稍后重试' : '暂无司机信息'}
              style={styles.empty}
            />
          ) : (
            <FlatList
              data={drivers}
              extraData={selected}
              keyExtractor={({ userId }) => String(userId)}
              renderItem={({ item, index }) => (
                <DriverRow
                  driver={item}
                  checked={has(selected, item)}
                  divided={index > 0}
                  onPress={() => toggle(item)}
                />
              )}
            />
          )}
        </View>
        <View style={styles.buttons}>
          <Button
            text="取消"
            onPress={() => setVisible(false)}
            style={[styles.button, styles.cancel]}
            textStyle={styles.cancelText}
          />
          <Button text="确认" disabled={!isKnown} onPress={confirm} style={styles.button} />
        </View>
      </View>
    </Overlay>
  );
}

interface DriverRowProps {
  driver: FleetMember;
  checked: boolean;
  divided: boolean;
  onPress: () => void;
}

function DriverRow({ driver, checked, divided, onPress }: DriverRowProps) {
  return (
    <Pressable
      accessibilityRole="checkbox"
      aria-checked={checked}
      onPress={onPress}
      style={({ pressed }) => [styles.row, divided && styles.divided, pressed && styles.pressed]}
    >
      <Tick checked={checked} />
      <MemberText member={driver} />
    </Pressable>
  );
}

const MAIN = colors.text;
const GREY = colors.textFaint;

const styles = StyleSheet.create({
  card: {
    width: '80%',
    paddingVertical: getScaleWidth(20),
    borderRadius: getScaleWidth(16),
    backgroundColor: colors.white,
  },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(8),
  },
  icon: { width: getScaleWidth(28), height: getScaleWidth(28) },
  title: { fontSize: getScaleWidth(17), fontWeight: 'bold', color: MAIN },
  number: {
    marginTop: getScaleWidth(6),
    marginHorizontal: getScaleWidth(16),
    fontSize: getScaleWidth(14),
    textAlign: 'center',
    color: MAIN,
  },
  chosen: {
    height: getScaleWidth(52),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(4),
    paddingHorizontal: getScaleWidth(16),
  },
  caption: { fontSize: getScaleWidth(13), lineHeight: getScaleWidth(18), color: GREY },
  names: { alignItems: 'center', gap: getScaleWidth(6) },
  name: {
    paddingVertical: getScaleWidth(3),
    paddingHorizontal: getScaleWidth(8),
    borderRadius: getScaleWidth(4),
    backgroundColor: colors.blueTint,
    fontSize: getScaleWidth(13),
    color: colors.blue,
  },
  loading: { flex: 1 },
  empty: { marginTop: getScaleWidth(24), width: getScaleWidth(110), height: getScaleWidth(110) },
  row: {
    minHeight: getScaleWidth(60),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(12),
    marginHorizontal: getScaleWidth(16),
    paddingVertical: getScaleWidth(8),
  },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.line },
  pressed: { opacity: 0.6 },
  buttons: {
    flexDirection: 'row',
    gap: getScaleWidth(12),
    marginTop: getScaleWidth(16),
    paddingHorizontal: getScaleWidth(16),
  },
  button: { flex: 1, width: 'auto', height: getScaleWidth(44), marginLeft: 0 },
  cancel: { borderWidth: 1, borderColor: colors.disabled, backgroundColor: colors.white },
  cancelText: { color: MAIN },
});
