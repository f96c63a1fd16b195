import { StyleSheet, View } from 'react-native';
import { Image } from '@/components/pictures/Image';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { publicImagePath } from '@/core/config';
import { getScaleWidth } from '@/core/scale';
import type { TirePress } from '@/store/models/tirePressModel';
import { hasPlainView, isTirePressNormal, markedPicture, tiresOf } from './tires';

const at = ([top, left]: [number, number]) => ({ top: getScaleWidth(top), left: getScaleWidth(left) });

interface TirePressViewProps {
  tires: TirePress;
  /** The truck from above, below the public picture folder. */
  picture?: string;
}

/** The truck from above with the pressure of each tyre, in bar; red ones want a look. */
export function TirePressView({ tires, picture }: TirePressViewProps) {
  if (!picture) {
    return (
      <View style={[styles.view, styles.tall]}>
        <Image
          source={require('@/assets/images/empty/normal.png')}
          style={styles.placeholder}
          contentFit="contain"
        />
      </View>
    );
  }
  const shown = tiresOf(tires);
  const path = shown.length ? markedPicture(picture) : picture;
  return (
    <View style={[styles.view, hasPlainView(tires.type) && styles.tall]}>
      <Image source={{ uri: publicImagePath + path }} style={styles.picture} contentFit="contain" />
      {shown.map(({ marker, press }, index) => (
        <View
          key={index}
          style={[styles.tire, !isTirePressNormal(press) && styles.tireWarning, at(marker)]}
        />
      ))}
      {shown.map(({ label, press }, index) => (
        <View key={index} style={[styles.label, at(label)]} accessible>
          <Text style={styles.value}>{press ? Number(press.toFixed(2)) : '--'}</Text>
          <Text style={styles.unit}>bar</Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  view: {
    width: getScaleWidth(375),
    height: getScaleWidth(490),
    marginTop: getScaleWidth(30),
    flexDirection: 'row',
    justifyContent: 'center',
  },
  tall: { height: getScaleWidth(530) },
  picture: { width: getScaleWidth(323), height: getScaleWidth(490) },
  placeholder: { width: getScaleWidth(249), height: getScaleWidth(499) },
  tire: {
    position: 'absolute',
    width: getScaleWidth(15),
    height: getScaleWidth(56),
    borderWidth: 1,
    borderRadius: getScaleWidth(6),
    borderColor: '#3BF9A7',
    backgroundColor: 'rgba(186, 255, 222, 0.8196)',
  },
  tireWarning: { borderColor: '#F93B3B', backgroundColor: 'rgba(255, 186, 186, 0.8196)' },
  label: { position: 'absolute', flexDirection: 'row', alignItems: 'baseline' },
  value: { fontSize: getScaleWidth(18), fontVariant: ['tabular-nums'], color: colors.text },
  unit: { fontSize: getScaleWidth(14), color: '#666666' },
});
