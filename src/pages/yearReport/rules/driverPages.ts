/*
 * Turns a driver's summary into the ordered pages of the report, each made of an id, a scene
 * spread into it and its lines of text. Figures that several lines or badges share are formatted
 * once at the top, so that they read the same wherever they appear. A missing figure is written as
 * "--" and its line stays; only the page about regained power comes and goes with the data. The
 * last page has no lines and carries the badges instead.
 */
import type { ReportSummary } from '@/api/yearReport';
import { formatDateWithoutYear, formatDayMonth, formatList, formatNumber } from './formatters';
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

/** How many places a list names, for a line and for what is drawn large in it. */
const countOf = (places?: string[]) => ({
  count: places?.length || '--',
  tokens: places ? [String(places.length)] : [],
});

/** The pages of a driver's year with one truck. */
export function buildReportPages(summary: ReportSummary = {}): ReportPage[] {
  // The groups are read below without a check of their own, so partsOf has to give each of them;
  // single fields may still be missing, hence the fallbacks in the lines.
  const { baseInfo, mileageInfo, timeInfo, greenContribution, chargeInfo, keywords, content } =
    partsOf(summary);
  // The year comes from the first day driven: a firstDay that starts with "2024" makes the lines
  // begin with 2024.
  const year = reportYear(summary);
  // Stands in the intro line and is also handed over by itself as the text to draw large. Both
  // must be the same string: 120 gives "120 天" in each place.
  const days = formatNumber(baseInfo.userDays, '天');
  // A missing day comes back as an empty string, which the fallback turns into "--". The same text
  // serves as the line's token, so a date with its time is found as one piece.
  const earliest = formatDateWithoutYear(mileageInfo.firstDay) || '--';
  const latest = formatDateWithoutYear(mileageInfo.lastDay) || '--';
  // Three provinces give the count 3 and the token "3". Without a list the count is "--" and there
  // is no token, so spreading it into figureLine adds no argument.
  const provinces = countOf(mileageInfo.provinces);
  const cities = countOf(mileageInfo.cities);
  // Shared by the 'distance' page and the mileage badge.
  const totalMileage = formatNumber(mileageInfo.totalMileage, 'km');
  // The carbon badge shows this even when the page about regained power is left out; a missing
  // value then reads "-- kWh".
  const regained = formatNumber(greenContribution.regeneratedPower, 'kWh');
  const for100Km = formatNumber(greenContribution.energy100km, 'kWh');
  // Kept as a raw value because it is written with two units: kWh/100km on the 'green' page and
  // kWh on the badge.
  const { bestEnergy } = greenContribution;

  // The order here is the order of the pages. The 'keywords' page is spread in from an array of
  // one or none, so the places after 'green' shift with the data: 'charge' is at index 7 with it
  // and at 6 without. Find a page by its id, not by its index. The "as const" on that id keeps it
  // a literal type, which it would lose inside the spread array.
  return [
    {
      id: 'intro',
      ...scenes.departure,
      metrics: [
        figureLine(`Hi，${baseInfo.username || '--'} 师傅`),
        plain('感谢这一年的安全驾驶与辛勤付出！'),
        plain(`这是您与 ${baseInfo.plateNumber || '--'}，共同谱写的绿色征程。`),
        space,
        plain(`所属车队：【${baseInfo.deptName || '--'}】`),
        figureLine(`今年一共 ${days} 使用过栎澄汽车APP`, 'hand-drawn', days),
        plain('您是车队的核心成员'),
      ],
    },
    {
      id: 'distance',
      ...scenes.highway,
      metrics: [
        figureLine(`${year}，年度总行驶里程 ${totalMileage}`, 'hand-drawn'),
        figureLine(`相当于绕地球 ${formatNumber(mileageInfo.numberAroundEarth, '圈')}`),
        plain('您的车轮丈量过壮丽山河'),
        space,
        figureLine(`日均行驶里程 ${formatNumber(mileageInfo.mileagePerDay, 'km')}`),
        figureLine(
          `单日最长里程 ${formatNumber(mileageInfo.maxMileage, 'km')}(记录于 ${formatDayMonth(mileageInfo.maxMileageDay)})`,
          'straight',
        ),
      ],
    },
    {
      id: 'time',
      ...scenes.night,
      metrics: [
        plain(`${year}，最早一次行驶：`),
        figureLine(`${earliest} ${mileageInfo.firstAddress || '--'}`, 'straight', earliest),
        plain('最晚一次行驶：'),
        figureLine(`${latest} ${mileageInfo.lastAddress || '--'}`, 'straight', latest),
      ],
    },
    {
      id: 'trajectory',
      ...scenes.cities,
      metrics: [
        plain(`${year}，年度轨迹遍布：`),
        figureLine(
          `${provinces.count}个省：${formatList(mileageInfo.provinces)}`,
          undefined,
          ...provinces.tokens,
        ),
        figureLine(`${cities.count}个市：${formatList(mileageInfo.cities)}`, undefined, ...cities.tokens),
        figureLine(`您的总里程在车队中名列第${mileageInfo.number || '--'}`),
        figureLine(`超过了${mileageInfo.percent || '--'}%的同事`, 'hand-drawn'),
      ],
    },
    {
      id: 'efficiency',
      ...scenes.longDay,
      metrics: [
        figureLine(`${year}，年度总运营时长： ${formatNumber(timeInfo.workingTime, 'h')}`, 'straight'),
        figureLine(`相当 ${formatNumber(timeInfo.day)}个日夜持续在途`),
        figureLine(`平均每日驾驶： ${formatNumber(timeInfo.timePerDay, 'h')}`),
        figureLine(
          `最长连续出勤： ${formatNumber(timeInfo.maxWorkingDay, '天')}，您的敬业精神令人敬佩`,
          'hand-drawn',
        ),
      ],
    },
    {
      id: 'green',
      ...scenes.trees,
      metrics: [
        figureLine(`${year}，年度总电耗：${formatNumber(greenContribution.energy, 'kWh')}`, 'straight'),
        figureLine(`减少碳排放${formatNumber(greenContribution.carbonEmissions, 'kg')}`, 'hand-drawn'),
        figureLine(`相当于您个人为地球种下了${formatNumber(greenContribution.tree, '棵')}树`),
        figureLine(`百公里电耗：${for100Km}`),
        figureLine(`最佳单趟电耗：${formatNumber(bestEnergy, 'kWh/100km')}`),
        plain(
          `(路线：${greenContribution.bestRoute || '--'}，${formatDayMonth(greenContribution.bestTime)})`,
        ),
      ],
    },
    ...(hasRegained(greenContribution.regeneratedPower)
      ? [
          {
            id: 'keywords' as const,
            ...scenes.descent,
            metrics: [
              figureLine(`${year} ，年度回收电量：${regained}`, 'straight'),
              plain('您通过智能回收，为自己额外“发电”'),
              figureLine(
                `足够一台家用空调连续运行${formatNumber(greenContribution.airConditioner, '小时')}`,
                'hand-drawn',
              ),
            ],
          },
        ]
      : []),
    {
      id: 'charge',
      ...scenes.charger,
      metrics: [
        figureLine(`个人年度总充电次数 ${formatNumber(chargeInfo.chargeTimes, '次')}`, 'straight'),
        figureLine(`充电总度数（估算）${formatNumber(chargeInfo.charge, 'kWh')}`, 'hand-drawn'),
        plain(`最常充电站${chargeInfo.station ? `【${chargeInfo.station}】` : '--'}`),
      ],
    },
    { id: 'outro', ...scenes.home, metrics: [plain(content)] },
    {
      id: 'end',
      ...scenes.end,
      metrics: [],
      badges: badgesFor(keywords, [
        badgeTemplate(
          '节能控电高手',
          ['energy_title', 'energy_new'],
          [
            ['百公里电耗', for100Km],
            [' 单趟电耗', formatNumber(bestEnergy, 'kWh')],
          ],
        ),
        badgeTemplate('里程贡献高手', ['mileage_title', 'mileage_new'], [['年度总里程', totalMileage]]),
        badgeTemplate('零碳先锋高手', ['carbon_title', 'carbon_new'], [['年度回收电量', regained]]),
      ]),
    },
  ];
}
