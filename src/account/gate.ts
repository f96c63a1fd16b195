import { getNavigation } from '@/core/navigation';
import { getToken } from '@/core/session';
import { loginTipModel } from '@/store/models/loginTipModel';
import { initLogin } from './carrierLogin';

/** The gate that every control for signed-in users passes first. */
export const Global = {
  /** True: go on as a signed-in user. False: the sign-in has been opened instead. */
  async loadLogin() {
    loginTipModel.changeState({ loginLoading: true });
    const token = await getToken();
    const navigation = getNavigation();
    if (!token && navigation) {
      // It ends `loginLoading` itself, as soon as there is something to see.
      initLogin(navigation);
      return false;
    }
    loginTipModel.changeState({ loginLoading: false });
    return true;
  },

  setIsLoginPage: (isLoginPage: boolean) => loginTipModel.changeState({ isLoginPage }),
  getIsLoginPage: () => loginTipModel.getState().isLoginPage,
};
