import { httpClient } from '@/core/http';
import { asSent, flag, number, oneOf, read, record, text, type Read } from '@/core/read';
import { needReLogin } from '@/core/session';

export const userInfo = record({
  id: asSent,
  /** The display name, edited as the nickname. */
  username: text,
  nickName: text,
  name: text,
  phone: text,
  /** 0 "女", 1 "男". */
  sex: number,
  description: text,
  /** The avatar's address; without "://" it lies under the picture host. */
  headImage: text,
  /** "province,city#their division codes". */
  settingsArea: text,
  appIdentity: oneOf(0, 1, 2, 3),
  /** 1: real-name verified. */
  authStatus: number,
  idCardNumber: text,
  deptId: asSent,
  deptName: text,
  /** "team": member of a fleet. */
  deptType: text,
  /** Vehicles are shown by their custom number; the app adds this to the cloud's record. */
  isShowId: flag,
});
export type UserInfo = Read<typeof userInfo>;

export interface UserVersion {
  version: string;
  city: string;
  phoneType: string;
  phoneModel: string;
}

/** What the user says of himself. A field that is missing stays as the cloud has it. */
export interface UserUpdate extends Pick<UserInfo, 'username' | 'sex' | 'description' | 'settingsArea'> {
  /** The new picture's address. */
  headImages?: string;
}

export const reqUserInfo = () => read(httpClient.get('/app-api/user/info'), userInfo);

export const reqUserUpdate = (change: UserUpdate) => httpClient.post('/app-api/user/info/update', change);

export const getSMSCode = (mobile: string) =>
  httpClient.get('/api/v1.0/authorization/app/smscode', { mobile });

/** Sets a vehicle's control code, proved by a text-message code. */
export const setSecurityPassWord = (body: {
  id: number | string;
  servicePwd: string;
  phoneCode: string;
  phone: string;
}) => httpClient.post('/app/app-vehicle-manager/v1.0/vehicle/service-pwd', body);

export const setSecurityPassWordNoCode = (body: { id: number | string; servicePwd: string }) =>
  httpClient.post('/app/app-vehicle-manager/v1.0/vehicle/service-pwd-nocode', body);

/** The code was sent to the new number. */
export const bindNewPhone = (newPhone: string, code: string) =>
  httpClient.post('/app/app-foundation/v1.0/user/update-phone', { newPhone, code });

export const cancelAccount = () => httpClient.delete('/app/app-foundation/v1.0/user');

export const cancelRealName = () => httpClient.post('/app/app-foundation/v1.0/user/cancel-approve-identity');

export async function postUserVersion(body: UserVersion) {
  if (await needReLogin()) return undefined;
  return httpClient.post('/app/app-foundation/v1.0/user/version', body);
}
