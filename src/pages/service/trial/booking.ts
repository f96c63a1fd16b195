import type { TrialBooking } from '@/api/testDrive';
import type { VehicleSeries } from '@/api/vehicleTypes';
import { selectionAt, type CityOption, type CitySelection } from '@/components/pickers/cities';
import type { Option } from '@/components/pickers/OptionWheels';
import type { PhoneLocation } from '@/platform/location/types';
import { matchRegion } from '../outlets/regions';

/** Sold by itself, without a test drive. */
const NOT_OFFERED = '澹枫';

/** The series with their types, as the wheels show them. */
export const typeOptions = (catalogue: VehicleSeries[]): Option[] =>
  catalogue
    .filter(({ vehicleTypeName }) => vehicleTypeName !== NOT_OFFERED)
    .map(({ vehicleTypeName, vehicleTypes }) => ({
      label: vehicleTypeName || '未知',
      value: vehicleTypeName ?? '',
      children: vehicleTypes.flatMap(({ vehicleTypeId, name = '' }) =>
        vehicleTypeId === undefined ? [] : { label: name, value: vehicleTypeId },
      ),
    }));

/** The type that the user came with, else the first one. */
export function typeAtFirst(series: Option[], wanted?: Option['value']) {
  const types = series.flatMap(({ children = [] }) => children);
  return types.findLast(({ value }) => String(value) === String(wanted)) ?? series[0]?.children?.[0];
}

/** The city where the phone is: by the cloud's own names and, while it hasn't told those, by the division code. */
export function cityOfPhone(cities: readonly CityOption[], phone: PhoneLocation): CitySelection | undefined {
  const { province, city, adCode, longitude, latitude } = phone;
  if (!province || !city) return undefined;
  const found = matchRegion(cities, phone);
  if (found) {
    // Where no city's name fits, the province's first stands for it.
    const { label, value } = selectionAt(
      cities,
      found.value.flatMap((id) => id ?? []),
    );
    if (value[1]) return { label, value, longitude, latitude };
  }
  if (!adCode) return undefined;
  return { label: [province, city], value: [`${adCode.slice(0, 2)}0000`, Number(`${adCode.slice(0, 4)}00`)] };
}

export const shortName = (name = '') => (name.length > 10 ? `${name.slice(0, 10)}...` : name);

export const MOBILE = /^1(3[0-9]|4[01456879]|5[0-35-9]|6[2567]|7[0-8]|8[0-9]|9[0-35-9])\d{8}$/;

/** A number that isn't the account's own is proved by a code. */
export const needsCode = (phone: string, own?: string) => phone.length === 11 && phone !== own;

/** Why the booking can't be sent. */
export function trialFault(booking: TrialBooking, own: string | undefined, agreed: boolean) {
  const { vehicleTypeId, cityId, dealerId, phone, code } = booking;
  if (!vehicleTypeId) return '请先选择预约车型';
  if (!cityId) return '请选择城市';
  if (!dealerId) return '请选择经销商';
  if (!phone) return '请输入联系电话';
  if (!MOBILE.test(phone)) return '请输入正确的联系电话';
  if (needsCode(phone, own) && !code) return '请输入验证码';
  if (!agreed) return '请同意隐私政策';
  return undefined;
}
