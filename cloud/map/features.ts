/*
 * Wraps points on the plane into GeoJSON features whose `kind` picks their layer in the style.
 * `flat` and `curved` bring degrees onto the plane first; the other helpers take points as they
 * are.
 */
import type { Feature } from 'geojson';
import { smooth, type Point } from '../vehicles/roads';
import { onPlane } from './plane';

type Properties = Record<string, string | number>;

export const feature = (kind: string, geometry: object, more: Properties = {}) =>
  ({ type: 'Feature', properties: { kind, ...more }, geometry }) as Feature;

/** Lines by their kind; the look of each kind stands in the style. */
export const lines = (kinds: Record<string, Point[][]>, more?: Properties) =>
  Object.entries(kinds).map(([kind, coordinates]) =>
    feature(kind, { type: 'MultiLineString', coordinates }, more),
  );

/**
 * Edges come open and are closed here: four corners become five positions. Each edge is a polygon
 * of its own, never a hole.
 */
export const areas = (kinds: Record<string, Point[][]>, more?: Properties) =>
  Object.entries(kinds).map(([kind, edges]) =>
    feature(kind, { type: 'MultiPolygon', coordinates: edges.map((edge) => [[...edge, edge[0]]]) }, more),
  );

export const flat = (points: number[][]) => points.map(onPlane);
export const curved = (points: number[][], closed = false) => smooth(flat(points), closed);
