import { httpClient } from '@/core/http';
import { asSent, list, read, record, text, type Read } from '@/core/read';

const version = record({
  id: asSent,
  version: text,
  /** What it is equipped with: a JSON text of names and values. */
  detail: text,
});
export type BuyCarVersion = Read<typeof version>;

/** The versions that a model is sold in. */
export const reqBuyTypeDetail = (id: number | string) =>
  read(
    httpClient.get(`/app/app-vehicle-manager/v1.0/buy-car/list/detail/${encodeURIComponent(id)}`),
    list(version),
  );
