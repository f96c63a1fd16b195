/*
 * Shows the app's icon, the company's details and its registration line, all from the platform
 * settings. Nothing is loaded or changed here: the values are read when the module loads, and the
 * component only lays them out.
 */
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { settings } from '@/platform/settings';

/**
 * Read once at load, so a later change to the settings object would not show. The registration is
 * kept out of the facts because it stands alone at the foot of the page.
 */
const { name, address, website, email, account, registration } = settings.company;
/**
 * The labels are also the keys of the rows, so they must differ. Rows appear in this order.
 */
const facts = [
  ['公司：', name],
  ['地址：', address],
  ['官网：', website],
  ['邮箱：', email],
  ['公众号：', account],
];

export default function VersionInfo({ navigation }: ScreenProps<'VersionInfo'>) {
  // The bottom inset is added to the padding, so that the last line can be scrolled clear of the
  // system's bar.
  const { bottom } = useSafeAreaInsets();
  return (
    <Page>
      <TopBar navigation={navigation} text="关于我们" />
      <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + getScaleWidth(20) }]}>
        <Image source={require('@/assets/images/app/icon.png')} style={styles.logo} />
        <View style={styles.card}>
          {facts.map(([label, value]) => (
            <View key={label} style={styles.row}>
              <Text style={styles.label}>{label}</Text>
              <Text style={styles.value}>{value}</Text>
            </View>
          ))}
        </View>
        <Text style={styles.registration}>{registration}</Text>
      </ScrollView>
    </Page>
  );
}

/**
 * The content grows to at least the height of the screen, and the automatic top margin of the
 * registration takes up what is left, which pushes it to the bottom. When the content is taller
 * than the screen that margin shrinks to nothing, and the padding of 24 still keeps the line off
 * the card. The fixed label width makes the values start at the same edge, and flex lets a long
 * address wrap beside its label.
 */
const styles = StyleSheet.create({
  content: { flexGrow: 1, alignItems: 'center', paddingTop: getScaleWidth(32) },
  logo: {
    width: getScaleWidth(120),
    height: getScaleWidth(120),
    borderRadius: getScaleWidth(26),
  },
  card: {
    width: '90%',
    marginTop: getScaleWidth(32),
    paddingVertical: getScaleWidth(8),
    paddingHorizontal: getScaleWidth(16),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  row: { flexDirection: 'row', paddingVertical: getScaleWidth(10) },
  label: {
    width: getScaleWidth(66),
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    fontWeight: 'bold',
    color: colors.text,
  },
  value: { flex: 1, fontSize: getScaleWidth(14), lineHeight: getScaleWidth(20), color: colors.text },
  registration: {
    marginTop: 'auto',
    paddingTop: getScaleWidth(24),
    fontSize: getScaleWidth(12),
    color: colors.textFaint,
  },
});
