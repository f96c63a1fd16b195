import type { RouteName } from '@/core/navigation';
import type { LoadScreen } from './lazyScreen';

interface Route {
  /** The page's name in the analytics; without one the route's own name is sent. */
  title?: string;
  animation: 'none' | 'slide_from_right';
  /** Loads the screen's code on first opening; missing while the screen is not built. */
  load?: LoadScreen;
}

/** A screen that slides in from the right; `still` ones open without a movement. */
const screen = (load: LoadScreen, title?: string): Route => ({ load, title, animation: 'slide_from_right' });
const still = (load: LoadScreen, title?: string): Route => ({ load, title, animation: 'none' });
const notBuilt = (title?: string): Route => ({ title, animation: 'slide_from_right' });

/** The one table of the stack's screens: the navigator, the page analytics and the tests read it. */
export const routes: Record<RouteName, Route> = {
  // app
  Home: still(() => import('./home/HomePage'), '首页'),

  // login
  Security: still(() => import('@/pages/login/Security'), '初始页面'),
  LoginLoading: still(() => import('@/pages/login/LoginLoading'), '登录加载页面'),
  oneClickLogin: screen(() => import('@/pages/login/OneClickLogin'), '一键登录'),
  oneClickBack: screen(() => import('@/pages/login/OneClickBack')),
  CodeLogin: still(() => import('@/pages/login/CodeLogin'), '验证码登录'),
  CodeInput: screen(() => import('@/pages/login/CodeInput'), '验证码输入'),
  FindPassword: screen(() => import('@/pages/login/FindPassword'), '找回密码'),
  ForgetPassword: screen(() => import('@/pages/login/ForgetPassword'), '忘记密码'),
  ModifyPassword: screen(() => import('@/pages/login/ModifyPassword'), '修改密码'),
  Authorized: screen(() => import('@/pages/login/Authorized'), '车辆授权'),
  Authentication: screen(() => import('@/pages/login/Authentication'), '实名认证'),
  AccountSecurity: screen(() => import('@/pages/login/AccountSecurity'), '账号与安全'),
  BindNewPhone: screen(() => import('@/pages/login/BindNewPhone'), '新手机号验证'),
  ResetCtrlPassword: screen(() => import('@/pages/login/ResetCtrlPassword'), '控车码'),
  SecurityPassWord: screen(() => import('@/pages/login/SecurityPassWord'), '安全管理'),
  UserServiceAgreement: screen(() => import('@/pages/login/UserServiceAgreement'), '用户服务协议'),
  PrivacyPolicyAgreement: screen(() => import('@/pages/login/PrivacyPolicyAgreement'), '隐私政策说明'),

  // vehicles
  VehicleList: screen(() => import('@/pages/vehicles/VehicleList'), '车辆信息'),
  VehicleAdd: screen(() => import('@/pages/vehicles/VehicleAdd'), '新增车辆'),
  RunningDetail: screen(() => import('@/pages/vehicles/RunningDetail'), '运行详情'),
  DrivingReport: screen(() => import('@/pages/vehicles/DrivingReport'), '驾驶报告'),
  ChargeRecord: screen(() => import('@/pages/vehicles/ChargeRecord'), '充电记录'),
  VehicleInfo: screen(() => import('@/pages/vehicles/VehicleInfo'), '车辆信息'),
  VehicleDetailImages: screen(() => import('@/pages/vehicles/VehicleDetailImages')),

  // digitalKey
  DigitalCalibration: screen(() => import('@/pages/digitalKey/DigitalCalibration'), '数字钥匙自标定'),

  // car
  VehicleOperate: screen(() => import('@/pages/car/VehicleOperate'), '爱车页面'),

  // carFunctions
  AirConditioner: notBuilt('空调管理'),
  CarMap: notBuilt('位置监控(单车)'),
  VehicleCharge: notBuilt('充电管理'),
  VehicleStatus: notBuilt('车辆状态'),
  VehicleCtrlRecords: notBuilt(),
  PowerTakeOffs: notBuilt('取力器控制'),

  // digitalKey
  DigitalCarList: notBuilt('数字钥匙列表'),
  DigitalKeyManagement: notBuilt('数字钥匙管理'),
  DigitalHistory: notBuilt('数字钥匙分享记录'),
  DigitalSetting: notBuilt('数字钥匙设置'),
  AutoBleConnect: notBuilt('蓝牙钥匙自动连接'),
  DigitalShare: notBuilt('数字钥匙分享'),
  ContactPickerScreen: notBuilt(),
  BleKeyManagement: screen(() => import('@/pages/digitalKey/BleKeyManagement'), '蓝牙钥匙'),
  BleKeyShareList: notBuilt('蓝牙钥匙分享列表'),

  // preheat
  BatteryPreheat: notBuilt('电池预约加热'),
  BatteryPreheatAdd: notBuilt('电池预约加热新增'),
  BatteryPreheatDetail: notBuilt('电池预约加热详情'),
  BatchBatteryPreheat: notBuilt('批量电池预约加热'),
  BatchBatteryPreheatAdd: notBuilt('批量电池预约加热新增'),
  VehicleSelect: notBuilt('车辆选择'),
  BatchBatteryPreheatDetail: notBuilt('批量电池预约加热详情'),

  // ota
  OTAUpgrade: notBuilt('OTA升级'),
  OTAUpgradeHistory: notBuilt('OTA升级历史'),
  BatchOTAUpgrade: notBuilt('批量OTA升级'),
  OTAUpgradeDetail: notBuilt('OTA升级详情'),
  OTAUpgradeServiceAgreement: notBuilt('升级服务条款'),

  // fleet
  FleetManager: notBuilt('车队管理'),
  FleetInfo: notBuilt('车队信息'),
  DriverInfo: notBuilt('人员档案'),
  DriverEdit: notBuilt('编辑成员'),
  VehicleManager: notBuilt('车辆管理'),
  InviteLeader: notBuilt('车队长邀请'),
  InviteDriver: notBuilt('司机邀请'),
  InviteAuth: notBuilt('权限管理'),
  BusinessJoin: notBuilt('加入企业'),
  BusinessJoinInvite: notBuilt('邀请二维码'),
  ScreenScan: notBuilt('扫一扫'),
  BusinessJoinFiling: notBuilt('申请加入企业'),
  VehicleSelectScreen: notBuilt(),
  OrgSelectScreen: screen(() => import('@/pages/fleet/OrgSelectScreen'), '部门选择'),

  // monitor
  LocationMonitor: notBuilt('位置监控(车队)'),
  LocationMonitorList: notBuilt('位置监控列表(车队)'),
  VehicleDetail: notBuilt('车辆详情'),
  DrivingTrack: notBuilt('行车轨迹'),
  RunningRecord: notBuilt('运行记录'),

  // statistics
  FleetOperation: notBuilt('运营统计'),
  VehicleDrivingAnalysis: notBuilt('驾驶数据分析'),
  EnergyStatistics: notBuilt('能耗统计'),
  EnergyManagement: notBuilt('能耗管理'),
  ChargingMonitor: notBuilt('充电监控'),

  // service
  BookATrial: notBuilt('预约试驾'),
  ServiceStation: notBuilt('服务网点'),
  Feedback: notBuilt('意见反馈'),
  AfterSale: notBuilt('售后电话'),
  Maintenance: notBuilt('预约维保'),
  MaintenanceHistory: notBuilt('维保记录'),
  MaintenanceMap: notBuilt('位置选择'),
  ServiceDistributor: notBuilt(),

  // mine
  ScreenNews: notBuilt('消息'),
  NewsInfo: notBuilt('消息详情'),
  PersonMaterial: notBuilt('个人资料'),
  AddressList: notBuilt('我的地址'),
  AddressAdd: notBuilt('添加收获地址'),
  AddressEdit: notBuilt('编辑收获地址'),
  MineVehicleManager: notBuilt('我的车辆详情'),
  Settings: notBuilt('设置'),
  Invitation: notBuilt('二维码分享'),
  ServicePassword: notBuilt('服务密码'),
  PrivacySetting: notBuilt('授权管理'),
  NotifySettings: notBuilt('通知设置'),
  VersionInfo: notBuilt('版本信息'),

  // discover
  FireInfo: screen(() => import('@/pages/discover/FireInfo'), '推荐Banner详情'),
  RecmdNewsInfo: notBuilt('栎澄资讯详情'),
  PopSciGuideInfo: notBuilt('行车指南详情'),
  BrandsInfo: notBuilt('栎澄品牌详情'),
  BrandsHonorInfo: notBuilt('栎澄荣誉详情'),
  BuyACarInfo: notBuilt('购车模块详情'),
  FaultCode: notBuilt('故障码查询'),
  DigitalUserGuide: notBuilt('电子说明书'),
  ElectricityManual: notBuilt('说明书Pdf预览'),
  ManualDetails: notBuilt(),
  LightIndicatorsGuide: notBuilt('指示灯说明'),
  NoFleet: notBuilt('车队功能介绍'),
  ThirdPartyAgreement: notBuilt('第三方SDK'),
  IoTCardCertification: notBuilt(),

  // mall
  Ads: still(() => import('@/pages/mall/Ads'), '广告页面'),
  ActivityCenter: notBuilt('活动中心'),
  ActivityIntroduction: notBuilt('活动介绍'),
  ActivityRanking: notBuilt('活动排名'),
  ActivityMineRanking: notBuilt('我的排名'),
  MineCredits: notBuilt('我的积分'),
  CheckIn: notBuilt('签到'),
  CreditsRules: notBuilt('积分规则'),
  ProductDetail: notBuilt('商品详情'),
  CreditsExchange: notBuilt('积分兑换'),
  ExchangeRecords: notBuilt('兑换记录'),
  RecordDetail: notBuilt('订单详情'),

  // assistant
  AssistantScreen: notBuilt('栎澄AI智能助手'),

  // yearReport
  TeamReport: notBuilt(),
  DriverReport: notBuilt(),

  // samples: opened by name alone, from the desk or a test
  Samples: screen(() => import('@/pages/samples/Samples')),
};
