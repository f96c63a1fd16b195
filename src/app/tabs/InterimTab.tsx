import { StyleSheet, View } from 'react-native';
import { LoginTip } from '@/components/page/LoginTip';
import { colors } from '@/core/colors';
import { NotBuiltNotice } from '@/pages/NotBuilt';

/** Stands in for a tab whose screen is not built yet. */
export default function InterimTab() {
  return (
    <View style={styles.page}>
      <NotBuiltNotice />
      <LoginTip />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: colors.page } });
