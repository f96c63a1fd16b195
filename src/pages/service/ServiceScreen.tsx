import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { LoginTip } from '@/components/page/LoginTip';
import { setStatusBarType } from '@/components/page/StatusBarComp';
import { colors } from '@/core/colors';
import { useFreshPlace } from '@/services/geolocation';
import { ServiceRecycler } from './tab/ServiceRecycler';

/** What another tab or screen has set may come a moment later. */
const AGAIN_MS = 500;

/** Home's second tab: guides, the fleet, charging and the after-sales service. */
export default function ServiceScreen() {
  const isFocused = useIsFocused();
  useFreshPlace();
  useEffect(() => {
    if (!isFocused) return;
    const darken = () => setStatusBarType({ isLight: false, route: 'service', focus: true });
    darken();
    const timer = setTimeout(darken, AGAIN_MS);
    return () => clearTimeout(timer);
  }, [isFocused]);
  return (
    <View style={styles.page}>
      <ServiceRecycler />
      <LoginTip />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: colors.page } });
