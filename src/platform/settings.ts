/**
 * What the build was given: addresses and keys of the cloud and of the outside services.
 * Only names written out in full are put in by the bundler, so each is read here by its own line.
 */
export type EnvironmentKey = 'PROD_FMS' | 'UAT_FMS' | 'SIT_FMS' | 'DEV_FMS';

const environments: EnvironmentKey[] = ['PROD_FMS', 'UAT_FMS', 'SIT_FMS', 'DEV_FMS'];
const chosen = environments.find((key) => key === process.env.EXPO_PUBLIC_ENVIRONMENT) ?? 'PROD_FMS';

/** The page's own address: the local cloud serves the browser build too. */
const origin = typeof location === 'undefined' ? '' : (location.origin ?? '');

/**
 * Where the local cloud answers, or nothing in a build that talks to a real one. What simulates devices asks for the
 * switch by its written-out name, so that the bundler leaves it out of all other builds.
 */
export const localCloud =
  process.env.EXPO_PUBLIC_LOCAL_CLOUD === '1'
    ? process.env.EXPO_PUBLIC_DEV_HOST || origin || 'http://127.0.0.1:8080'
    : undefined;

/** Stands where a build for the local cloud was given nothing. */
const sample = (text: string) => (localCloud ? text : '');

/** What the local cloud answers there. In a build for another one the address is empty, and fails at once. */
const ownAddress = (path: string) => (localCloud ? localCloud + path : '');

const devHost = localCloud ?? process.env.EXPO_PUBLIC_DEV_HOST ?? '';

export const settings = {
  environment: chosen as EnvironmentKey,
  /** API host of each environment: scheme, host and port, no trailing "/". */
  hosts: {
    PROD_FMS: process.env.EXPO_PUBLIC_PROD_HOST ?? '',
    UAT_FMS: process.env.EXPO_PUBLIC_UAT_HOST ?? '',
    SIT_FMS: process.env.EXPO_PUBLIC_SIT_HOST ?? '',
    DEV_FMS: devHost,
  } satisfies Record<EnvironmentKey, string>,
  devSocketHost: process.env.EXPO_PUBLIC_DEV_SOCKET_HOST || devHost,
  staticHost: process.env.EXPO_PUBLIC_STATIC_HOST || ownAddress('/static'),
  pictureHost: process.env.EXPO_PUBLIC_PICTURE_HOST || ownAddress('/pictures/'),
  /** The maker's web host: pages that users share with others lie there. */
  webHost: process.env.EXPO_PUBLIC_WEB_HOST || localCloud || '',
  keyService: {
    production: {
      host: process.env.EXPO_PUBLIC_KEY_SERVICE_HOST ?? '',
      accessKey: process.env.EXPO_PUBLIC_KEY_SERVICE_ACCESS_KEY ?? '',
      secretKey: process.env.EXPO_PUBLIC_KEY_SERVICE_SECRET_KEY ?? '',
    },
    test: {
      host: process.env.EXPO_PUBLIC_KEY_SERVICE_TEST_HOST || ownAddress('/key-service'),
      accessKey: process.env.EXPO_PUBLIC_KEY_SERVICE_TEST_ACCESS_KEY ?? '',
      secretKey: process.env.EXPO_PUBLIC_KEY_SERVICE_TEST_SECRET_KEY ?? '',
    },
  },
  wechat: {
    appId: process.env.EXPO_PUBLIC_WECHAT_APP_ID ?? '',
    universalLink: process.env.EXPO_PUBLIC_WECHAT_UNIVERSAL_LINK ?? '',
    /** The charging service's mini program. */
    chargingProgram: process.env.EXPO_PUBLIC_WECHAT_CHARGING_PROGRAM ?? '',
  },
  mapKey: {
    android: process.env.EXPO_PUBLIC_MAP_KEY_ANDROID ?? '',
    ios: process.env.EXPO_PUBLIC_MAP_KEY_IOS ?? '',
  },
  /** What lies under vehicles and tracks: a map style, or tile pictures by {z}, {x} and {y}, in Chinese map coordinates. */
  mapGround: process.env.EXPO_PUBLIC_MAP_GROUND || ownAddress('/map/ground.json'),
  /** Where a map opens that has nothing to show. */
  mapCentre: {
    longitude: Number(process.env.EXPO_PUBLIC_MAP_LONGITUDE || 104.0648),
    latitude: Number(process.env.EXPO_PUBLIC_MAP_LATITUDE || 30.6586),
  },
  pushAppKey: process.env.EXPO_PUBLIC_PUSH_APP_KEY ?? '',
  storage: {
    endpoint: process.env.EXPO_PUBLIC_STORAGE_ENDPOINT ?? '',
    bucket: process.env.EXPO_PUBLIC_STORAGE_BUCKET ?? '',
  },
  appStoreId: process.env.EXPO_PUBLIC_APP_STORE_ID ?? '',
  appStoreLookupHost: process.env.EXPO_PUBLIC_APP_STORE_LOOKUP_HOST ?? '',
  salesHotline: process.env.EXPO_PUBLIC_SALES_HOTLINE ?? '',
  /** Shown with its dashes, dialled without them. */
  serviceHotline: process.env.EXPO_PUBLIC_SERVICE_HOTLINE || sample('400-000-0000'),
  /** Enciphers the invitations to an enterprise: 20 letters and digits, the same in every phone's build. */
  businessJoinSecretKey: process.env.EXPO_PUBLIC_BUSINESS_JOIN_SECRET_KEY || sample('OakFleetSample202612'),
  /** The page on which the SIM card of a vehicle's terminal is verified; it opens outside the app. */
  simCardPage: process.env.EXPO_PUBLIC_SIM_CARD_PAGE || ownAddress('/static/home/sim-card/index.html'),
  /** The service that verifies the holder of such a card in the app; only its pages may use the phone's camera. */
  certificationHost: process.env.EXPO_PUBLIC_CERTIFICATION_HOST || ownAddress('/static/home/sim-card'),
  /** Who stands behind the app. */
  company: {
    name: process.env.EXPO_PUBLIC_COMPANY_NAME || sample('栎澄汽车有限公司'),
    address: process.env.EXPO_PUBLIC_COMPANY_ADDRESS || sample('四川省成都市龙泉驿区车城东六路1号'),
    website: process.env.EXPO_PUBLIC_COMPANY_WEBSITE || sample('www.example.com'),
    email: process.env.EXPO_PUBLIC_COMPANY_EMAIL || sample('service@example.com'),
    account: process.env.EXPO_PUBLIC_COMPANY_ACCOUNT || sample('栎澄汽车'),
    registration: process.env.EXPO_PUBLIC_COMPANY_REGISTRATION || sample('蜀ICP备00000000号'),
  },
  bleDebug: process.env.EXPO_PUBLIC_BLE_DEBUG === '1',
  /** What a user without a vehicle sees. */
  demoVehicle: {
    vin: process.env.EXPO_PUBLIC_DEMO_VIN || 'DEM0TRUCK00000001',
    latitude: Number(process.env.EXPO_PUBLIC_DEMO_LATITUDE || 34.2231),
    longitude: Number(process.env.EXPO_PUBLIC_DEMO_LONGITUDE || 108.9476),
    address: process.env.EXPO_PUBLIC_DEMO_ADDRESS || '陕西省西安市雁塔区长安中路',
  },
};
