import dayjs from 'dayjs';
import type { OtaVersion } from '@/api/ota';

/** The local day on which a version came out: the cloud sends epoch ms, also as text, or a date text. */
export function releaseDate({ updateTime }: OtaVersion) {
  const day = dayjs(/^\d{11,}$/.test(String(updateTime)) ? Number(updateTime) : updateTime || NaN);
  return day.isValid() ? day.format('YYYY/MM/DD') : '----/--/--';
}
