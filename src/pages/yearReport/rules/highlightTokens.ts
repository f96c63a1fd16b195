/*
 * Collects from a summary the texts that may appear as the main figure of a report line, and tells
 * the year the report is about. Values are formatted with formatNumber just as the lines are,
 * since a token is of use only if it matches the line's text exactly. Empty entries and duplicates
 * drop out before the list is sorted.
 */
import type { ReportSummary } from '@/api/yearReport';
import { formatNumber } from './formatters';
import { partsOf } from './reportPage';

const DEFAULT_YEAR = '2025';

/**
 * A missing summary, group or day, and an empty day too, all end at the default.
 */
export const reportYear = (summary?: ReportSummary) =>
  summary?.mileageInfo?.firstDay?.slice(0, 4) || DEFAULT_YEAR;

/** A figure as a line of the report would show it, unless the summary has no such field. */
function figure<Group extends object>(group: Group, field: keyof Group, unit?: string) {
  // A field that is there but null still gives a token such as "-- km", so a line without a value
  // can have its placeholder marked.
  return field in group ? formatNumber(group[field], unit) : undefined;
}

/** Texts that are likely to be the figure that a line is about, the longest first. */
export function highlightTokensOf(summary: ReportSummary = {}): string[] {
  const { baseInfo, mileageInfo, timeInfo, greenContribution, chargeInfo, keywords } = partsOf(summary);
  // Each unit must be the one that the line uses: "1200 km" would not be found in a line that
  // writes the figure otherwise.
  const texts = [
    baseInfo.username,
    baseInfo.plateNumber,
    baseInfo.deptName,
    figure(baseInfo, 'userDays', '天'),
    figure(mileageInfo, 'totalMileage', 'km'),
    figure(mileageInfo, 'numberAroundEarth', '圈'),
    figure(mileageInfo, 'mileagePerDay', 'km'),
    figure(mileageInfo, 'maxMileage', 'km'),
    mileageInfo.maxMileageDay && formatNumber(mileageInfo.maxMileageDay),
    mileageInfo.lastDay && formatNumber(mileageInfo.lastDay),
    mileageInfo.firstDay,
    mileageInfo.firstAddress,
    mileageInfo.lastAddress,
    figure(mileageInfo, 'number'),
    figure(mileageInfo, 'percent', '%'),
    figure(timeInfo, 'workingTime', 'h'),
    figure(timeInfo, 'day'),
    figure(timeInfo, 'timePerDay', 'h'),
    figure(timeInfo, 'maxWorkingDay', '天'),
    figure(greenContribution, 'energy', 'kWh'),
    figure(greenContribution, 'carbonEmissions', 'kg'),
    figure(greenContribution, 'tree', '棵'),
    figure(greenContribution, 'energy100km', 'kWh'),
    figure(greenContribution, 'bestEnergy', 'kWh/100km'),
    greenContribution.bestRoute,
    greenContribution.bestTime && String(greenContribution.bestTime),
    figure(greenContribution, 'regeneratedPower', 'kWh'),
    figure(greenContribution, 'airConditioner', '小时'),
    figure(chargeInfo, 'chargeTimes', '次'),
    figure(chargeInfo, 'charge', 'kWh'),
    ...keywords.map((keyword) => `{${keyword}}`),
  ].filter((token): token is string => !!token);
  // The pattern drops only bare four-digit texts: "2025" goes, while "1200 km" stays because of
  // its unit.
  return (
    [...new Set(texts)]
      .sort((a, b) => b.length - a.length)
      // The year, above all.
      .filter((token) => !/^\d{4}$/.test(token))
  );
}
