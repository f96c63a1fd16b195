import type { Article } from '@/api/content';
import { useIsInFront } from '@/core/inFront';
import type { ApiResponse, PagedRecords } from '@/core/http';
import { accepted, Refusal } from '@/core/reply';
import { showToast } from '@/core/toast';
import { usePages } from '@/core/usePages';

/** What the first page brings besides its articles comes with the first of them, and stands in front of it. */
export type FeedRow<Head> = Article & { head?: Head };
type FeedPage<Head> = PagedRecords<Article> & { head?: Head };

/** The content of a good reply. What a refusal says is nothing for a reader. */
export const contentOf = async <T>(request: Promise<ApiResponse<T>>) => accepted(await request, '加载失败');

/** Says that a request came to nothing, but only to whoever is looking at the feed. */
export function useFailureToast() {
  const isInFront = useIsInFront();
  return (error: unknown) => {
    if (isInFront && !(error instanceof Refusal)) showToast('请求出错');
  };
}

/** The rows of a feed. Without articles it has no head either; a reload that finds none leaves it as it was. */
export function useFeed<Head>(ask: (page: number, size: number) => Promise<FeedPage<Head>>, size?: number) {
  const onFailed = useFailureToast();
  return usePages<FeedRow<Head>>(
    async (page, size) => {
      const { head, records, total } = await ask(page, size);
      return { records: records.map((article, index) => (index ? article : { ...article, head })), total };
    },
    { size, keepsWhenEmpty: true, onFailed },
  );
}
