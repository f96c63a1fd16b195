import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { LinearGradient } from 'expo-linear-gradient';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { TabRow } from '@/components/tabs/TabRow';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { pointsModel } from '@/store/models/pointsModel';

interface MineCreditsHeaderProps {
  navigation: AppNavigation;
  titles: string[];
  selected: number;
  onChangeSelect: (index: number) => void;
}

/** The balance with the ways to earn and to spend, and the tabs over its records. */
export function MineCreditsHeader({ navigation, titles, selected, onChangeSelect }: MineCreditsHeaderProps) {
  const points = useModel(pointsModel, (state) => state.points ?? '--');
  return (
    <View style={styles.header}>
      <LinearGradient colors={['#2F6FF3', '#6FA4FC']} start={[0, 0]} end={[1, 1]} style={styles.card}>
        <Text style={styles.points} numberOfLines={1} adjustsFontSizeToFit>
          {points}
        </Text>
        <Text style={styles.label}>当前可用积分</Text>
        <View style={styles.chips}>
          <Chip text="赚积分" onPress={() => navigation.navigate('CheckIn')} />
          <Chip text="去兑换" onPress={() => navigation.popTo('Home', { screen: 'buyACar' })} />
        </View>
      </LinearGradient>
      <Image source={require('@/assets/images/mall/icon_shand.png')} style={styles.picture} />
      <View style={styles.row}>
        <Text style={styles.title}>积分明细</Text>
        <Pressable
          accessibilityRole="button"
          onPress={() => navigation.navigate('CreditsRules')}
          style={({ pressed }) => [styles.rules, pressed && styles.pressed]}
        >
          <Text style={styles.rulesText}>积分规则</Text>
          <IconChevronRight size={getScaleWidth(14)} strokeWidth={1.8} color={colors.textSoft} />
        </Pressable>
      </View>
      <TabRow grows titles={titles} selected={selected} onSelect={onChangeSelect} style={styles.tabs} />
    </View>
  );
}

const Chip = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    hitSlop={getScaleWidth(8)}
    style={({ pressed }) => pressed && styles.pressed}
  >
    <LinearGradient colors={['#FFE7A8', '#FFC14D']} style={styles.chip}>
      <Text style={styles.chipText}>{text}</Text>
    </LinearGradient>
  </Pressable>
);

const styles = StyleSheet.create({
  header: { paddingHorizontal: getScaleWidth(14), paddingTop: getScaleWidth(24) },
  card: {
    paddingVertical: getScaleWidth(18),
    paddingLeft: getScaleWidth(20),
    paddingRight: getScaleWidth(140),
    borderRadius: getScaleWidth(14),
  },
  points: {
    fontFamily: 'D-DIN-PRO-Bold',
    fontSize: getScaleWidth(40),
    lineHeight: getScaleWidth(46),
    color: colors.white,
  },
  label: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(18), color: '#FFFFFFD9' },
  chips: { flexDirection: 'row', gap: getScaleWidth(12), marginTop: getScaleWidth(14) },
  chip: {
    width: getScaleWidth(76),
    height: getScaleWidth(30),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(15),
  },
  chipText: { fontSize: getScaleWidth(13), fontWeight: '500', color: '#7A4300' },
  pressed: { opacity: 0.7 },
  picture: {
    position: 'absolute',
    top: getScaleWidth(4),
    right: getScaleWidth(24),
    width: getScaleWidth(132),
    height: getScaleWidth(112),
    pointerEvents: 'none',
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: getScaleWidth(10),
  },
  title: { fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.text },
  rules: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
  rulesText: { fontSize: getScaleWidth(12), color: colors.textSoft },
  tabs: { width: getScaleWidth(210), marginLeft: getScaleWidth(-14) },
});
