const EARTH_RADIUS_KM = 6378.137;
const radians = (degrees: number) => (degrees * Math.PI) / 180;

/** Metres between two positions, with one decimal. */
export function GetDistance(latitude1: number, longitude1: number, latitude2: number, longitude2: number) {
  const latitudes = radians(latitude1) - radians(latitude2);
  const longitudes = radians(longitude1) - radians(longitude2);
  const chord =
    Math.sin(latitudes / 2) ** 2 +
    Math.cos(radians(latitude1)) * Math.cos(radians(latitude2)) * Math.sin(longitudes / 2) ** 2;
  return Math.round(2 * Math.asin(Math.sqrt(chord)) * EARTH_RADIUS_KM * 10000) / 10;
}

/** A mileage with exactly one decimal. */
export const resetStrongMileage = (value?: number | string | null) =>
  value === undefined || value === null ? undefined : Number(value).toFixed(1);

/** A vehicle's total; nobody knows it while nothing has been heard of the vehicle. */
export const mileageText = (heard: { mileage?: number | string | null }) =>
  resetStrongMileage(heard.mileage) ?? (Object.keys(heard).length ? '0' : '--');

/** Whether a mileage is shown in units of ten thousand: it never is. */
export const isStrongMileage = (_value?: number | string | null) => false;

/** How far a station or dealer is, in kilometres with one decimal, halves up; 0 stays "0", and unknown is nothing. */
export const kilometresText = (metres?: number) =>
  metres ? (Math.round(metres / 100) / 10).toFixed(1) : String(metres ?? '');
