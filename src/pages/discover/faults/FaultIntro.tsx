/*
 * Shows a picture and one sentence that asks for both numbers, centred in the free space.
 */
import { Image, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/**
 * Nested in the sentence's Text, it takes over the font size and changes only the colour.
 */
const Code = ({ name }: { name: string }) => <Text style={styles.code}>{name}</Text>;

/** Until the first answer: what to type. */
export const FaultIntro = () => (
  <View style={styles.intro}>
    <Image source={require('@/assets/images/empty/normal.png')} style={styles.picture} />
    <Text style={styles.text}>
      请输入
      <Code name="SPN" />和<Code name="FMI" />
      进行查询
    </Text>
  </View>
);

/**
 * The bottom padding of 80 moves the centred content up by half of that, 40 scaled units.
 */
const styles = StyleSheet.create({
  intro: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingBottom: getScaleWidth(80) },
  picture: { width: getScaleWidth(150), height: getScaleWidth(150) },
  text: { marginTop: getScaleWidth(20), fontSize: getScaleWidth(14), color: colors.textFaint },
  code: { color: colors.blue },
});
