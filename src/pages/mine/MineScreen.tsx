/*
 * Builds the page from panels that load or read their own data, and itself keeps only what they
 * share: the scroll offset, the top distance and the refresh state. Scrolling feeds the offset
 * that MineTitle receives, while pulling down reloads the user's record and the points together.
 * The presses that lead to other screens pass through the handler maker from useEntry, so the
 * screen needs no navigation prop.
 */
import { useState } from 'react';
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useEntry } from '@/account/useEntry';
import { ListRefresh } from '@/components/lists/ListRefresh';
import { useScrollOffset } from '@/components/page/FadingBar';
import { LoginTip, useLoginTipRoom } from '@/components/page/LoginTip';
import { setStatusBarType } from '@/components/page/StatusBarComp';
import { colors } from '@/core/colors';
import { isIos } from '@/core/phone';
import { getScaleWidth } from '@/core/scale';
import { useAnswer } from '@/core/useAnswer';
import { useOnFocus } from '@/core/useOnFocus';
import { usePoints } from '@/services/usePoints';
import { getUserInfo } from '@/store/models/mineModel';
import { MineMenu } from './tab/MineMenu';
import { MineTitle } from './tab/MineTitle';
import { PanelCredits } from './tab/PanelCredits';
import { PanelFastEntry } from './tab/PanelFastEntry';
import { PanelMessage } from './tab/PanelMessage';
import { Profile } from './tab/Profile';

/** The user's own tab: who he is, what is new, and the ways to everything that is his. */
export default function MineScreen() {
  const entry = useEntry();
  const { offset, onScroll } = useScrollOffset();
  const tipRoom = useLoginTipRoom();
  const [refreshing, setRefreshing] = useState(false);
  // All vertical distances start here. With an inset of 24 and a scale of 1, top is 34: the
  // refresh sign then sits at 64 and the content begins at 74, or at 94 on iOS.
  const top = useSafeAreaInsets().top + getScaleWidth(10);

  useOnFocus(() => setStatusBarType({ isLight: false, route: 'mine', focus: true }));
  // Only the reload is used in this component; the record itself is not read from this answer.
  const user = useAnswer(getUserInfo, '', { atReturn: true });
  const { reload: reloadPoints } = usePoints();

  // Both reloads start at once, so the sign stays for as long as the slower one takes, not for the
  // sum of the two.
  const refresh = async () => {
    setRefreshing(true);
    await Promise.all([user.reload(), reloadPoints()]);
    setRefreshing(false);
  };

  return (
    <View style={styles.page}>
      <MineTitle
        offset={offset}
        top={top}
        onPressSettings={entry((navigation) => navigation.navigate('Settings'))}
      />
      <ScrollView
        onScroll={onScroll}
        scrollEventThrottle={16}
        showsVerticalScrollIndicator={false}
        refreshControl={
          <ListRefresh
            refreshing={refreshing}
            onRefresh={refresh}
            progressViewOffset={top + getScaleWidth(30)}
          />
        }
      >
        <Image source={require('@/assets/images/my/backdrop.webp')} style={styles.backdrop} />
        <View
          style={[
            styles.content,
            { paddingTop: top + getScaleWidth(isIos ? 60 : 40), marginBottom: tipRoom },
          ]}
        >
          <Profile onPress={entry((navigation) => navigation.navigate('PersonMaterial'))} />
          <PanelCredits />
          <PanelMessage onPress={entry((navigation) => navigation.navigate('ScreenNews'))} />
          <PanelFastEntry />
          <MineMenu />
        </View>
      </ScrollView>
      <LoginTip />
    </View>
  );
}

/**
 * The backdrop is absolute inside the scrolled content: it takes no room, lies behind the panels
 * because it is drawn first, and moves away with them.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  backdrop: { position: 'absolute', top: 0, width: '100%', height: getScaleWidth(450) },
  content: { gap: getScaleWidth(12), paddingHorizontal: getScaleWidth(14), paddingBottom: getScaleWidth(24) },
});
