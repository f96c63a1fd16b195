import type { ComponentType } from 'react';
import type { RouteName, TabName } from '@/core/navigation';

/* eslint-disable @typescript-eslint/no-require-imports -- a screen's code runs when it first opens, not when this does */

type Loaded = { default: ComponentType<any> };

/**
 * The code of every screen behind Home, in one script that follows Home. In scripts of their own, whatever two screens
 * share would be loaded before Home.
 */
const screens: Partial<Record<RouteName, () => Loaded>> = {
  LoginLoading: () => require('@/pages/login/LoginLoading'),
  oneClickLogin: () => require('@/pages/login/OneClickLogin'),
  oneClickBack: () => require('@/pages/login/OneClickBack'),
  CodeLogin: () => require('@/pages/login/CodeLogin'),
  CodeInput: () => require('@/pages/login/CodeInput'),
  FindPassword: () => require('@/pages/login/FindPassword'),
  ForgetPassword: () => require('@/pages/login/ForgetPassword'),
  ModifyPassword: () => require('@/pages/login/ModifyPassword'),
  Authorized: () => require('@/pages/login/Authorized'),
  Authentication: () => require('@/pages/login/Authentication'),
  AccountSecurity: () => require('@/pages/login/AccountSecurity'),
  BindNewPhone: () => require('@/pages/login/BindNewPhone'),
  ResetCtrlPassword: () => require('@/pages/login/ResetCtrlPassword'),
  SecurityPassWord: () => require('@/pages/login/SecurityPassWord'),
  UserServiceAgreement: () => require('@/pages/login/UserServiceAgreement'),
  PrivacyPolicyAgreement: () => require('@/pages/login/PrivacyPolicyAgreement'),
  VehicleList: () => require('@/pages/vehicles/VehicleList'),
  VehicleAdd: () => require('@/pages/vehicles/VehicleAdd'),
  RunningDetail: () => require('@/pages/vehicles/RunningDetail'),
  DrivingReport: () => require('@/pages/vehicles/DrivingReport'),
  ChargeRecord: () => require('@/pages/vehicles/ChargeRecord'),
  VehicleInfo: () => require('@/pages/vehicles/VehicleInfo'),
  VehicleDetailImages: () => require('@/pages/vehicles/VehicleDetailImages'),
  DigitalCalibration: () => require('@/pages/digitalKey/DigitalCalibration'),
  VehicleOperate: () => require('@/pages/car/VehicleOperate'),
  DigitalCarList: () => require('@/pages/digitalKey/DigitalCarList'),
  DigitalKeyManagement: () => require('@/pages/digitalKey/DigitalKeyManagement'),
  DigitalHistory: () => require('@/pages/digitalKey/DigitalHistory'),
  DigitalSetting: () => require('@/pages/digitalKey/DigitalSetting'),
  AutoBleConnect: () => require('@/pages/digitalKey/AutoBleConnect'),
  DigitalShare: () => require('@/pages/digitalKey/DigitalShare'),
  ContactPickerScreen: () => require('@/pages/digitalKey/ContactPickerScreen'),
  AirConditioner: () => require('@/pages/car/AirConditioner'),
  CarMap: () => require('@/pages/car/CarMap'),
  VehicleCharge: () => require('@/pages/car/VehicleCharge'),
  VehicleCtrlRecords: () => require('@/pages/car/VehicleCtrlRecords'),
  VehicleStatus: () => require('@/pages/car/VehicleStatus'),
  PowerTakeOffs: () => require('@/pages/car/PowerTakeOffs'),
  BleKeyManagement: () => require('@/pages/digitalKey/BleKeyManagement'),
  BleKeyShareList: () => require('@/pages/digitalKey/BleKeyShareList'),
  BatteryPreheat: () => require('@/pages/preheat/BatteryPreheat'),
  BatteryPreheatAdd: () => require('@/pages/preheat/BatteryPreheatAdd'),
  BatteryPreheatDetail: () => require('@/pages/preheat/BatteryPreheatDetail'),
  BatchBatteryPreheat: () => require('@/pages/preheat/BatchBatteryPreheat'),
  BatchBatteryPreheatAdd: () => require('@/pages/preheat/BatchBatteryPreheatAdd'),
  VehicleSelect: () => require('@/pages/preheat/VehicleSelect'),
  BatchBatteryPreheatDetail: () => require('@/pages/preheat/BatchBatteryPreheatDetail'),
  OTAUpgrade: () => require('@/pages/ota/OTAUpgrade'),
  OTAUpgradeHistory: () => require('@/pages/ota/OTAUpgradeHistory'),
  OTAUpgradeDetail: () => require('@/pages/ota/OTAUpgradeDetail'),
  BatchOTAUpgrade: () => require('@/pages/ota/BatchOTAUpgrade'),
  OTAUpgradeServiceAgreement: () => require('@/pages/ota/OTAUpgradeServiceAgreement'),
  FleetManager: () => require('@/pages/fleet/FleetManager'),
  FleetInfo: () => require('@/pages/fleet/FleetInfo'),
  DriverInfo: () => require('@/pages/fleet/DriverInfo'),
  DriverEdit: () => require('@/pages/fleet/DriverEdit'),
  VehicleManager: () => require('@/pages/fleet/VehicleManager'),
  InviteLeader: () => require('@/pages/fleet/InviteLeader'),
  InviteDriver: () => require('@/pages/fleet/InviteDriver'),
  InviteAuth: () => require('@/pages/fleet/InviteAuth'),
  BusinessJoin: () => require('@/pages/fleet/BusinessJoin'),
  BusinessJoinInvite: () => require('@/pages/fleet/BusinessJoinInvite'),
  ScreenScan: () => require('@/pages/fleet/ScreenScan'),
  BusinessJoinFiling: () => require('@/pages/fleet/BusinessJoinFiling'),
  VehicleSelectScreen: () => require('@/pages/fleet/VehicleSelectScreen'),
  OrgSelectScreen: () => require('@/pages/fleet/OrgSelectScreen'),
  FleetOperation: () => require('@/pages/statistics/FleetOperation'),
  LocationMonitor: () => require('@/pages/monitor/LocationMonitor'),
  LocationMonitorList: () => require('@/pages/monitor/LocationMonitorList'),
  VehicleDetail: () => require('@/pages/monitor/VehicleDetail'),
  DrivingTrack: () => require('@/pages/trajectory/DrivingTrack'),
  RunningRecord: () => require('@/pages/monitor/RunningRecord'),
  VehicleDrivingAnalysis: () => require('@/pages/statistics/VehicleDrivingAnalysis'),
  EnergyStatistics: () => require('@/pages/statistics/EnergyStatistics'),
  EnergyManagement: () => require('@/pages/statistics/EnergyManagement'),
  ChargingMonitor: () => require('@/pages/statistics/ChargingMonitor'),
  Maintenance: () => require('@/pages/service/Maintenance'),
  AfterSale: () => require('@/pages/service/AfterSale'),
  Feedback: () => require('@/pages/service/Feedback'),
  MaintenanceHistory: () => require('@/pages/service/MaintenanceHistory'),
  MaintenanceMap: () => require('@/pages/service/MaintenanceMap'),
  ServiceStation: () => require('@/pages/service/ServiceStation'),
  BookATrial: () => require('@/pages/service/BookATrial'),
  ServiceDistributor: () => require('@/pages/service/ServiceDistributor'),
  FireInfo: () => require('@/pages/discover/FireInfo'),
  Ads: () => require('@/pages/mall/Ads'),
  // Written out so that the bundler leaves them out of every build that talks to a real cloud.
  ...(process.env.EXPO_PUBLIC_ENVIRONMENT === 'DEV_FMS' && {
    Samples: () => require('@/pages/samples/Samples'),
  }),
};

/** Home's tabs but the first. */
const tabs: Partial<Record<TabName, () => Loaded>> = {
  service: () => require('@/pages/service/ServiceScreen'),
  mine: () => require('@/pages/mine/MineScreen'),
};

export const screenCode = (name: RouteName) => (screens[name] ?? (() => require('@/pages/NotBuilt')))();
export const tabCode = (name: TabName) => (tabs[name] ?? (() => require('./tabs/InterimTab')))();
