import { httpClient } from '@/core/http';
import { list, number, optional, or, read, record, text, type Reader } from '@/core/read';

/** A province with its cities, or a city: what service stations and dealers are looked up by. */
export interface RegionNode {
  /** The division code: a province ends in "0000". */
  id?: number;
  name: string;
  parentId?: number;
  longitude?: number;
  latitude?: number;
  children?: RegionNode[];
}

const region: Reader<RegionNode | undefined> = record({
  id: number,
  name: or(text, ''),
  parentId: number,
  longitude: number,
  latitude: number,
  children: optional(list((child) => region(child))),
});

export const reqCityTree = () =>
  read(httpClient.get('/app/app-foundation/v1.0/vehicle-station/region-tree'), list(region));
