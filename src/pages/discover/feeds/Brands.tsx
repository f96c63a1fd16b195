/*
 * Loads pages of honours and, with the first page, the brand data that stands above them. FeedList
 * draws that head once and then a card for each honour, which opens BrandsHonorInfo.
 */
import { useNavigation } from '@react-navigation/native';
import { apiBrand, apiBrandBanner, type BrandHead } from '@/api/content';
import type { AppNavigation } from '@/core/navigation';
import { ArticleCard } from '../cards/ArticleCard';
import { ItemBrandsRender } from '../cards/ItemBrandsRender';
import { ItemDoubleTitleRender } from '../cards/ItemDoubleTitleRender';
import { ItemAssetRender } from '../video/ItemAssetRender';
import { FeedList } from './FeedList';
import { FeedPage } from './FeedPage';
import { contentOf, useFailureToast, useFeed } from './useFeed';

/** The brand with its concept film, and the honours that it has received. */
export function Brands() {
  const navigation = useNavigation<AppNavigation>();
  const tellFailure = useFailureToast();
  const feed = useFeed<BrandHead>(async (page, size) => {
    // A failure here is not caught, so it rejects the whole page, unlike one in the request for
    // the head.
    const honours = await contentOf(apiBrand(page, size));
    // Later pages need no head, and an empty first page returns before the brand is asked for.
    if (page > 1 || !honours.records.length) return honours;
    // The honours show without the rest, too.
    const head = await contentOf(apiBrandBanner()).catch(tellFailure);
    // The fallback is an object because FeedList draws a head only if there is one, and its list
    // is empty because ItemBrandsRender maps over it.
    return { ...honours, head: head ?? { characteristicList: [] } };
  });

  return (
    <FeedPage>
      <FeedList
        feed={feed}
        renderHead={(head) => (
          <>
            <ItemDoubleTitleRender title="栎澄品牌" desc="VORN-Brand" />
            <ItemBrandsRender data={head} />
            <ItemDoubleTitleRender title="KELM概念" desc="Kind Earning Lasting Merit" />
            <ItemAssetRender
              kind="concept"
              data={head.bar ? { ...head.bar, path: head.bar.detailUrl } : ''}
            />
            <ItemDoubleTitleRender title="栎澄荣誉" desc="VORN-Honor" />
          </>
        )}
        renderArticle={(honour) => (
          <ArticleCard
            article={honour}
            onPress={() => navigation.navigate('BrandsHonorInfo', { url: honour.detailUrl ?? '' })}
          />
        )}
      />
    </FeedPage>
  );
}
