import {
  StackActions,
  type NavigationState,
  type PartialState,
  type RouteProp,
} from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { logError } from './log';
import type {
  AdsPageData,
  CodeInputParams,
  FireInfoParams,
  GuideParams,
  NewPasswordParams,
  OrgSelectParams,
  PlaceParams,
  VehicleInfoParams,
  VehicleParams,
  VehicleSelectParams,
} from './routeParams';

/** Home's bottom tabs. */
export type TabName = 'discover' | 'service' | 'car' | 'buyACar' | 'mine';

/** The message centre's tabs. */
type NewsTab = '车辆提醒' | '系统通知';

/** A vehicle and the user's key of it. */
interface KeyParams {
  vin?: string;
  plateNumber?: string;
  dkId?: string;
}

/**
 * Every screen of the stack and what it is opened with. A screen without parameters is undefined here;
 * the screens themselves stand in the route table of src/app.
 */
export type RouteParams = {
  // app
  /** `screen` opens one of the bottom tabs. */
  Home: { data?: AdsPageData; screen?: TabName } | undefined;

  // login
  Security: undefined;
  LoginLoading: undefined;
  oneClickLogin: undefined;
  oneClickBack: undefined;
  CodeLogin: undefined;
  CodeInput: CodeInputParams;
  FindPassword: NewPasswordParams;
  ForgetPassword: undefined;
  ModifyPassword: NewPasswordParams;
  Authorized: { vin: string };
  Authentication: undefined;
  AccountSecurity: undefined;
  BindNewPhone: undefined;
  ResetCtrlPassword: undefined;
  SecurityPassWord: undefined;
  UserServiceAgreement: undefined;
  PrivacyPolicyAgreement: undefined;

  // vehicles
  /** "mine": the user's own vehicles; otherwise the fleet's. */
  VehicleList: { carType?: 'mine' | 'team' } | undefined;
  VehicleAdd: undefined;
  RunningDetail: Partial<VehicleParams> | undefined;
  DrivingReport: undefined;
  ChargeRecord: Partial<VehicleParams> | undefined;
  VehicleInfo: VehicleInfoParams;
  /** The vehicle type that is shown first. */
  VehicleDetailImages: { data?: { vehicleTypeId?: number | string } } | undefined;

  // car
  VehicleOperate: undefined;
  AirConditioner: undefined;
  CarMap: undefined;
  VehicleCharge: undefined;
  VehicleStatus: undefined;
  VehicleCtrlRecords: VehicleParams;
  PowerTakeOffs: undefined;

  // digitalKey
  /** The key whose distances are set. */
  DigitalCalibration: KeyParams | undefined;
  DigitalCarList: undefined;
  /** One entry of the key vehicle list. */
  DigitalKeyManagement: KeyParams & { status?: number; keyType?: number };
  DigitalHistory: { vin?: string };
  DigitalSetting: undefined;
  AutoBleConnect: undefined;
  DigitalShare: KeyParams & { shareLimit?: object };
  ContactPickerScreen: undefined;
  BleKeyManagement: VehicleParams;
  BleKeyShareList: KeyParams & { keyType?: number };

  // preheat
  BatteryPreheat: VehicleParams & { tempAble?: number };
  BatteryPreheatAdd: VehicleParams & { tempAble?: number };
  /** A record of the cloud, which the screen reads as it would an answer. */
  BatteryPreheatDetail: { info: object };
  BatchBatteryPreheat: undefined;
  BatchBatteryPreheatAdd: undefined;
  /** What is ticked so far; the choice comes back as an event. */
  VehicleSelect: { vehicleSelect: object[] };
  BatchBatteryPreheatDetail: { info: object };

  // ota
  OTAUpgrade: VehicleParams & { vehicleModelName?: string; otaAble?: number };
  /** `nowVersion` is the one to be marked. */
  OTAUpgradeHistory: { vin: string; nowVersion?: string };
  /** The vehicles that are chosen at first. */
  BatchOTAUpgrade: { vehicleSelect?: object } | undefined;
  /** One truck's record. */
  OTAUpgradeDetail: { data?: object } | undefined;
  OTAUpgradeServiceAgreement: undefined;

  // fleet
  FleetManager: { data: object };
  FleetInfo: { data: object };
  DriverInfo: undefined;
  DriverEdit: { data: object };
  VehicleManager: { data: object };
  InviteLeader: { vin: string };
  InviteDriver: { vin: string };
  /** A person authorised on the vehicle. */
  InviteAuth: { data: object; vin: string };
  /** The text of a scanned code. */
  BusinessJoin: { data: string } | undefined;
  BusinessJoinInvite: undefined;
  ScreenScan: undefined;
  /** The message that asks to join. */
  BusinessJoinFiling: { data: object };
  VehicleSelectScreen: VehicleSelectParams | undefined;
  OrgSelectScreen: OrgSelectParams | undefined;

  // monitor
  LocationMonitor: undefined;
  LocationMonitorList: undefined;
  VehicleDetail: Partial<VehicleParams> & { deptId?: number | string };
  RunningRecord: Partial<VehicleParams> | undefined;

  // trajectory
  DrivingTrack: VehicleParams;

  // statistics
  FleetOperation: undefined;
  /** Without a vehicle it is about the current one. */
  VehicleDrivingAnalysis: Partial<VehicleParams> | undefined;
  /** Type 1: the current vehicle, 2: the given one. */
  EnergyStatistics: VehicleParams & { type: 1 | 2; isToday?: boolean };
  EnergyManagement: undefined;
  ChargingMonitor: undefined;

  // service
  /** The vehicle type that is chosen at first. */
  BookATrial: { data?: { vehicleTypeId?: number | string } } | undefined;
  ServiceStation: undefined;
  Feedback: undefined;
  AfterSale: undefined;
  Maintenance: VehicleParams | undefined;
  /** Without a vehicle the orders of all. */
  MaintenanceHistory: (Partial<VehicleParams> & { title?: string }) | undefined;
  /** The point to begin with, with its address, and who gets the chosen one. */
  MaintenanceMap: PlaceParams;
  ServiceDistributor: undefined;

  // mine
  /** `screen` is the tab that opens. */
  ScreenNews: { screen?: NewsTab } | undefined;
  /** The message and its kind: 1 a system notice, 2 a vehicle's reminder. */
  NewsInfo: { type: 1 | 2; data: object };
  PersonMaterial: undefined;
  /** With `onChangeAddress` the user chooses an address, which it gets as the cloud's record. */
  AddressList: { onChangeAddress?(address: object): void } | undefined;
  AddressAdd: undefined;
  /** All fields of the address. */
  AddressEdit: object;
  /** The vehicle's record. */
  MineVehicleManager: { data: object };
  Settings: undefined;
  /** The record of the user who invites. */
  Invitation: { profile: object };
  ServicePassword: undefined;
  PrivacySetting: undefined;
  NotifySettings: undefined;
  VersionInfo: undefined;

  // discover
  FireInfo: FireInfoParams;
  RecmdNewsInfo: { url: string };
  PopSciGuideInfo: GuideParams;
  BrandsInfo: { url: string };
  BrandsHonorInfo: { url: string };
  /** The model, its name, and its pictures below the common folder. */
  BuyACarInfo: { id?: number | string; title?: string; bg?: string; icon?: string } | undefined;
  FaultCode: undefined;
  DigitalUserGuide: undefined;
  /** `content` is the address of the PDF file. */
  ElectricityManual: { id?: number | string; title?: string; content?: string };
  ManualDetails: { title?: string; url?: string };
  LightIndicatorsGuide: undefined;
  NoFleet: undefined;
  ThirdPartyAgreement: { type: 'sdk' | 'personal' | 'information' } | undefined;
  IoTCardCertification: { token: string };

  // mall
  Ads: { data: AdsPageData };
  ActivityCenter: undefined;
  /** An activity of the cloud's list, here and in the next two. */
  ActivityIntroduction: { data: object };
  ActivityRanking: { data: object; title?: string };
  ActivityMineRanking: { data: object; title?: string };
  MineCredits: undefined;
  CheckIn: undefined;
  CreditsRules: undefined;
  /** The gift's record, as the mall lists it. */
  ProductDetail: object | undefined;
  CreditsExchange: object | undefined;
  ExchangeRecords: undefined;
  /** One order, and who wants to know when it has been received. */
  RecordDetail: { data?: object; onReload?(): void } | undefined;

  // assistant
  AssistantScreen: undefined;

  // yearReport
  TeamReport: undefined;
  DriverReport: undefined;
};

export type RouteName = keyof RouteParams;
export type AppNavigation = NativeStackNavigationProp<RouteParams>;
/** What a screen is opened with. A start picture or a notification opens any screen: nothing need have come. */
export interface ScreenProps<Name extends RouteName> {
  navigation: AppNavigation;
  route: Omit<RouteProp<RouteParams, Name>, 'params'> & { params?: Partial<NonNullable<RouteParams[Name]>> };
}
export type AppNavigationState = NavigationState | PartialState<NavigationState>;

let homeNavigation: AppNavigation | undefined;

/** Home's navigation while Home is there: how code outside the screens navigates. */
export const setNavigation = (navigation?: AppNavigation) => void (homeNavigation = navigation);
export const getNavigation = () => homeNavigation;

/** The start screen's navigation, kept for the run: what the carrier's sign-in page falls back on. */
export let appNavigation: AppNavigation | null = null;
export const setAppNavigation = (navigation?: AppNavigation | null) => {
  if (navigation) appNavigation = navigation;
};

export const resetToHome = (navigation: Pick<AppNavigation, 'reset'>) =>
  navigation.reset({ index: 0, routes: [{ name: 'Home' }] });

/** What a screen needs of its navigation to be left. */
export type Leaving = Pick<
  AppNavigation,
  'isFocused' | 'canGoBack' | 'goBack' | 'reset' | 'dispatch' | 'getState'
>;

/**
 * Closes this screen and no other: when the user has gone on meanwhile, what he opened stays. A screen that stands
 * alone on the stack leads Home.
 */
export function leaveScreen(navigation: Leaving) {
  // Found again later, a form that was sent would seem not to have been.
  if (!navigation.isFocused())
    navigation.dispatch({ ...StackActions.pop(), target: navigation.getState().key });
  else if (navigation.canGoBack()) navigation.goBack();
  else resetToHome(navigation);
}

/** Opens the message centre on that tab; what stands above an open one stays, with all that was typed there. */
export function judgeNews(navigation: Pick<AppNavigation, 'navigate'>, screen: NewsTab) {
  try {
    navigation.navigate('ScreenNews', { screen });
  } catch (error) {
    logError('open news', error);
  }
}
