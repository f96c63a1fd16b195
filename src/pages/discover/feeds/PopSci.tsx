/*
 * Shows the guides that one request brings, with a titled video below them. useFeed hangs the
 * video, as the head, on the first article, and renderFoot takes it from there, so without any
 * guide there is no video either. Pressing a guide opens PopSciGuideInfo.
 */
import { useNavigation } from '@react-navigation/native';
import { apiScience, type Science } from '@/api/content';
import type { AppNavigation } from '@/core/navigation';
import { ArticleCard } from '../cards/ArticleCard';
import { ItemDoubleTitleRender } from '../cards/ItemDoubleTitleRender';
import { ItemAssetRender } from '../video/ItemAssetRender';
import { FeedList } from './FeedList';
import { FeedPage } from './FeedPage';
import { contentOf, useFeed } from './useFeed';

/** Driving guides, all in one answer, and a video. */
export function PopSci() {
  const navigation = useNavigation<AppNavigation>();
  const feed = useFeed<{ video?: Science['mp4Url'] }>(async () => {
    const { sciencePageVo: records = [], mp4Url: video } = (await contentOf(apiScience())) ?? {};
    // The request takes no page number, so the total is the count of the rows at hand: 12 guides
    // give a total of 12.
    return { records, total: records.length, head: { video } };
  }, Infinity);

  return (
    <FeedPage>
      <FeedList
        feed={feed}
        renderHead={() => <ItemDoubleTitleRender title="行车指南" desc="VORN-Guide" />}
        renderFoot={({ video }) => (
          <>
            <ItemDoubleTitleRender title="用车技巧" desc="VORN-Skill" />
            <ItemAssetRender kind="guide" data={video ? { ...video, desc: video.createTime } : ''} />
          </>
        )}
        renderArticle={(guide) => {
          const { title: name, detailUrl: url } = guide;
          // A guide without a detailUrl ignores the press, as `url &&` stops before navigate.
          const open = () =>
            url && navigation.navigate('PopSciGuideInfo', { url, data: { name, detail: url } });
          return <ArticleCard article={guide} onPress={open} />;
        }}
      />
    </FeedPage>
  );
}
