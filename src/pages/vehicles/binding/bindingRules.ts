import type { VehicleBindingRequest } from '@/api/vehicleBinding';

/** What the user is to the vehicle. */
export type BindingIdentity = 'admin' | 'driver';

/** Which of the two licences a picture shows. */
export type LicencePhotoKind = 'driving' | 'driver';

export interface VehicleBindingForm {
  vin?: string;
  plateNumber?: string;
  engineNo?: string;
  owner?: string;
  name?: string;
  idCardNumber?: string;
}

/** Where each licence's picture lies, empty before it is uploaded. */
type LicenceAddresses = Record<LicencePhotoKind, string>;

const idCardReg = /^[1-9]\d{5}(18|19|[23]\d)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dxX]$/;

/** Leaves capital letters and digits, the only characters of VINs, engine and identity numbers. */
export const capitalsAndDigits = (text: string) => text.toUpperCase().replace(/[^0-9A-Z]/g, '');

const VIN_LENGTH = 17;
const SUFFIX_LENGTH = 8;

/** What remains of an entry in the VIN search; of a whole VIN that was pasted, its end. */
export function vinSuffixOf(text: string) {
  const clean = capitalsAndDigits(text);
  return clean.length === VIN_LENGTH ? clean.slice(-SUFFIX_LENGTH) : clean.slice(0, SUFFIX_LENGTH);
}
export const isVinSuffix = (text: string) => text.length === SUFFIX_LENGTH;

/** The form with what was read off a licence; what has been typed `since` the picture was chosen stays. */
export const withLicence = (
  form: VehicleBindingForm,
  licence: VehicleBindingForm,
  since: VehicleBindingForm,
): VehicleBindingForm => {
  const typed = Object.entries(since).filter(
    ([field, text]) => text !== (form[field as keyof typeof form] ?? ''),
  );
  return { ...form, ...licence, ...Object.fromEntries(typed) };
};

/** The first thing that keeps the application for the vehicle `vin` from being sent. */
export function bindingFault(
  form: VehicleBindingForm,
  pictures: LicenceAddresses,
  identity: BindingIdentity,
  vin: string,
) {
  if (!pictures.driving) return '请上传行驶证！';
  if (identity === 'driver' && !pictures.driver) return '请上传驾驶证！';
  if (!form.vin) return '请填写车辆VIN码！';
  if (form.vin !== vin) return '车辆VIN码不一致，请检查后重试！';
  if (!form.plateNumber) return '请填写车辆牌号！';
  if (identity === 'admin') {
    if (!form.engineNo) return '请填写发动机号！';
    if (!form.owner) return '请填写所有人！';
    return undefined;
  }
  if (!form.name) return '请填写姓名！';
  if (!form.idCardNumber) return '请填写身份证号！';
  if (!idCardReg.test(form.idCardNumber)) return '请输入正确的身份证号码！';
  return undefined;
}

/** Whatever has been filled in goes along, also what the other identity was asked for. */
export const bindingRequest = (
  { engineNo, ...form }: VehicleBindingForm,
  pictures: LicenceAddresses,
  identity: BindingIdentity,
): VehicleBindingRequest => ({
  drivingPermit: pictures.driving,
  driverPermit: pictures.driver || undefined,
  vin: form.vin,
  plateNumber: form.plateNumber,
  engineNumber: engineNo,
  name: form.name,
  idCardNumber: form.idCardNumber,
  owner: form.owner,
  isAdmin: identity === 'admin' ? 1 : 0,
});
