import { publicImagePath, resourceUrl } from '@/core/config';
import { or, record, text } from '@/core/read';
import { createModel, merge } from '../createModel';

const files = {
  R_Service_Guide: 'icon_user_guide.png',
  R_Service_AfterSales: 'bg_after_sales.png',
  R_Service_Charge_Bg: 'bg_charge.png',
  R_Service_Charge_Icon: 'icon_charge.png',
  R_Service_Motorcade: 'icon_motorcade.png',
  R_Service_UseVehicle: 'bg_use_vehicle.png',
  R_Service_Station: 'icon_station_v2.png',
  R_Service_Distributor: 'icon_distributor.png',
  R_Car_Air: 'bg_air.png',
  R_Car_Mine: 'car_v3.png',
  R_Car_Unknown: 'car_v3.png',
  R_Car_Unknown_Mini: 'car_v3.png',
  R_Car_Mine_Bg: 'bg_mycar_v2.png',
  R_Car_TP_6x4: 'tire_press/icon_l_6x4.png',
  R_Car_TP_8x4: 'tire_press/icon_8x4.png',
  R_Car_TP_8x8: 'tire_press/icon_8x8.png',
  R_Discover_MP4_0: 'bg_mp4_0.jpg',
  R_Discover_MP4_1: 'bg_mp4_1.jpg',
  R_Discover_BookARrial: 'bg_book_a_trial_v2.png',
  R_BuyACar_Bg: 'bg_vehicle.png',
  R_Fleet_InviteCode_V2: 'invite-ecode-v2.png',
  R_Fleet_DrivingCard: 'icon_driving_card-v3.png',
  R_Fleet_DriverCard: 'icon_driver_card-v2.png',
  R_Fleet_Vehicle_Bg: 'bg_car.png',
  R_PointsMall_Bg: 'bg_mall_v2.png',
  R_BleKey_Share_List_Bg: 'bg_ble_key_share_list_v2.png',
};

type PictureKey = keyof typeof files;
type Pictures = Record<PictureKey, string>;

/** Where each picture lies unless the remote table says otherwise. */
export const resourceDefaults = Object.fromEntries(
  Object.entries(files).map(([key, file]) => [key, publicImagePath + file]),
) as Pictures;

const pictureTable = record(
  Object.fromEntries(Object.entries(resourceDefaults).map(([key, address]) => [key, or(text, address)])),
);

export const resourceModel = createModel({
  name: 'resourceModel',
  state: resourceDefaults,
  reducers: { changeState: merge<Pictures> },
  effects: (model) => ({
    /** Fetches the remote table; nobody waits for it, and without it the built-in addresses stay. */
    loadResource() {
      // Not the app's own client: the table is public and lies on another host.
      fetch(resourceUrl, { headers: { Accept: 'application/json' } })
        .then(async (reply) => {
          const table = reply.status === 200 ? await reply.json() : undefined;
          const pictures = table?.code === 200 ? pictureTable(table.data) : undefined;
          if (pictures) model.changeState(pictures);
        })
        .catch(() => undefined);
    },
  }),
  survives: 'all',
});
