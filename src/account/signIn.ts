import type { TokenPair } from '@/api/signIn';
import { resetToHome, type AppNavigation } from '@/core/navigation';
import { saveTokenSession } from '@/core/session';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { within } from '@/core/within';
import { reinitDigitalKeyOnLogin } from '@/digitalKey';
import { SocketController } from '@/services/socket';
import { loginTipModel } from '@/store/models/loginTipModel';

/** How the user has signed in; the sign-in screen opens next time as he left it. */
type Way = 'oneClick' | 'password' | 'code';

const { LAST_LOGIN, LAST_LOGIN_TYPE } = DataStorageKeys.USER;

/** On a weak network the key goes on starting while Home is already there. */
const KEY_WAIT_MS = 3000;

export const hasTokens = (data: Partial<TokenPair> | null | undefined): data is TokenPair =>
  !!data?.token && !!data.refreshToken;

/** Why a sign-in came to nothing. The words of a success without tokens would say the opposite. */
export const refusalOf = (reply?: { code: number; msg: string }) =>
  (reply && reply.code !== 200 && reply.msg) || '登录失败！';

/** Makes the phone the user's own, once the cloud has accepted a sign-in. */
export async function completeSignIn(
  { token, refreshToken }: TokenPair,
  way: Way,
  navigation?: Pick<AppNavigation, 'reset'>,
) {
  const typed = way !== 'oneClick';
  loginTipModel.changeState({ isLogin: 2, loginLoading: false, ...(typed && { isLoginPage: false }) });
  if (typed) await DataStorage.save(LAST_LOGIN_TYPE, way);
  await saveTokenSession(token, refreshToken);
  // Who signs in on Home stays there, and nothing else would open the line to the trucks.
  SocketController.reConnect();
  await within(KEY_WAIT_MS, reinitDigitalKeyOnLogin());
  if (typed) await DataStorage.save(LAST_LOGIN, '{}');
  const isOnHome = !typed && loginTipModel.getState().pages.includes('Home');
  if (navigation && !isOnHome) resetToHome(navigation);
}
