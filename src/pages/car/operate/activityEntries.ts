/*
 * Builds the short list of activities for the strip, with an annual report in front.
 */
import type { ActivityRecord } from '@/api/activity';
import { publicImagePath } from '@/core/config';

const ANNUAL_REPORT = 3;
const REPORT_NAME = '年终报告';
const MOST = 3;

/** What the strip shows of an activity. */
export type ActivityEntry = Pick<ActivityRecord, 'activityId' | 'activityName' | 'type'> &
  Partial<ActivityRecord>;

const builtInReport: ActivityEntry = {
  activityId: 0,
  activityName: REPORT_NAME,
  type: ANNUAL_REPORT,
  entryImage: `${publicImagePath}year-report/icon_start_new.png`,
};

export const isAnnualReport = ({ type }: ActivityEntry) => type === ANNUAL_REPORT;

/** The annual report first, then the newest activities. */
export function activityEntries(activities: ActivityRecord[]): ActivityEntry[] {
  const all: ActivityEntry[] = activities;
  // A report is known by its type or, failing that, by its name; the first match wins.
  const report = all.find((entry) => isAnnualReport(entry) || entry.activityName === REPORT_NAME);
  const others = all.filter((entry) => entry !== report);
  // The others keep the order they came in. A built-in report also takes one of the three places,
  // leaving two.
  return [report ?? builtInReport, ...others].slice(0, MOST);
}
