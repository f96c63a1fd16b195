import { settings, type EnvironmentKey } from '@/platform/settings';

const SOCKET_PATH = '/app-socket/app-ws';

/** The WebSocket answers on the API's own host; only the development host may have a port of its own for it. */
const socketOf = (host: string) => host.replace(/^http/, 'ws') + SOCKET_PATH;

const environments: Record<EnvironmentKey, { hostBase: string; socketUrl: string }> = {
  PROD_FMS: { hostBase: settings.hosts.PROD_FMS, socketUrl: socketOf(settings.hosts.PROD_FMS) },
  UAT_FMS: { hostBase: settings.hosts.UAT_FMS, socketUrl: socketOf(settings.hosts.UAT_FMS) },
  SIT_FMS: { hostBase: settings.hosts.SIT_FMS, socketUrl: socketOf(settings.hosts.SIT_FMS) },
  DEV_FMS: { hostBase: settings.hosts.DEV_FMS, socketUrl: socketOf(settings.devSocketHost) },
};

export const { hostBase, socketUrl } = environments[settings.environment];

export const getCurrentEnvironmentKey = (): EnvironmentKey => settings.environment;

const keyService =
  settings.environment === 'PROD_FMS' ? settings.keyService.production : settings.keyService.test;
export const DKMS_HOST_BASE = keyService.host;
export const DKMS_ACCESS_KEY = keyService.accessKey;
export const DKMS_SECRET_KEY = keyService.secretKey;

/** A file in object storage is read back at this address, "/" and its name. */
export const publicBaseObsPath = settings.staticHost;
export const publicBaseImagePath = settings.pictureHost;
export const publicImagePath = `${publicBaseImagePath}app-image/`;
export const resourceUrl = `${publicImagePath}app-res-v2.15.json`;

export const API_PATH_PREFIXES = {
  FOUNDATION: '/app/app-foundation/v1.0',
  VEHICLE_MANAGER: '/app/app-vehicle-manager/v1.0',
  VEHICLE_MANAGER_V2: '/app/app-vehicle-manager/v2.0',
  VEHICLE_INFO: '/app/vehicle-info/v1.0',
  VEHICLE_OPERATE: '/app/vehicle-operate-v2/v1.0',
  POINTS_MALL: '/app/points-mall/v1.0',
} as const;

/** The full address of a request path; a full address stays as it is. */
export function loadUrl(path: string) {
  if (path.includes('://')) return path;
  return hostBase + path.replace('/app-api/', '/app/app-foundation/v1.0/');
}
