import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { MallProduct } from '@/api/mall';
import { PagedList } from '@/components/lists/PagedList';
import { usePassed, useScrollOffset } from '@/components/page/FadingBar';
import { LoadingPage } from '@/components/page/LoadingPage';
import { LoginTip } from '@/components/page/LoginTip';
import { NetworkError } from '@/components/page/NetworkError';
import { useLightStatusBar } from '@/components/page/StatusBarComp';
import { TabRow } from '@/components/tabs/TabRow';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { loginTipModel } from '@/store/models/loginTipModel';
import { MallTopPanel } from './MallTopPanel';
import { ProductCard } from './ProductCard';
import { PINNED_FROM, TITLE_HEIGHT, TopTitle } from './TopTitle';
import { useProducts } from './useProducts';

const TABS_HEIGHT = getScaleWidth(48);
/** The invitation to sign in leaves the last gifts to be read. */
const UNDER_BANNER = getScaleWidth(70);
/** Scrolled this far, what lies under the status bar is light. */
const LIGHT_FROM = getScaleWidth(77);

/** The points, what they can be exchanged for, and a title that comes as the page scrolls. */
export function PointsMall() {
  const navigation = useNavigation<AppNavigation>();
  const { top } = useSafeAreaInsets();
  // The tabs' copy takes over exactly where they themselves reach the title.
  const panelHeight = PINNED_FROM + TITLE_HEIGHT + top;
  const { pages, queryType, select } = useProducts();
  const { running, failed } = pages;
  const isSignedIn = useModel(loginTipModel, (state) => state.isLogin === 2);
  const hasFailed = failed === 'all';

  const { offset, onScroll } = useScrollOffset();
  // The list that takes the failure's place begins at its top.
  useEffect(() => {
    if (!hasFailed) offset.setValue(0);
  }, [hasFailed, offset]);
  const isOverLight = usePassed(offset, LIGHT_FROM);
  useLightStatusBar(!isOverLight && !hasFailed);

  const open = useCallback(
    (product: MallProduct) => navigation.navigate('ProductDetail', { ...product }),
    [navigation],
  );
  const renderCard = useCallback(
    ({ item, index }: { item: MallProduct; index: number }) => (
      <ProductCard product={item} isRight={index % 2 === 1} onPress={open} />
    ),
    [open],
  );
  const renderTabs = () => (
    <TabRow titles={['全部礼品', '我能兑换']} selected={queryType} onSelect={select} style={styles.tabs} />
  );

  return (
    <View style={styles.page}>
      <TopTitle offset={offset} renderTabs={renderTabs} />
      {hasFailed ? (
        <NetworkError onLoad={pages.retry} />
      ) : (
        <PagedList
          // A further page says so over the grid instead of under it.
          pages={{ ...pages, running: running === 'more' ? undefined : running }}
          empty="暂无商品"
          pullsWhenEmpty
          numColumns={2}
          renderItem={renderCard}
          ListHeaderComponent={
            <>
              <MallTopPanel height={panelHeight} />
              {renderTabs()}
            </>
          }
          contentContainerStyle={{ paddingBottom: isSignedIn ? 0 : UNDER_BANNER }}
          onScroll={onScroll}
          scrollEventThrottle={16}
          showsVerticalScrollIndicator={false}
          nestedScrollEnabled
          progressViewOffset={top}
        />
      )}
      {running === 'more' && (
        <View style={styles.loading}>
          <LoadingPage background={false} />
        </View>
      )}
      <LoginTip />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  tabs: { height: TABS_HEIGHT, paddingHorizontal: getScaleWidth(40) },
  loading: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
