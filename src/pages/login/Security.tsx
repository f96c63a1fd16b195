/*
 * Holds every launch at this screen until the user notice has been accepted. Each time the screen
 * gains focus it reads the stored acceptance: a stored text leads straight to loadHome, and an
 * empty result starts a timer that shows the notice. Agreeing stores the acceptance and goes on to
 * loadHome, while opening a document only hides the notice, so the next focus reads storage again
 * and brings it back.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { colors } from '@/core/colors';
import { setAppNavigation, type ScreenProps } from '@/core/navigation';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { showToast } from '@/core/toast';
import { appShell } from '@/platform/appShell';
import { loadHome } from './loadHome';
import { SecurityTipModal } from './SecurityTipModal';

const NOTICE_AFTER_MS = 1000;
const { SECURITY_TIP } = DataStorageKeys.SERVICE;

/** The gate that every launch passes: without the accepted user notice nothing is sent and nothing opens. */
export default function Security({ navigation }: ScreenProps<'Security'>) {
  const [noticeShown, setNoticeShown] = useState(false);
  const { top } = useSafeAreaInsets();

  useFocusEffect(
    useCallback(() => {
      // Guards the answer from storage: when focus is lost before it arrives, neither loadHome nor
      // the timer starts.
      let focused = true;
      let timer: ReturnType<typeof setTimeout> | undefined;
      setAppNavigation(navigation);
      void DataStorage.get(SECURITY_TIP).then((accepted) => {
        if (!focused) return;
        if (accepted) return loadHome(navigation);
        timer = setTimeout(() => {
          setNoticeShown(true);
          appShell.hideSplash();
        }, NOTICE_AFTER_MS);
      });
      // Without this, a timer still running on blur would open the notice over another screen;
      // clearTimeout does nothing when no timer was set.
      return () => {
        focused = false;
        clearTimeout(timer);
      };
    }, [navigation]),
  );

  const agree = () => {
    // Any text counts as accepted.
    void DataStorage.save(SECURITY_TIP, 'false');
    void loadHome(navigation);
    setNoticeShown(false);
  };
  // Nothing is stored here, so after the return the notice needs another NOTICE_AFTER_MS to
  // appear.
  const read = (page: 'UserServiceAgreement' | 'PrivacyPolicyAgreement') => {
    setNoticeShown(false);
    navigation.navigate(page);
  };

  return (
    <View style={styles.page}>
      <StatusBar barStyle="dark-content" />
      <View style={[styles.statusBar, { height: top }]} />
      <SecurityTipModal
        visible={noticeShown}
        onAgree={agree}
        onRefuse={() => showToast('同意后才能使用栎澄汽车')}
        onRead={read}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  statusBar: { backgroundColor: '#ddf1fb' },
});
