import IconClipboardList from '@tabler/icons-react-native/IconClipboardList';
import IconGift from '@tabler/icons-react-native/IconGift';
import IconShoppingBag from '@tabler/icons-react-native/IconShoppingBag';
import { Pressable, StyleSheet, View } from 'react-native';
import { useEntry } from '@/account/useEntry';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';

/** What a user looks for most. */
export function PanelFastEntry() {
  const entry = useEntry();
  const entries = [
    {
      label: '积分商城',
      Icon: IconGift,
      color: colors.amber,
      open: (navigation: AppNavigation) => navigation.navigate('Home', { screen: 'buyACar' }),
    },
    {
      label: '我的订单',
      Icon: IconShoppingBag,
      color: colors.blue,
      open: (navigation: AppNavigation) => navigation.navigate('ExchangeRecords'),
    },
    {
      label: '我的工单',
      Icon: IconClipboardList,
      color: colors.mint,
      open: (navigation: AppNavigation) => navigation.navigate('MaintenanceHistory'),
    },
  ];
  return (
    <View style={styles.panel}>
      {entries.map(({ label, Icon, color, open }) => (
        <Pressable
          key={label}
          accessibilityRole="button"
          onPress={entry(open)}
          style={({ pressed }) => [styles.entry, pressed && styles.pressed]}
        >
          <View style={[styles.icon, { backgroundColor: `${color}1A` }]}>
            <Icon size={getScaleWidth(22)} strokeWidth={1.6} color={color} />
          </View>
          <Text style={styles.label}>{label}</Text>
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    flexDirection: 'row',
    paddingVertical: getScaleWidth(6),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  entry: {
    flex: 1,
    alignItems: 'center',
    gap: getScaleWidth(6),
    paddingVertical: getScaleWidth(8),
    borderRadius: getScaleWidth(8),
  },
  pressed: { opacity: 0.6 },
  icon: {
    width: getScaleWidth(40),
    height: getScaleWidth(40),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(14),
  },
  label: { fontSize: getScaleWidth(13), color: colors.text },
});
