import type { PinKind, VehicleIcon } from './messages';

/** The bundler puts a file beside the page and gives its address. */
interface Picture {
  uri: string;
}

/** Square, with their size in design units. */
export const vehiclePictures: Record<VehicleIcon, { source: Picture; size: number }> = {
  truck: { source: require('@/assets/images/map/vehicle.png'), size: 52 },
  online: { source: require('@/assets/images/fleet/icon_m_loc_online.png'), size: 26 },
  parking: { source: require('@/assets/images/fleet/icon_m_loc_parking.png'), size: 26 },
  offline: { source: require('@/assets/images/fleet/icon_m_loc_offline.png'), size: 26 },
  current: { source: require('@/assets/images/trajectory/current.png'), size: 30 },
};

interface PinPicture {
  source: Picture;
  /** Its stronger form. */
  highlighted?: Picture;
  width: number;
  height: number;
  label: string;
}

export const pinPictures: Record<PinKind, PinPicture> = {
  start: {
    source: require('@/assets/images/trajectory/start_marker.png'),
    width: 30,
    height: 30,
    label: '起点',
  },
  end: { source: require('@/assets/images/trajectory/end_marker.png'), width: 30, height: 30, label: '终点' },
  parking: {
    source: require('@/assets/images/map/icon_p1.png'),
    highlighted: require('@/assets/images/map/icon_p1_h.png'),
    width: 20,
    height: 24,
    label: '停车点',
  },
  charging: {
    source: require('@/assets/images/map/icon_e1.png'),
    highlighted: require('@/assets/images/map/icon_e1_h.png'),
    width: 20,
    height: 24,
    label: '充电点',
  },
};
