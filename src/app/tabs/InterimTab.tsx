import { StyleSheet, View } from 'react-native';
import { LoginTip } from '@/components/LoginTip';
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

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: '#F8F9FA' } });
