/*
 * Shows one indicator light in a sheet at the bottom of an overlay, with its verdict, meaning and
 * advice. The sheet keeps no state of its own: a light opens it, and it closes when the parent,
 * told by onClose, passes none.
 */
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { IndicatorLight } from '@/api/guides';
import { Overlay } from '@/components/dialogs/Overlay';
import { Button } from '@/components/forms/Button';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { DriveOnTag } from '../guides/DriveOnTag';

interface LightSheetProps {
  light?: IndicatorLight;
  /**
   * Called by the overlay and by the button alike. Neither hides the sheet by itself.
   */
  onClose: () => void;
}

/** What a light says, and what to do. */
export function LightSheet({ light, onClose }: LightSheetProps) {
  // The bottom inset is added to the sheet's own padding: an inset of 34 gives 34 plus the scaled
  // 16, which keeps the button clear of the system's bar.
  const { bottom } = useSafeAreaInsets();
  // The content is built even while there is no light, hence `light?.` throughout. `!!` turns an
  // empty meaning or advice into false, as a bare string may not stand in a View. The icon is kept
  // from screen readers because the name beside it says the same.
  return (
    <Overlay visible={!!light} onClose={onClose} align="flex-end">
      <View style={[styles.sheet, { paddingBottom: bottom + getScaleWidth(16) }]}>
        <View style={styles.head}>
          <Image
            source={{ uri: light?.icon }}
            style={styles.symbol}
            contentFit="contain"
            accessible={false}
          />
          <View style={styles.title}>
            <Text style={styles.name} accessibilityRole="header">
              {light?.name}
            </Text>
            <DriveOnTag driveOn={light?.driveOn} />
          </View>
        </View>
        {!!light?.meaning && <Text style={styles.meaning}>{light.meaning}</Text>}
        {!!light?.advice && <Text style={styles.advice}>{light.advice}</Text>}
        <Button text="知道了" onPress={onClose} style={styles.button} />
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  sheet: {
    width: '100%',
    paddingTop: getScaleWidth(20),
    paddingHorizontal: getScaleWidth(20),
    borderTopLeftRadius: getScaleWidth(16),
    borderTopRightRadius: getScaleWidth(16),
    backgroundColor: colors.white,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(16) },
  symbol: { width: getScaleWidth(72), height: getScaleWidth(72) },
  title: { flex: 1, gap: getScaleWidth(8) },
  name: { fontSize: getScaleWidth(18), fontWeight: 'bold', color: colors.text },
  meaning: {
    marginTop: getScaleWidth(18),
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(22),
    color: colors.textSoft,
  },
  advice: {
    marginTop: getScaleWidth(8),
    fontSize: getScaleWidth(16),
    lineHeight: getScaleWidth(25),
    color: colors.text,
  },
  button: { width: '100%', marginLeft: 0, marginTop: getScaleWidth(20) },
});
