import { Image } from 'expo-image';
import { userInfo } from '@/api/user';
import { logError } from '@/core/log';
import type { AppNavigation } from '@/core/navigation';
import { resetToHome } from '@/core/navigation';
import type { AdsPageData } from '@/core/routeParams';
import { getToken, needReLogin } from '@/core/session';
import { DataStorageKeys, getStoredJson } from '@/core/storage';
import { within } from '@/core/within';
import { initDigitalKey } from '@/digitalKey';
import { beginCatalogue } from '@/services/catalogue';
import { loadVehicleSession } from '@/services/vehicleSession';
import { loadAdsParams, loadMainActivity } from '@/store/models/activityModel';
import { loginTipModel } from '@/store/models/loginTipModel';
import { mineDispatch } from '@/store/models/mineModel';

/** All that the start pictures and activities may take: the app opens without them then. */
const PICTURE_WAIT_MS = 2000;
const SHOWN_S = 5;

/** The start picture laid over the activity that it belongs to; nothing when there is none to show. */
async function loadStartPicture(): Promise<AdsPageData | undefined> {
  const picture = (await loadAdsParams())?.startPicture;
  if (!picture) return undefined;
  const activity = (await loadMainActivity()).runningActivitys[0];
  const { imageUrl, buttonType, detailUrl, time } = picture;
  // It opens whole, or not at all.
  if (imageUrl && (await Image.prefetch(imageUrl)) === false) return undefined;
  return {
    ...activity,
    recommend: {
      ...activity?.recommend,
      image: imageUrl,
      routes: buttonType === 2 ? detailUrl?.split(',') : detailUrl,
      time: time ?? SHOWN_S,
      buttonType,
    },
  };
}

/** Shows the signed-in user what the last run left, until the cloud has answered. */
async function restoreUser() {
  void loadVehicleSession();
  const user = await getStoredJson(DataStorageKeys.USER.USE_INFO, userInfo);
  if (!user) return;
  mineDispatch(user);
  // The truck opens before the cloud has said anything.
  if (user.id && !(await needReLogin())) void initDigitalKey({ userId: String(user.id) });
}

/** From the accepted notice to Home, by way of the start picture when there is one in time. */
export async function loadHome(navigation: Pick<AppNavigation, 'reset'>) {
  const token = await getToken();
  if (token) void restoreUser();
  // Home begins with the showroom then.
  else beginCatalogue();
  loginTipModel.changeState({ isLogin: token ? 2 : 0 });

  const data = await within(PICTURE_WAIT_MS, loadStartPicture()).catch((error) =>
    logError('[启动图]', error),
  );
  if (!data) return resetToHome(navigation);
  navigation.reset({ index: 0, routes: [{ name: data.recommend.image ? 'Ads' : 'Home', params: { data } }] });
}
