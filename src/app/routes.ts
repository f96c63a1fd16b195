import type { RouteName } from '@/core/navigation';

interface Route {
  /** The page's name in the analytics; without one the route's own name is sent. */
  title?: string;
  animation: 'none' | 'slide_from_right';
}

/** A screen that slides in from the right; `still` ones open without a movement. */
const screen = (title?: string): Route => ({ title, animation: 'slide_from_right' });
const still = (title: string): Route => ({ title, animation: 'none' });

/** The one table of the stack's screens: the navigator, the page analytics and the tests read it. */
export const routes: Record<RouteName, Route> = {
  // app
  Home: still('首页'),

  // login
  Security: still('初始页面'),
  LoginLoading: still('登录加载页面'),
  oneClickLogin: screen('一键登录'),
  oneClickBack: screen(),
  CodeLogin: still('验证码登录'),
  CodeInput: screen('验证码输入'),
  FindPassword: screen('找回密码'),
  ForgetPassword: screen('忘记密码'),
  ModifyPassword: screen('修改密码'),
  Authorized: screen('车辆授权'),
  Authentication: screen('实名认证'),
  AccountSecurity: screen('账号与安全'),
  BindNewPhone: screen('新手机号验证'),
  ResetCtrlPassword: screen('控车码'),
  SecurityPassWord: screen('安全管理'),
  UserServiceAgreement: screen('用户服务协议'),
  PrivacyPolicyAgreement: screen('隐私政策说明'),

  // vehicles
  VehicleList: screen('车辆信息'),
  VehicleAdd: screen('新增车辆'),
  RunningDetail: screen('运行详情'),
  DrivingReport: screen('驾驶报告'),
  ChargeRecord: screen('充电记录'),
  VehicleInfo: screen('车辆信息'),
  VehicleDetailImages: screen(),

  // car
  VehicleOperate: screen('爱车页面'),
  AirConditioner: screen('空调管理'),
  CarMap: screen('位置监控(单车)'),
  VehicleCharge: screen('充电管理'),
  VehicleStatus: screen('车辆状态'),
  VehicleCtrlRecords: screen(),
  PowerTakeOffs: screen('取力器控制'),

  // digitalKey
  DigitalCalibration: screen('数字钥匙自标定'),
  DigitalCarList: screen('数字钥匙列表'),
  DigitalKeyManagement: screen('数字钥匙管理'),
  DigitalHistory: screen('数字钥匙分享记录'),
  DigitalSetting: screen('数字钥匙设置'),
  AutoBleConnect: screen('蓝牙钥匙自动连接'),
  DigitalShare: screen('数字钥匙分享'),
  ContactPickerScreen: screen(),
  BleKeyManagement: screen('蓝牙钥匙'),
  BleKeyShareList: screen('蓝牙钥匙分享列表'),

  // preheat
  BatteryPreheat: screen('电池预约加热'),
  BatteryPreheatAdd: screen('电池预约加热新增'),
  BatteryPreheatDetail: screen('电池预约加热详情'),
  BatchBatteryPreheat: screen('批量电池预约加热'),
  BatchBatteryPreheatAdd: screen('批量电池预约加热新增'),
  VehicleSelect: screen('车辆选择'),
  BatchBatteryPreheatDetail: screen('批量电池预约加热详情'),

  // ota
  OTAUpgrade: screen('OTA升级'),
  OTAUpgradeHistory: screen('OTA升级历史'),
  BatchOTAUpgrade: screen('批量OTA升级'),
  OTAUpgradeDetail: screen('OTA升级详情'),
  OTAUpgradeServiceAgreement: screen('升级服务条款'),

  // fleet
  FleetManager: screen('车队管理'),
  FleetInfo: screen('车队信息'),
  DriverInfo: screen('人员档案'),
  DriverEdit: screen('编辑成员'),
  VehicleManager: screen('车辆管理'),
  InviteLeader: screen('车队长邀请'),
  InviteDriver: screen('司机邀请'),
  InviteAuth: screen('权限管理'),
  BusinessJoin: screen('加入企业'),
  BusinessJoinInvite: screen('邀请二维码'),
  ScreenScan: screen('扫一扫'),
  BusinessJoinFiling: screen('申请加入企业'),
  VehicleSelectScreen: screen(),
  OrgSelectScreen: screen('部门选择'),

  // monitor
  LocationMonitor: screen('位置监控(车队)'),
  LocationMonitorList: screen('位置监控列表(车队)'),
  VehicleDetail: screen('车辆详情'),
  RunningRecord: screen('运行记录'),

  // trajectory
  DrivingTrack: screen('行车轨迹'),

  // statistics
  FleetOperation: screen('运营统计'),
  VehicleDrivingAnalysis: screen('驾驶数据分析'),
  EnergyStatistics: screen('能耗统计'),
  EnergyManagement: screen('能耗管理'),
  ChargingMonitor: screen('充电监控'),

  // service
  BookATrial: screen('预约试驾'),
  ServiceStation: screen('服务网点'),
  Feedback: screen('意见反馈'),
  AfterSale: screen('售后电话'),
  Maintenance: screen('预约维保'),
  MaintenanceHistory: screen('维保记录'),
  MaintenanceMap: screen('位置选择'),
  ServiceDistributor: screen(),

  // mine
  ScreenNews: screen('消息'),
  NewsInfo: screen('消息详情'),
  PersonMaterial: screen('个人资料'),
  AddressList: screen('我的地址'),
  AddressAdd: screen('添加收获地址'),
  AddressEdit: screen('编辑收获地址'),
  MineVehicleManager: screen('我的车辆详情'),
  Settings: screen('设置'),
  Invitation: screen('二维码分享'),
  ServicePassword: screen('服务密码'),
  PrivacySetting: screen('授权管理'),
  NotifySettings: screen('通知设置'),
  VersionInfo: screen('版本信息'),

  // discover
  FireInfo: screen('推荐Banner详情'),
  RecmdNewsInfo: screen('栎澄资讯详情'),
  PopSciGuideInfo: screen('行车指南详情'),
  BrandsInfo: screen('栎澄品牌详情'),
  BrandsHonorInfo: screen('栎澄荣誉详情'),
  BuyACarInfo: screen('购车模块详情'),
  FaultCode: screen('故障码查询'),
  DigitalUserGuide: screen('电子说明书'),
  ElectricityManual: screen('说明书Pdf预览'),
  ManualDetails: screen(),
  LightIndicatorsGuide: screen('指示灯说明'),
  NoFleet: screen('车队功能介绍'),
  ThirdPartyAgreement: screen('第三方SDK'),
  IoTCardCertification: screen(),

  // mall
  Ads: still('广告页面'),
  ActivityCenter: screen('活动中心'),
  ActivityIntroduction: screen('活动介绍'),
  ActivityRanking: screen('活动排名'),
  ActivityMineRanking: screen('我的排名'),
  MineCredits: screen('我的积分'),
  CheckIn: screen('签到'),
  CreditsRules: screen('积分规则'),
  ProductDetail: screen('商品详情'),
  CreditsExchange: screen('积分兑换'),
  ExchangeRecords: screen('兑换记录'),
  RecordDetail: screen('订单详情'),

  // assistant
  AssistantScreen: screen('栎澄AI智能助手'),

  // yearReport
  TeamReport: screen(),
  DriverReport: screen(),
};
