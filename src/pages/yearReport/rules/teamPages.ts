/*
 * Turns a year's summary into the ordered pages that a fleet's manager reads, as plain data:
 * labels, the figures to mark in them and the scene behind. Missing groups are filled in first,
 * then the figures that are needed more than once are formatted, and the pages are put together
 * from those strings. Keywords go through `badgesFor` and end up as badges on the last page.
 * Nothing is fetched or drawn here.
 */
import type { ReportSummary } from '@/api/yearReport';
import { formatDayMonth, formatNumber } from './formatters';
import { reportYear } from './highlightTokens';
import {
  badgesFor,
  badgeTemplate,
  figureLine,
  hasRegained,
  partsOf,
  plain,
  scenes,
  space,
  type ReportPage,
} from './reportPage';

/**
 * The one `appIdentity` that is greeted as 车队长; any other value, and none at all, reads 管理员.
 */
const CAPTAIN = 2;

/** The pages of a fleet's year, for whoever manages it. */
export function buildReportPages(summary: ReportSummary = {}, appIdentity?: number): ReportPage[] {
  // A missing group becomes {}, so the reads below need no check of the group itself. Defaults
  // stand in for undefined alone, not for null.
  const { baseInfo, mileageInfo, timeInfo, greenContribution, chargeInfo, keywords, content } =
    partsOf(summary);
  // Printed at the head of each page up to "green", but not passed as a token: in
  // "2025,您在线管理了12辆车和8位司机" the tokens are 12 and 8.
  const year = reportYear(summary);
  const role = appIdentity === CAPTAIN ? '车队长' : '管理员';
  // A missing count reads 0 here, not the dashes that `formatNumber` gives. It stays a bare string
  // because it also serves as a token, which has to match the label's text; the badge adds the
  // unit later.
  const vehicles = String(baseInfo.vehicleNumber || 0);
  const drivers = String(baseInfo.driverNumber || 0);
  // Used in the label and as its token, so the figure is looked for together with its unit.
  const days = formatNumber(baseInfo.userDays, '天');
  // Without a first day nothing stands before the comma, whereas a day that cannot be read becomes
  // 未知日期. The digits in this text become the line's tokens, so 3月5日 gives 3 and 5; without digits
  // `match` returns null and the line gets none.
  const firstDay = baseInfo.firstLoginDay ? formatDayMonth(baseInfo.firstLoginDay) : '';
  // Shared by the "distance" page and the badge 管车运维高手, which therefore show the same figure.
  const totalMileage = formatNumber(mileageInfo.totalMileage, 'km');
  const energy = formatNumber(greenContribution.energy, 'kWh');

  // The order here is the order of the pages. The one on regained energy is spread in as a list of
  // one or none, so a year without it has seven pages and no gap. The ids do not tell the subject:
  // "trajectory" holds the energy used and "green" the charging. The order of the badge templates
  // matters as well, since the last one that holds a keyword wins.
  return [
    {
      id: 'intro',
      ...scenes.departure,
      metrics: [
        figureLine(`Hi,${baseInfo.deptName ?? ''}`),
        plain(`${baseInfo.username ?? ''} ${role}`),
        plain('感谢您一年的辛勤管理！'),
        space,
        figureLine(`${year},您在线管理了${vehicles}辆车和${drivers}位司机`, 'hand-drawn', vehicles, drivers),
        figureLine(`${firstDay},是您今年首次使用栎澄汽车APP`, undefined, ...(firstDay.match(/\d+/g) ?? [])),
        figureLine(`今年一共 ${days} 打开过APP`, 'straight', days),
        plain('这是您与栎澄汽车共同写下的绿色答卷'),
      ],
    },
    {
      id: 'distance',
      ...scenes.highway,
      metrics: [
        figureLine(`${year},车队年度总行驶里程 ${totalMileage}`, 'hand-drawn'),
        figureLine(`相当于绕地球 ${formatNumber(mileageInfo.numberAroundEarth, '圈')}`),
        figureLine(`日均行驶里程: ${formatNumber(mileageInfo.mileagePerDay, 'km')}`),
        figureLine(`车均日行驶里程: ${formatNumber(mileageInfo.mileagePerDayVehicle, 'km')}`),
        plain('行驶里程最长的“功勋重卡”'),
        figureLine(
          `${mileageInfo.maxVehicle || '--'},总里程：${formatNumber(mileageInfo.maxMileage, 'km')}`,
          'straight',
        ),
      ],
    },
    {
      id: 'time',
      ...scenes.night,
      metrics: [
        figureLine(`${year},车队年度总运营时长：${formatNumber(timeInfo.workingTime, 'h')}`, 'hand-drawn'),
        figureLine(`平均单车每天行驶： ${formatNumber(timeInfo.workingTimePerVehicle, 'h')}`),
        figureLine(`车辆平均出勤率：${formatNumber(timeInfo.attendanceRate, '%')}`),
        plain('运营率最高的“可靠重卡”'),
        figureLine(
          `${timeInfo.attendanceRateMaxVehicle || '--'},出勤率 ${formatNumber(timeInfo.attendanceRateMaxMileage, '%')}`,
          'straight',
        ),
      ],
    },
    {
      id: 'trajectory',
      background: scenes.trees.background,
      videoUrl: scenes.highway.videoUrl,
      metrics: [
        figureLine(`${year},车队年度总电耗：${energy}`, 'hand-drawn'),
        figureLine(`减少碳排放${formatNumber(greenContribution.carbonEmissions, 'kg')}`),
        figureLine(`相当于为地球种了${formatNumber(greenContribution.tree, '棵')}树 `, 'straight'),
        plain('因为您的选择,世界又变好了一点'),
      ],
    },
    ...(hasRegained(greenContribution.regeneratedPower)
      ? [
          {
            id: 'efficiency' as const,
            ...scenes.descent,
            metrics: [
              figureLine(
                `${year},车队年度回收电量： ${formatNumber(greenContribution.regeneratedPower, 'kWh')}`,
                'hand-drawn',
              ),
              figureLine(`占总耗电的 ${formatNumber(greenContribution.regeneratedPowerPercent, '%')}`),
              figureLine(`日均电耗： ${formatNumber(greenContribution.energyPerDay, 'kWh')}`),
              plain('百公里电耗最低的节能重卡'),
              figureLine(
                ` ${greenContribution.bestVehicle || '--'},百公里电耗${formatNumber(greenContribution.bestEnergy100km, 'kWh')}`,
                'straight',
              ),
            ],
          },
        ]
      : []),
    {
      id: 'green',
      ...scenes.charger,
      metrics: [
        figureLine(`${year} 车队年度总充电次数：${formatNumber(chargeInfo.chargeTimes, '次')}`, 'hand-drawn'),
        figureLine(`平均单车充电次数：${formatNumber(chargeInfo.chargePerVehicle, '次')}`),
        plain('充电次数最多的车辆：'),
        figureLine(
          `${chargeInfo.chargeMaxVehicle || '--'},充电次数：${formatNumber(chargeInfo.chargeMaxCharge, '次')}`,
          'straight',
        ),
      ],
    },
    { id: 'outro', ...scenes.home, metrics: [plain(content)] },
    {
      id: 'end',
      ...scenes.end,
      metrics: [],
      badges: badgesFor(keywords, [
        badgeTemplate(
          '车队洞察先驱',
          ['motorcade_title', 'motorcade_new_two'],
          [
            ['在线管理', formatNumber(vehicles, '辆车')],
            [' | ', formatNumber(drivers, '位司机')],
          ],
        ),
        badgeTemplate(
          '管车运维高手',
          ['operations_title', 'operations_new'],
          [['车队年度总行驶里程', totalMileage]],
        ),
        badgeTemplate('金牌调度指挥官', ['dispatch_title', 'dispatch_new'], [['车队年度总电耗', energy]]),
      ]),
    },
  ];
}
