import type { ExchangeOrder } from '@/api/mall';
import { colors } from '@/core/colors';
import { formatCredits } from '../formatCredits';

interface StateTexts {
  /** On the order's card. */
  text: string;
  color: string;
  /** On its own page. */
  title: string;
  description: string;
}

const states: Record<number, StateTexts> = {
  1: {
    text: '待发货',
    color: '#FF8B73',
    title: '待发货',
    description: '您的订单待发货，我们会在15-20个工作日安排寄出',
  },
  2: {
    text: '待收货',
    color: colors.blue,
    title: '待收货',
    description: ' 您的订单已发货，请注意查收',
  },
  3: {
    text: '已完成',
    color: colors.textFaint,
    title: '已完成',
    description: '您的订单已完成，期待下次光临',
  },
};
const unknown: StateTexts = { ...states[3], title: '--', description: '--' };

export const stateTexts = ({ status = 0 }: ExchangeOrder) => states[status] ?? unknown;

/** What the order took from the balance. */
export const deducted = ({ points, num }: ExchangeOrder) => formatCredits(-points * num);
