/*
 * Joins each vehicle icon and pin kind to its picture from pictures.json, with its size and, for
 * pins, a spoken label. The drawing code multiplies the sizes by the page's scale. Because both
 * tables are Records, a new icon or kind doesn't compile until it has an entry here.
 */
import files from './pictures.json';
import type { PinKind, VehicleIcon } from './messages';

/** Square, with their size in design units. */
export const vehiclePictures: Record<VehicleIcon, { source: string; size: number }> = {
  truck: { source: files['map/vehicle'], size: 52 },
  online: { source: files['fleet/icon_m_loc_online'], size: 26 },
  parking: { source: files['fleet/icon_m_loc_parking'], size: 26 },
  offline: { source: files['fleet/icon_m_loc_offline'], size: 26 },
  current: { source: files['trajectory/current'], size: 30 },
};

interface PinPicture {
  /**
   * Without a stronger form, as for start and end, pins.ts uses `source` for both states.
   */
  source: string;
  /** Its stronger form. */
  highlighted?: string;
  width: number;
  height: number;
  label: string;
}

export const pinPictures: Record<PinKind, PinPicture> = {
  start: {
    source: files['trajectory/start_marker'],
    width: 30,
    height: 30,
    label: '起点',
  },
  end: { source: files['trajectory/end_marker'], width: 30, height: 30, label: '终点' },
  parking: {
    source: files['map/icon_p1'],
    highlighted: files['map/icon_p1_h'],
    width: 20,
    height: 24,
    label: '停车点',
  },
  charging: {
    source: files['map/icon_e1'],
    highlighted: files['map/icon_e1_h'],
    width: 20,
    height: 24,
    label: '充电点',
  },
};
