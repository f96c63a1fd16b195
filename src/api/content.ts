import { httpClient } from '@/core/http';
import { list, number, page, read, record, text, type Read } from '@/core/read';

const FAMILY = '/app/app-foundation/v1.0';

const article = record({
  title: text,
  imageUrl: text,
  /** Shown as it comes. */
  createTime: text,
  detailUrl: text,
});
export type Article = Read<typeof article>;

const banner = record({
  title: text,
  /** What matters most, written larger than the title. */
  content: text,
  imageUrl: text,
  detailUrl: text,
  /** 1: the page shows the truck from all sides. */
  is3D: number,
});
export type Banner = Read<typeof banner>;

const entry = record({ title: text, imageUrl: text });
export type QuickEntry = Read<typeof entry>;

const recommendHead = record({
  bannerList: list(banner),
  fastEntryListV2: list(entry),
  /** Of older content: counts only where the newer list is empty. */
  fastEntryList: list(entry),
});
export type RecommendHead = Read<typeof recommendHead>;

const science = record({
  sciencePageVo: list(article),
  /** `createTime` is the video's second line. */
  mp4Url: record({ title: text, url: text, createTime: text, cutPicture: text }),
});
export type Science = Read<typeof science>;

const brandHead = record({
  brand: record({ imageUrl: text, detailUrl: text }),
  characteristicList: list(record({ title: text, inEnglish: text, imageUrl: text, detailUrl: text })),
  /** The concept video: `detailUrl` is its own address. */
  bar: record({ title: text, detailUrl: text, cutPicture: text }),
});
export type BrandHead = Read<typeof brandHead>;

/** What the discover tab shows is open to whoever looks in, signed in or not. */
export const apiBanner = () => read(httpClient.get(`${FAMILY}/recommend/bannerV2`), recommendHead);
export const apiRecommend = (current: number, pageSize: number) =>
  read(httpClient.get(`${FAMILY}/recommend/list`, { current, pageSize }), page(article));
export const apiScience = () => read(httpClient.get(`${FAMILY}/science/list`), science);
export const apiBrandBanner = () => read(httpClient.get(`${FAMILY}/brand/banner`), brandHead);
export const apiBrand = (current: number, pageSize: number) =>
  read(httpClient.get(`${FAMILY}/brand/list`, { current, pageSize }), page(article));
