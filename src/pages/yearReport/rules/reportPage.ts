import type { ImageRequireSource } from 'react-native';
import type { ReportSummary } from '@/api/yearReport';
import { publicBaseImagePath } from '@/core/config';

/** One line of a page. */
export interface ReportMetric {
  /** An empty one is a space between two others. */
  label: string;
  /** One figure of the line is drawn large. */
  showHighlightUnderline?: boolean;
  /** A stroke runs below that figure: a straight one, or one as drawn by hand. */
  underline?: 'straight' | 'hand-drawn';
  /** Texts of this line to look for the figure in; what they mark besides is drawn like it. */
  underlineTokens?: string[];
}

export interface ReportBadge {
  name: string;
  /** Addresses of its title's picture and of its own. */
  icon?: string;
  image?: string;
  /** Captions, and the figure that belongs to each. */
  connect: string[];
  score: string[];
}

export interface ReportPage {
  /** Unique in its report. "outro" is set in the title face, "end" holds the badge. */
  id: PageId;
  metrics: ReportMetric[];
  /** The first frame of its video, or a picture by itself. */
  background: ImageRequireSource;
  videoUrl?: string;
  badges?: ReportBadge[];
}

export type PageId =
  | 'intro'
  | 'distance'
  | 'time'
  | 'trajectory'
  | 'efficiency'
  | 'green'
  | 'keywords'
  | 'charge'
  | 'outro'
  | 'end';

const videoAt = (name: string) => `${publicBaseImagePath}app_video/yaer_report_${name}.mp4`;

/** What is seen behind a page. */
export const scenes = {
  cover: {
    background: require('@/assets/images/yearReport/background_start.webp'),
    videoUrl: videoAt('start_new'),
  },
  departure: {
    background: require('@/assets/images/yearReport/background_second.webp'),
    videoUrl: videoAt('one_new'),
  },
  highway: {
    background: require('@/assets/images/yearReport/background_thread.webp'),
    videoUrl: videoAt('two_two'),
  },
  night: {
    background: require('@/assets/images/yearReport/background_four.webp'),
    videoUrl: videoAt('three_new'),
  },
  cities: {
    background: require('@/assets/images/yearReport/background_five.webp'),
    videoUrl: videoAt('four_new'),
  },
  longDay: {
    background: require('@/assets/images/yearReport/background_six.webp'),
    videoUrl: videoAt('five_new'),
  },
  trees: {
    background: require('@/assets/images/yearReport/background_seven.webp'),
    videoUrl: videoAt('three_two'),
  },
  descent: {
    background: require('@/assets/images/yearReport/background_eight.webp'),
    videoUrl: videoAt('seven_new'),
  },
  charger: {
    background: require('@/assets/images/yearReport/background_nine.webp'),
    videoUrl: videoAt('eight_new'),
  },
  home: {
    background: require('@/assets/images/yearReport/background_ten.webp'),
    videoUrl: videoAt('nine_new'),
  },
  end: { background: require('@/assets/images/yearReport/background_end.webp') },
} satisfies Record<string, Pick<ReportPage, 'background' | 'videoUrl'>>;

/** A summary's groups, whichever are there. */
export const partsOf = ({
  baseInfo = {},
  mileageInfo = {},
  timeInfo = {},
  greenContribution = {},
  chargeInfo = {},
  keywords = [],
  content = '',
}: ReportSummary) => ({
  baseInfo,
  mileageInfo,
  timeInfo,
  greenContribution,
  chargeInfo,
  keywords,
  content,
});

export const plain = (label: string): ReportMetric => ({ label });
export const space = plain('');

/** A line with its figure drawn large. */
export const figureLine = (
  label: string,
  underline?: ReportMetric['underline'],
  ...underlineTokens: string[]
): ReportMetric => ({
  label,
  showHighlightUnderline: true,
  underline,
  ...(underlineTokens.length && { underlineTokens }),
});

/** What a year without regained energy has no page for. */
export const hasRegained = (power?: string | number) => power !== undefined && power !== 0 && power !== '';

type Template = ReportBadge & { icon: string; image: string };

const badgePicture = (name: string) => `${publicBaseImagePath}app-image/year-report/icon_${name}.png`;

/** A badge that a year can earn, its pictures named after `title` and `image`. */
export const badgeTemplate = (
  name: string,
  [title, image]: [title: string, image: string],
  figures: [caption: string, figure: string][],
): Template => ({
  name: `{${name}}`,
  icon: badgePicture(title),
  image: badgePicture(image),
  connect: figures.map(([caption]) => caption),
  score: figures.map(([, figure]) => figure),
});

/** The badges that keywords stand for; the last template whose name holds the keyword counts. */
export const badgesFor = (keywords: string[], templates: Template[]): ReportBadge[] =>
  keywords.map(
    (keyword) =>
      templates.findLast(({ name }) => name.includes(keyword)) ?? { name: keyword, connect: [], score: [] },
  );
