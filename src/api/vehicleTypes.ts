import { httpClient } from '@/core/http';
import { asSent, list, number, read, record, text, type Read } from '@/core/read';

/** Addresses come with blanks around them now and then. */
const address = (value: unknown) => text(value)?.trim();

/** One vehicle type that the maker sells. */
export const vehicleType = record({
  vehicleTypeId: asSent,
  name: text,
  /** Its headline. */
  content: text,
  /** 3: `imageUrl` is a video; anything else: a picture. */
  type: number,
  imageUrl: address,
  /** What stands for a video that doesn't play: the first one that is there. */
  thumbnailUrl: address,
  posterUrl: address,
  coverUrl: address,
  /** Pages about it, and to turn it by finger. */
  detail: address,
  thirdD: address,
  /** Small print. */
  tip: text,
  /** Key figures: `content` is the figure. */
  attributes: list(record({ name: text, content: text })),
  /** Addresses of pictures taken of it. */
  detailUrlList: list(text),
});
export type VehicleTypeEntry = Read<typeof vehicleType>;

const VIDEO = 3;

/** The video that a type is shown by, if it is one, and the picture that stands for it or is all there is. */
export const viewOf = (type: VehicleTypeEntry) =>
  type.type === VIDEO
    ? { video: type.imageUrl, picture: type.thumbnailUrl ?? type.posterUrl ?? type.coverUrl }
    : { picture: type.imageUrl };

export const vehicleSeries = record({ vehicleTypeName: text, vehicleTypes: list(vehicleType) });
export type VehicleSeries = Read<typeof vehicleSeries>;

/** The catalogue of all vehicle types. */
export const vehicleBanner = () =>
  read(httpClient.get('/app/app-foundation/v1.0/beloved-car/list'), list(vehicleSeries));
