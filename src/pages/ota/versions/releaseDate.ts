import dayjs from 'dayjs';
import type { OtaVersion } from '@/api/ota';

/** The local day on which a version came out. */
export function releaseDate({ updateTime }: OtaVersion) {
  const day = dayjs(updateTime || NaN);
  return day.isValid() ? day.format('YYYY/MM/DD') : '----/--/--';
}
