/*
 * Holds the tables from which the debug panel builds its buttons. Commands carry an outcome to
 * play, reports a value to announce, and direct updates just an action. The nesting is the layout:
 * sections hold rows, and rows hold buttons from left to right.
 */
import type { DebugCommandKind, DebugOutcome, DebugReportKind } from '@/services/ble/debugSimulator';

/**
 * The label stands first in all three tuples, and the panel uses the first label of a row as that
 * row's key.
 */
type CommandButton = [label: string, action: string, outcome: DebugOutcome];
/**
 * The value may be a string or a number and reaches the simulator as written here.
 */
type ReportButton = [label: string, kind: DebugReportKind, value: string | number];
/**
 * Has no outcome, as no command is played whose end could be chosen.
 */
type DirectButton = [label: string, kind: DebugCommandKind, action: string];

/**
 * This order is also the order of the buttons: all('解锁', 'unlock') gives 解锁成功, 解锁失败 and 解锁超时, each
 * with the action 'unlock'.
 */
const outcomes: [DebugOutcome, string][] = [
  ['success', '成功'],
  ['failed', '失败'],
  ['timeout', '超时'],
];
/** One action with each of its outcomes. */
const all = (text: string, action: string) =>
  outcomes.map(([outcome, word]): CommandButton => [text + word, action, outcome]);

/**
 * Titles serve as keys and must differ; the kind could not, as cooling and heating share
 * acTempMode. Actions are strings even for numbers, such as '20'. Where a value can be chosen,
 * each value has one fixed outcome: 20 succeeds, 22 fails and 25 times out. Heating takes two
 * buttons from `all` and writes the third by hand for its shorter label.
 */
export const commandSections: { title: string; kind: DebugCommandKind; rows: CommandButton[][] }[] = [
  {
    title: '车门锁控制（发送+响应）',
    kind: 'doorUnlockLock',
    rows: [all('解锁', 'unlock'), all('上锁', 'lock')],
  },
  {
    title: '空调系统控制（ACSystemWorkSts）',
    kind: 'acControl',
    rows: [all('系统开启', 'on'), all('系统关闭', 'off')],
  },
  {
    title: '空调温度控制（发送+响应）',
    kind: 'acTemperature',
    rows: [
      [
        ['20°C成功', '20', 'success'],
        ['22°C失败', '22', 'failed'],
        ['25°C超时', '25', 'timeout'],
      ],
    ],
  },
  {
    title: '空调风量控制（发送+响应）',
    kind: 'acBlowGear',
    rows: [
      [
        ['1档成功', '1', 'success'],
        ['2档成功', '2', 'success'],
        ['3档成功', '3', 'success'],
      ],
      [
        ['4档失败', '4', 'failed'],
        ['5档超时', '5', 'timeout'],
      ],
    ],
  },
  {
    title: '空调运行时长控制（发送+响应）',
    kind: 'acWorkTime',
    rows: [
      [
        ['5分钟成功', '5', 'success'],
        ['10分钟成功', '10', 'success'],
        ['15分钟成功', '15', 'success'],
      ],
      [
        ['20分钟失败', '20', 'failed'],
        ['25分钟超时', '25', 'timeout'],
      ],
    ],
  },
  { title: '空调制冷控制（ACStartSts）', kind: 'acTempMode', rows: [all('制冷开启', 'cold')] },
  {
    title: '空调制热控制（PTCStartSts）',
    kind: 'acTempMode',
    rows: [[...all('制热开启', 'hot').slice(0, 2), ['制热超时', 'hot', 'timeout']]],
  },
  { title: '寻车控制（发送+响应）', kind: 'carFinding', rows: [all('寻车', 'find')] },
];

/**
 * Temperature, fan gear and work mode are given as numbers, the other values as words. The heating
 * section also holds the rows for temperature, fan, air circulation and work mode. First labels
 * must differ among the rows of a section.
 */
export const reportSections: { title: string; rows: ReportButton[][] }[] = [
  {
    title: '车门状态上报',
    rows: [
      [
        ['车门解锁状态', 'doorLock', 'unlock'],
        ['车门上锁状态', 'doorLock', 'lock'],
      ],
      [
        ['车门开启状态', 'doorAjar', 'open'],
        ['车门关闭状态', 'doorAjar', 'close'],
      ],
    ],
  },
  {
    title: '空调系统状态上报（ACSystemWorkSts）',
    rows: [
      [
        ['系统开启状态', 'acSystem', 'on'],
        ['系统关闭状态', 'acSystem', 'off'],
      ],
    ],
  },
  {
    title: '空调制冷状态上报（ACStartSts）',
    rows: [
      [
        ['制冷开启状态', 'acStart', 'on'],
        ['制冷关闭状态', 'acStart', 'off'],
      ],
    ],
  },
  {
    title: '空调制热状态上报（PTCStartSts）',
    rows: [
      [
        ['制热开启状态', 'ptcStart', 'on'],
        ['制热关闭状态', 'ptcStart', 'off'],
      ],
      [
        ['温度20°C', 'acTemperature', 20],
        ['温度25°C', 'acTemperature', 25],
        ['温度30°C', 'acTemperature', 30],
      ],
      [
        ['风量3档', 'acBlowGear', 3],
        ['风量5档', 'acBlowGear', 5],
        ['风量最大', 'acBlowGear', 8],
      ],
      [
        ['内循环模式', 'acCycleMode', 'internal'],
        ['外循环模式', 'acCycleMode', 'external'],
      ],
      [
        ['手动模式', 'acWorkMode', 1],
        ['自动模式', 'acWorkMode', 2],
        ['ECO模式', 'acWorkMode', 5],
      ],
    ],
  },
  {
    title: '座椅状态上报',
    rows: [
      [
        ['座椅加热开启', 'seatHeating', 'on'],
        ['座椅加热关闭', 'seatHeating', 'off'],
      ],
      [
        ['座椅通风开启', 'seatVentilation', 'on'],
        ['座椅通风关闭', 'seatVentilation', 'off'],
      ],
    ],
  },
  {
    title: '车窗状态上报',
    rows: [
      [
        ['车窗开启状态', 'windowStatus', 'open'],
        ['车窗关闭状态', 'windowStatus', 'close'],
      ],
    ],
  },
  {
    title: '车辆电源状态上报',
    rows: [
      [
        ['电源开启状态', 'vehiclePower', 'on'],
        ['电源关闭状态', 'vehiclePower', 'off'],
      ],
    ],
  },
];

/**
 * Has no sections, so the first labels must differ over the whole list. Kinds and actions are
 * those of the commands, with numbers as strings: '20' here, but 20 in a report. The mode 'wind'
 * can be set only from here.
 */
export const directRows: DirectButton[][] = [
  [
    ['车门解锁', 'doorUnlockLock', 'unlock'],
    ['车门上锁', 'doorUnlockLock', 'lock'],
  ],
  [
    ['空调开启', 'acControl', 'on'],
    ['空调关闭', 'acControl', 'off'],
  ],
  [
    ['温度20°C', 'acTemperature', '20'],
    ['风量3档', 'acBlowGear', '3'],
    ['时长10分钟', 'acWorkTime', '10'],
  ],
  [
    ['制冷模式', 'acTempMode', 'cold'],
    ['制热模式', 'acTempMode', 'hot'],
    ['吹风模式', 'acTempMode', 'wind'],
  ],
];
