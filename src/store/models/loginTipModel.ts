import { sessionCleared, sessionStarted } from '@/core/session';
import { createModel, merge } from '../createModel';

interface LoginTipState {
  /** 2 signed in, 0 signed out, 1 signed out with the sign-in banner folded to a button. */
  isLogin: 0 | 1 | 2;
  /** The focused route of each navigation level, outermost first. */
  pages: string[];
  /** The sign-in on demand is at work. */
  loginLoading: boolean;
  /** The sign-in screen is open. */
  isLoginPage: boolean;
}

// Signed in until the start screen has looked for a token: no banner flashes up at launch.
const initial: LoginTipState = { isLogin: 2, pages: [], loginLoading: false, isLoginPage: false };

export const loginTipModel = createModel({
  name: 'loginTipModel',
  state: initial,
  reducers: { changeState: merge<LoginTipState> },
  survives: 'all',
});

sessionStarted.on(() => loginTipModel.changeState({ isLogin: 2 }));
sessionCleared.on(() => loginTipModel.changeState({ isLogin: 0 }));
