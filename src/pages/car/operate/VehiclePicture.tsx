/*
 * Draws the vehicle, the ground behind it and a ring that runs over the ground when the door state
 * changes. Both pictures prefer the current vehicle's own image and fall back on a common one from
 * the resource store. The ring listens to the door store directly and drives an animated value, so
 * a door change plays without rendering the component again.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { useNativeDriver } from '@/components/motion';
import { Image } from '@/components/pictures/Image';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { doorModel } from '@/store/models/doorModel';
import { resourceModel } from '@/store/models/resourceModel';
import { vehicleModel } from '@/store/models/vehicleModel';

/** The ground that the vehicle stands on. */
export function VehicleBackground({ top }: { top: number }) {
  // The || lets an empty address fall through to the common picture too.
  const own = useModel(vehicleModel, ({ currentCar }) => currentCar?.imgBg);
  const common = useModel(resourceModel, ({ R_Car_Mine_Bg }) => R_Car_Mine_Bg);
  return <Image source={own || common} contentFit="contain" style={[styles.background, { top }]} />;
}

/**
 * The ring comes before the picture, so the vehicle covers the part of it that lies behind. A
 * bundled picture is handed over as substitute besides the two addresses.
 */
export function VehiclePicture() {
  const own = useModel(vehicleModel, ({ currentCar }) => currentCar?.img);
  const common = useModel(resourceModel, ({ R_Car_Mine }) => R_Car_Mine);
  return (
    <View style={styles.stand}>
      <DoorRing />
      <Image
        source={own || common}
        substitute={require('@/assets/images/car/vehicle.webp')}
        contentFit="contain"
        contentPosition="bottom"
        cachePolicy="disk"
        transition={150}
        style={styles.picture}
      />
    </View>
  );
}

const RING_MS = 900;

/** Runs over the ground when the doors change: outwards as they open up, inwards as they close. */
function DoorRing() {
  // At 0 the ring has no opacity, so it can't be seen until the doors first change.
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(
    () =>
      doorModel.subscribe(({ carDoor }, previous) => {
        // The store also holds other fields, and a change to those must not start the ring.
        if (carDoor === previous.carDoor) return;
        // Any value other than 'open' plays the inward run.
        const [from, to] = carDoor === 'open' ? [0, 1] : [1, 0];
        // Puts the ring at its starting end and stops a run still under way, so a quick second
        // change plays in full.
        progress.setValue(from);
        Animated.timing(progress, {
          toValue: to,
          duration: RING_MS,
          easing: Easing.out(Easing.cubic),
          useNativeDriver,
        }).start();
      }),
    [progress],
  );
  // Both ends are invisible, so the ring vanishes after either run without being hidden. It is
  // strongest at 0.3; at 0.65, halfway from there to the end, it has 0.35.
  const opacity = progress.interpolate({ inputRange: [0, 0.3, 1], outputRange: [0, 0.7, 0] });
  const scale = progress.interpolate({ inputRange: [0, 1], outputRange: [0.7, 1.08] });
  // The fixed scaleY flattens the circle into an ellipse, 300 wide and 54 high at a scale of 1, as
  // if it lay on the ground.
  return (
    <Animated.View
      pointerEvents="none"
      style={[styles.ring, { opacity, transform: [{ scaleY: 0.18 }, { scale }] }]}
    />
  );
}

/**
 * Half of it is taken from the bottom offset, 30 - 150 = -120, which puts the ring's centre 30
 * above the stand's lower edge. Scaling works from the centre, so the ring stays there as it
 * grows.
 */
const RING = getScaleWidth(300);

const styles = StyleSheet.create({
  background: {
    position: 'absolute',
    left: 0,
    width: '100%',
    height: getScaleWidth(450),
    // Its edge, softened by the scaling, stays out of the window.
    transform: [{ scale: 1.01 }],
  },
  stand: { alignItems: 'center', justifyContent: 'flex-end' },
  picture: { width: getScaleWidth(278), height: getScaleWidth(249) },
  ring: {
    position: 'absolute',
    bottom: getScaleWidth(30) - RING / 2,
    width: RING,
    height: RING,
    borderWidth: getScaleWidth(6),
    borderRadius: RING / 2,
    borderColor: colors.blue,
  },
});
