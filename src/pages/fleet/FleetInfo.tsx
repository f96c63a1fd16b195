/*
 * Shows three read-only facts about a fleet, taken from the route's data through fleetProfile.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { fleetProfile } from '@/api/fleet';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';

/** Who the fleet is. */
export default function FleetInfo({ navigation, route }: ScreenProps<'FleetInfo'>) {
  // When fleetProfile yields nothing, the fallback {} lets the destructuring succeed with three
  // undefined values; the cards then keep their labels and show no value.
  const { fleetName, carCaptainName, phone } = fleetProfile(route.params?.data) ?? {};
  // The label doubles as the React key below, so labels must stay unique.
  const rows = [
    ['车队名称', fleetName],
    ['车队长', carCaptainName],
    ['手机号', phone],
  ];
  return (
    <Page>
      <TopBar navigation={navigation} text="车队信息" />
      <ScrollView contentContainerStyle={styles.content}>
        {rows.map(([label, value]) => (
          <View key={label} style={styles.card}>
            <Text style={styles.label}>{label}</Text>
            <Text style={styles.value}>{value}</Text>
          </View>
        ))}
      </ScrollView>
    </Page>
  );
}

/**
 * value takes the rest of the row and aligns right, so a long name wraps inside the card.
 */
const styles = StyleSheet.create({
  content: { gap: getScaleWidth(12), padding: getScaleWidth(14) },
  card: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: getScaleWidth(16),
    padding: getScaleWidth(16),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  label: { fontSize: getScaleWidth(14), color: colors.textSoft },
  value: { flex: 1, fontSize: getScaleWidth(14), textAlign: 'right', color: colors.text },
});
