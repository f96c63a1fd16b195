import type { MallProduct } from '@/api/mall';

export const stockText = ({ stock = 0, soldNum }: MallProduct) => `库存${stock} | 已兑${soldNum}`;
