import dayjs, { type Dayjs } from 'dayjs';

const DAY = 'YYYY-MM-DD';

const numberIn = (month: string) => Number.parseInt(month.replace('月', ''), 10);

/** "3月" is the latest March that has begun, "2026-03" that one. */
function parseMonthString(month: string): Dayjs {
  if (month.includes('-')) return dayjs(month);
  const now = dayjs();
  const index = numberIn(month) - 1;
  // From the 1st: the 31st of a shorter month would lie in the next one.
  return now
    .startOf('month')
    .year(now.year() - (index > now.month() ? 1 : 0))
    .month(index);
}

export const getStartDate = (month: string) => parseMonthString(month).startOf('month').format(DAY);
export const getEndDate = (month: string) => parseMonthString(month).endOf('month').format(DAY);

/** What a month sheet begins with, as "YYYY-MM": the present month where the text names none. */
export function parseDefaultValue(month = '') {
  const found = month.includes('月')
    ? dayjs()
        .startOf('month')
        .month(numberIn(month) - 1)
    : dayjs(month || undefined);
  return (found.isValid() ? found : dayjs()).format('YYYY-MM');
}

/** The months of the present year, the newest first. */
export const monthsOfYear = () =>
  Array.from({ length: dayjs().month() + 1 }, (_, index) => `${dayjs().month() + 1 - index}月`);
