/*
 * Turns the state of `pages` into a list, a notice or both. A first load, a complete failure and
 * an empty answer each give a `notice`, which is returned alone or handed to `FlashList` as its
 * empty component, below the header. Without a notice the rows are drawn, and `Footer` reports on
 * the next page.
 */
import type { FlashListProps } from '@shopify/flash-list';
import type { ReactElement } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { raiseTapShield } from '@/components/dialogs/TapShield';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import { LoadingPage } from '@/components/page/LoadingPage';
import { NetworkError } from '@/components/page/NetworkError';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { Pages } from '@/core/usePages';
import { FlashList } from './FlashList';
import { ListRefresh } from './ListRefresh';

/**
 * The props taken out here are set by `PagedList` itself from `pages`, so a caller can't bring a
 * second source for them.
 */
type ListProps<T> = Omit<
  FlashListProps<T>,
  'data' | 'onEndReached' | 'refreshControl' | 'refreshing' | 'ListEmptyComponent' | 'ListFooterComponent'
>;

interface PagedListProps<T> extends ListProps<T> {
  pages: Omit<Pages<T>, 'change'>;
  /** What an answer without records shows: a text, or a view of its own. */
  empty: string | ReactElement;
  /** Says that there is no further page. */
  end?: string;
  /** An empty list can be pulled down too. */
  pullsWhenEmpty?: boolean;
}

/**
 * The rows of `usePages`, or why there are none: in the list's place, or under its `ListHeaderComponent`, which stays.
 */
export function PagedList<T>({
  pages,
  empty,
  end,
  pullsWhenEmpty = false,
  progressViewOffset,
  ...list
}: PagedListProps<T>) {
  const { rows, running, failed, start, hasMore, pull, more, retry, idOf } = pages;
  const hasHeader = !!list.ListHeaderComponent;
  const isBusy = running === 'first';
  // No rows alone doesn't mean empty: the first load and a complete failure can have none either,
  // and they have notices of their own.
  const isEmpty = !isBusy && failed !== 'all' && !rows.length;

  let notice;
  if (isBusy) notice = <LoadingPage background={false} />;
  else if (failed === 'all') notice = <NetworkError onLoad={retry} />;
  else if (isEmpty) notice = typeof empty === 'string' ? <EmptyCarTip tip={empty} /> : empty;
  // Pulling down needs the list, as the refresh control hangs on it. So an empty answer with
  // `pullsWhenEmpty` goes on to the list even without a header, while a first load without a
  // header ends here.
  if (notice && !hasHeader && !(isEmpty && pullsWhenEmpty)) return notice;

  // The order of props matters: a caller's `list` may replace the threshold and `keyExtractor`
  // above it, but not `data` and what follows. With a notice `data` is emptied even if `rows`
  // still holds some, or the empty component wouldn't show. A row without an id takes its index as
  // key. Pulling is off during a first load or after a complete failure, which has its own button.
  return (
    <FlashList<T>
      onEndReachedThreshold={0.2}
      keyExtractor={idOf && ((row, index) => String(idOf(row) ?? index))}
      {...list}
      data={notice ? [] : rows}
      chosenBy={start}
      onEndReached={more}
      ListEmptyComponent={<View style={styles.notice}>{notice}</View>}
      ListFooterComponent={
        notice ? undefined : (
          <Footer running={running} failed={failed} more={more} end={hasMore ? undefined : end} />
        )
      }
      refreshControl={
        <ListRefresh
          refreshing={running === 'pull'}
          onRefresh={pull}
          enabled={!notice || isEmpty}
          progressViewOffset={progressViewOffset}
        />
      }
    />
  );
}

type FooterProps = Pick<Pages<unknown>, 'running' | 'failed' | 'more'> & { end?: string };

function Footer({ running, failed, more, end }: FooterProps) {
  // Asked before `failed`, so a repeated request shows the spinner even if the last failure is
  // still noted.
  if (running === 'more') {
    return (
      <View style={styles.footer} accessibilityLiveRegion="polite">
        <ActivityIndicator size="small" color={colors.textSoft} />
        <Text style={styles.footerText}>加载中...</Text>
      </View>
    );
  }
  // `end` arrives here only when `hasMore` is false; otherwise nothing stands below the rows.
  if (failed !== 'more') {
    return end ? <Text style={[styles.end, styles.footerText]}>{end}</Text> : null;
  }
  // The next rows come where the button was.
  const retry = () => {
    raiseTapShield();
    void more();
  };
  return (
    <Pressable accessibilityRole="button" onPress={retry} style={styles.footer}>
      <Text style={styles.footerText}>加载失败，点击重试</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  notice: { height: getScaleWidth(380) },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(8),
    height: getScaleWidth(48),
  },
  end: { paddingVertical: getScaleWidth(16), textAlign: 'center' },
  footerText: { fontSize: getScaleWidth(12), color: colors.textSoft },
});
