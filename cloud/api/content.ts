import fs from 'node:fs';
import path from 'node:path';
import type { FastifyRequest } from 'fastify';
import MarkdownIt from 'markdown-it';
import type { Article, Banner, BrandHead, QuickEntry, RecommendHead, Science } from '@/api/content';
import { address, pictureAddress, truckAddress } from '../addresses';
import { articlePage } from '../articlePage';
import type { CloudPart } from '../context';
import { ok, paged, Refusal } from '../reply';
import { DAY, textDate } from '../time';

interface Story {
  title: string;
  /** Below the app's pictures. */
  picture: string;
  text: string;
}

const markdown = new MarkdownIt();

/** The stories of a file, newest first: a heading, its picture, and the text with links to the others' numbers. */
const storiesIn = (name: string): Story[] =>
  fs
    .readFileSync(path.resolve(`cloud/content/${name}.md`), 'utf8')
    .split(/^# /m)
    .slice(1)
    .map((part) => {
      const [title, picture, ...text] = part.split('\n\n');
      return { title, picture, text: text.join('\n\n') };
    });

/** How many days lie between two stories. */
const pace = { news: 3, guides: 11, honours: 38, brand: 0 };
type Section = keyof typeof pace;
const sections = Object.fromEntries(
  Object.keys(pace).map((section) => [section, storiesIn(section)]),
) as Record<Section, Story[]>;

const dateOf = (section: Section, index: number) => textDate(Date.now() - (1 + index * pace[section]) * DAY);

const storyAddress = (request: FastifyRequest, section: Section, number: number) =>
  address(request, `pages/${section}/${number}`);

const articlesOf = (request: FastifyRequest, section: Section): Article[] =>
  sections[section].map(({ title, picture }, index) => ({
    title,
    imageUrl: pictureAddress(request, picture),
    createTime: dateOf(section, index),
    detailUrl: storyAddress(request, section, index + 1),
  }));

const storyPage = ({ title, picture, text }: Story, date: string) =>
  articlePage({
    title: markdown.utils.escapeHtml(title),
    note: `VORN QELVO　${date}`,
    picture,
    body: markdown.render(text),
  });

const banners: (Pick<Banner, 'content' | 'title'> & { name: string; story?: number; kind?: string })[] = [
  { name: 'dawn', content: '栎澄纯电牵引车', title: '转一转，从每个角度看清它', kind: 'tractor-electric' },
  { name: 'charging', content: '五分钟换电，接着上路', title: '西江口换电站投运', story: 12 },
  { name: 'hydrogen', content: '一次加氢，跨省往返', title: '氢燃料牵引车', kind: 'tractor-hydrogen' },
  { name: 'mine', content: '重载下坡，越跑越省', title: '露天矿里的电动自卸车', story: 5 },
  { name: 'port', content: '零排放的滨海港', title: '二十台牵引车上岗', story: 1 },
];

/** What the brand stands for, in the order of its stories. */
const tiles = ['Safety', 'Efficiency', 'Connected', 'Service'];

const content: CloudPart = (app) => {
  const family = '/app/app-foundation/v1.0';

  app.get(`${family}/recommend/bannerV2`, async (request) => {
    const entry = (title: string, name: string): QuickEntry => ({
      title,
      imageUrl: pictureAddress(request, `entries/${name}.webp`),
    });
    const station = entry('服务网点', 'station');
    const charging = entry('充电服务', 'charging');
    const trial = entry('预约试用', 'trial');
    const head: RecommendHead = {
      bannerList: banners.map(({ name, story, kind, ...texts }) => ({
        ...texts,
        imageUrl: pictureAddress(request, `banners/${name}.webp`),
        detailUrl: kind ? truckAddress(request, kind) : storyAddress(request, 'news', story!),
        is3D: kind ? 1 : 0,
      })),
      fastEntryListV2: [station, entry('预约维保', 'maintenance'), charging, trial],
      fastEntryList: [station, trial, charging],
    };
    return ok(head);
  });

  app.get<{ Querystring: { current?: string; pageSize?: string } }>(
    `${family}/recommend/list`,
    async (request) => ok(paged(articlesOf(request, 'news'), request.query)),
  );

  app.get(`${family}/science/list`, async (request) => {
    const science: Science = {
      sciencePageVo: articlesOf(request, 'guides'),
      mp4Url: {
        title: '出车前，绕车一圈',
        url: pictureAddress(request, 'clips/check.mp4'),
        createTime: '半分钟看好六处，再上路',
        cutPicture: pictureAddress(request, 'clips/check.jpg'),
      },
    };
    return ok(science);
  });

  app.get(`${family}/brand/banner`, async (request) => {
    const [brand, ...characteristics] = articlesOf(request, 'brand');
    const head: BrandHead = {
      brand: { imageUrl: pictureAddress(request, 'brand/main.webp'), detailUrl: brand.detailUrl },
      characteristicList: characteristics.map(({ title, detailUrl }, index) => ({
        title,
        inEnglish: tiles[index],
        imageUrl: pictureAddress(request, `brand/${tiles[index].toLowerCase()}.webp`),
        detailUrl,
      })),
      bar: {
        title: 'KELM概念',
        detailUrl: pictureAddress(request, 'clips/kelm.mp4'),
        cutPicture: pictureAddress(request, 'clips/kelm.jpg'),
      },
    };
    return ok(head);
  });

  app.get<{ Querystring: { current?: string; pageSize?: string } }>(`${family}/brand/list`, async (request) =>
    ok(paged(articlesOf(request, 'honours'), request.query)),
  );

  app.get<{ Params: { section: string; number: string } }>(
    '/pages/:section/:number',
    async ({ params }, reply) => {
      const section = params.section as Section;
      const index = Number(params.number) - 1;
      const story = Object.hasOwn(sections, section) ? sections[section][index] : undefined;
      if (!story) throw new Refusal(404, '没有这篇文章');
      return reply.type('text/html; charset=utf-8').send(storyPage(story, dateOf(section, index)));
    },
  );
};
export default content;
