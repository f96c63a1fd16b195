/*
 * Puts three feeds side by side as tabs and lays their bar over them. Only the first feed gets the
 * scroll handler and reports its banner; the offset and that report go on to the bar. While the
 * store says that the feed is being touched, pages can't be swiped.
 */
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useScrollOffset } from '@/components/page/FadingBar';
import { LoginTip } from '@/components/page/LoginTip';
import { Navigator, Screen } from '@/components/tabs/PageTabs';
import { colors } from '@/core/colors';
import { useModel } from '@/store/createModel';
import { recommendModel } from '@/store/models/recommendModel';
import { Brands } from './feeds/Brands';
import { PopSci } from './feeds/PopSci';
import { Recommend } from './feeds/Recommend';
import { DiscoverTabBar } from './tab/DiscoverTabBar';

/** Home's first tab: news, driving guides and the brand, side by side under a bar that floats over them. */
export default function DiscoverScreen() {
  // The feed's onScroll and the bar's offset come from the same hook, which is how the bar follows
  // the scrolling.
  const { offset, onScroll } = useScrollOffset();
  const [hasBanner, setHasBanner] = useState(false);
  // Kept by useCallback, so the feed gets the same function as long as offset is the same.
  const noteBanner = useCallback(
    (isShown: boolean) => {
      setHasBanner(isShown);
      // The feed that takes a failure's place begins at its top, and says nothing of it.
      if (!isShown) offset.setValue(0);
    },
    [offset],
  );
  // Turns swiping off during a touch, so that a sideways drag inside the feed does not turn the
  // page.
  const isTouching = useModel(recommendModel, (state) => state.isTouching);
  return (
    <View style={styles.page}>
      <Navigator
        canSwipe={!isTouching}
        arrange={(tabs, pages) => (
          <>
            {pages}
            <DiscoverTabBar {...tabs} offset={offset} isOverBanner={hasBanner && tabs.selected === 0} />
          </>
        )}
      >
        <Screen name="Recommend" options={{ title: '推荐' }}>
          {() => <Recommend onScroll={onScroll} onBanner={noteBanner} />}
        </Screen>
        <Screen name="PopSci" options={{ title: '科普' }}>
          {() => <PopSci />}
        </Screen>
        <Screen name="Brands" options={{ title: '品牌' }}>
          {() => <Brands />}
        </Screen>
      </Navigator>
      <LoginTip />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: colors.page } });
