import type { ReactElement } from 'react';
import { StyleSheet, View, type ScrollViewProps } from 'react-native';
import type { Article } from '@/api/content';
import { FlashList } from '@/components/lists/FlashList';
import { ListRefresh } from '@/components/lists/ListRefresh';
import { useLoginTipRoom } from '@/components/page/LoginTip';
import { NetworkError } from '@/components/page/NetworkError';
import { colors } from '@/core/colors';
import { isAndroid } from '@/core/phone';
import { getScaleWidth } from '@/core/scale';
import type { Pages } from '@/core/usePages';
import type { FeedRow } from './useFeed';

interface FeedListProps<Head> {
  feed: Pages<FeedRow<Head>>;
  /** What stands over the articles and, for some, below them. */
  renderHead: (head: Head) => ReactElement;
  renderFoot?: (head: Head) => ReactElement;
  renderArticle: (article: Article) => ReactElement;
  onScroll?: ScrollViewProps['onScroll'];
  /** The head begins with a picture under the tabs. */
  hasBanner?: boolean;
}

/** A feed's head stays drawn while its articles come and go: a video in it plays on. */
export function FeedList<Head>({
  feed,
  renderHead,
  renderFoot,
  renderArticle,
  onScroll,
  hasBanner,
}: FeedListProps<Head>) {
  const room = useLoginTipRoom();
  if (feed.failed) return <NetworkError onLoad={feed.reload} />;
  const head = feed.rows[0]?.head;
  return (
    <FlashList
      data={feed.rows}
      chosenBy={feed.start}
      renderItem={({ item }) => renderArticle(item)}
      // Ids repeat from page to page, or are missing.
      keyExtractor={(_, index) => `${index}`}
      ListHeaderComponent={head && renderHead(head)}
      ListFooterComponent={
        <>
          {head && renderFoot?.(head)}
          <View style={{ height: room + (feed.hasMore ? styles.more.height : styles.end.height) }} />
        </>
      }
      onEndReached={feed.more}
      onEndReachedThreshold={0.2}
      onScroll={onScroll}
      scrollEventThrottle={16}
      showsVerticalScrollIndicator={false}
      refreshControl={
        <ListRefresh
          refreshing={feed.running === 'pull'}
          onRefresh={feed.pull}
          progressViewOffset={isAndroid ? getScaleWidth(100) : 0}
          floats
          // An iPhone shows it in the gap over the list.
          {...(hasBanner && { tintColor: colors.white, titleColor: colors.white })}
        />
      }
    />
  );
}

const styles = StyleSheet.create({ more: { height: getScaleWidth(30) }, end: { height: 2 } });
