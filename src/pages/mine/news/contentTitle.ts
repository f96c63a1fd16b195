import type { MessageRecord } from '@/api/message';

/** The first word that a content holds says what it is about. */
const labels = [
  ['智能补电', '智能补电'],
  ['充电', '充电提醒'],
  ['电池电量已充至', '充电提醒'],
  ['预热', '电池预热'],
  ['蓄电池电压低', '蓄电池低电'],
];

export const contentTitle = (content = '') => labels.find(([word]) => content.includes(word))?.[1] ?? '';

/** An empty title is one too, on a card. */
export const cardTitle = ({ title, content }: MessageRecord) => title ?? contentTitle(content);
