import { logInfo } from '@/core/log';
import { statusFields, type BleStatusReport } from './protocol';

const labels: Record<keyof BleStatusReport, string> = {
  VDCU_A: '车辆动态控制单元A',
  KeyInsertStatus: '钥匙插入状态',
  VCU_PwrSts: '整车电源状态',
  VCU_VCUPDUPosition: '整车点火档位',
  ACSystemWorkSts: '空调系统工作状态',
  ACStartSts: '空调启动状态',
  PTCStartSts: 'PTC启动状态',
  AC_CircleMode: '空调循环模式',
  ACWorkMode: '空调工作模式',
  ACBlowGear: '空调风量档位',
  ACTemperatureSetting: '空调温度设置',
  AC_ExternalTemp: '室外温度',
  AC_InteriorTemp: '室内温度',
  DCM_DriverDoorLockSts: '驾驶员车门锁状态',
  DCM_PassengerDoorLockSts: '乘客车门锁状态',
  DCM_DriverDoorAjarSW: '驾驶员车门开启状态',
  DCM_PassengerDoorAjarSW: '乘客车门开启状态',
  DCM_DriverWindowStatus: '驾驶员车窗状态',
  DCM_PassengerWindowStatus: '乘客车窗状态',
  VDCU_SeatHeatedSts: '座椅加热状态',
  VDCU_SeatHeatedGearSts: '座椅加热档位',
  VDCU_VehVentilatedSeatSts: '座椅通风状态',
  VDCU_VehVentilatedSeatGearSts: '座椅通风档位',
  BTReserve1Status: '蓝牙预留1状态',
  BTReserve2Status: '蓝牙预留2状态',
  BTReserve3Status: '蓝牙预留3状态',
  BTReserve4Status: '蓝牙预留4状态',
  BTReserve5Status: '蓝牙预留5状态',
  BTReserve6Status: '蓝牙预留6状态',
};

/** Most of a report has no place in the app yet; the log is where it can be looked up. */
export function logStatusReport(report: BleStatusReport) {
  const lines = statusFields.map((field) => `${labels[field]}: ${report[field]}`);
  logInfo(['=== 蓝牙协议参数解析 ===', ...lines, '=== 协议参数解析完成 ==='].join('\n'));
}
