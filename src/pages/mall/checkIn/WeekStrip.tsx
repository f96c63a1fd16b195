import { Image, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

const WEEK = [1, 2, 3, 4, 5, 6, 7];

/** How far the user has come towards seven days in a row. */
export const WeekStrip = ({ days }: { days: number }) => (
  <View style={styles.strip} accessibilityLabel={`已连续签到${days}天`}>
    {WEEK.map((day) => {
      const isSigned = day <= days;
      return (
        <View key={day} style={[styles.slot, isSigned && styles.signed]}>
          <View style={styles.picture}>
            {isSigned ? (
              <Image
                source={require('@/assets/images/carScreen/minevehicle_select.png')}
                style={styles.tick}
              />
            ) : day < WEEK.length ? (
              <Image source={require('@/assets/images/mall/icon_small_jf.png')} style={styles.coin} />
            ) : (
              <Image source={require('@/assets/images/mall/icon_large_jf.png')} style={styles.pile} />
            )}
          </View>
          <Text style={[styles.day, isSigned && styles.signedDay]}>{day}天</Text>
        </View>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', gap: getScaleWidth(5) },
  slot: {
    flex: 1,
    alignItems: 'center',
    gap: getScaleWidth(4),
    paddingVertical: getScaleWidth(8),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.panel,
  },
  signed: { backgroundColor: '#DFEAFF' },
  picture: { height: getScaleWidth(28), justifyContent: 'center' },
  tick: { width: getScaleWidth(20), height: getScaleWidth(20) },
  coin: { width: getScaleWidth(24), height: getScaleWidth(24) },
  pile: { width: getScaleWidth(34), height: getScaleWidth(28) },
  day: { fontSize: getScaleWidth(11), lineHeight: getScaleWidth(15), color: colors.textSoft },
  signedDay: { color: colors.blue },
});
