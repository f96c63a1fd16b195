/*
 * Loads the news page by page and, with the first page, the banner and the featured activity,
 * which useFeed attaches to the first row. The list is mounted once the screen has been in front
 * for the first time, while the request doesn't wait for that. Whether there is a banner follows
 * from the first row and goes both to the list and, through onBanner, to the parent.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, View, type ScrollViewProps } from 'react-native';
import { apiBanner, apiRecommend, type RecommendHead } from '@/api/content';
import type { ActivityRecord } from '@/api/activity';
import { useIsInFront } from '@/core/inFront';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { loadMainActivity } from '@/store/models/activityModel';
import { ArticleCard } from '../cards/ArticleCard';
import { ItemActivityRender } from '../cards/ItemActivityRender';
import { ItemDoubleTitleRender } from '../cards/ItemDoubleTitleRender';
import { BANNER_GROUND, ItemFireRender } from '../cards/ItemFireRender';
import { ItemQuickEntryRender } from '../cards/ItemQuickEntryRender';
import { FeedList } from './FeedList';
import { contentOf, useFeed } from './useFeed';

interface Head {
  content?: RecommendHead;
  activity?: ActivityRecord;
}

/**
 * The two requests run one after the other inside the first page's request, so a rejection of
 * either fails that whole page, news included.
 */
async function loadHead(): Promise<Head> {
  const content = await contentOf(apiBanner());
  const { hasActivity, activitys } = await loadMainActivity();
  // With no activity the field stays undefined, and renderHead leaves the card out.
  return { content, activity: hasActivity ? activitys[0] : undefined };
}

interface RecommendProps {
  onScroll: ScrollViewProps['onScroll'];
  /** Whether the feed shows, with its banner under the tabs. */
  onBanner: (isShown: boolean) => void;
}

/** The company's news, below a banner, the ways into the services and the featured activity. */
export function Recommend({ onScroll, onBanner }: RecommendProps) {
  const navigation = useNavigation<AppNavigation>();
  const feed = useFeed<Head>(async (page, size) => {
    const news = await contentOf(apiRecommend(page, size));
    // Page 2 and later return the news alone. So does an empty first page: useFeed would have no
    // row to carry the head, and the two extra requests would be wasted.
    return page > 1 || !news.records.length ? news : { ...news, head: await loadHead() };
  });

  // It loads with Home, but its pictures wait for a reader: until then the network is the truck's.
  const isInFront = useIsInFront();
  const [isRead, setRead] = useState(isInFront);
  // Set while rendering, so React renders again before it mounts anything. It is never set back:
  // the list stays mounted, with its place, when another screen comes in front.
  if (isInFront && !isRead) setRead(true);

  // The head is on row 0 alone, so no rows and a failed load both count as no banner.
  const hasBanner = !feed.failed && !!feed.rows[0]?.head;
  useEffect(() => onBanner(hasBanner), [hasBanner, onBanner]);

  return (
    <View style={styles.page}>
      {isRead && (
        <FeedList
          feed={feed}
          onScroll={onScroll}
          hasBanner={hasBanner}
          renderHead={({ content, activity }) => (
            <>
              <View style={styles.above} />
              <ItemFireRender data={content?.bannerList} />
              <ItemQuickEntryRender data={content} />
              {activity && <ItemActivityRender data={activity} />}
              <ItemDoubleTitleRender title="栎澄资讯" desc="VORN-News" />
            </>
          )}
          renderArticle={(news) => (
            <ArticleCard
              article={news}
              source="VORN QELVO"
              onPress={() => navigation.navigate('RecmdNewsInfo', { url: news.detailUrl ?? '' })}
            />
          )}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white },
  // An iPhone's list can be pulled away from the screen's top: the tabs there are white.
  above: {
    position: 'absolute',
    left: 0,
    right: 0,
    top: -1000,
    height: 1000,
    backgroundColor: BANNER_GROUND,
  },
});
