import { Image } from 'expo-image';
import { vehicleBanner, vehicleSeries, viewOf, type VehicleSeries } from '@/api/vehicleTypes';
import { logError } from '@/core/log';
import { list } from '@/core/read';
import { DataStorage, getStoredJson } from '@/core/storage';
import { getUserInfo, mineModel } from '@/store/models/mineModel';

const STORED_KEY = 'vehicleTypes';

let seen: VehicleSeries[] = [];
let early: ReturnType<typeof vehicleBanner> | undefined;

/** The catalogue as it came last since the app was started. */
export const seenCatalogue = () => seen;

/** The catalogue as the phone saw it in an earlier run. */
export const storedCatalogue = () => getStoredJson(STORED_KEY, list(vehicleSeries));

async function ask() {
  const reply = await vehicleBanner();
  if (reply.code === 200) {
    seen = reply.data;
    void DataStorage.save(STORED_KEY, JSON.stringify(seen));
  }
  return reply;
}

async function loadFirstPicture() {
  const first = (await early)?.data.flatMap(({ vehicleTypes }) => vehicleTypes)[0];
  const { picture } = first ? viewOf(first) : {};
  if (picture) await Image.prefetch(picture);
}

/** Asks for it, and for its first picture, ahead of the first screen that shows it, which then takes this answer. */
export function beginCatalogue() {
  early = ask();
  loadFirstPicture().catch((error) => logError('[catalogue]', error));
}

/**
 * The maker's vehicles, or nothing when the cloud refuses them. Its readers go on to forms that the user's name and
 * number belong in: what is missing of those is loaded beside it.
 */
export async function loadCatalogue(): Promise<VehicleSeries[] | undefined> {
  const { name, username, phone } = mineModel.getState().userInfo;
  if (!(name || username) || !phone) void getUserInfo();
  const asked = early ?? ask();
  early = undefined;
  const { code, data } = await asked;
  return code === 200 ? data : undefined;
}
