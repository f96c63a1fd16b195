import { loginOneClick } from '@/api/signIn';
import { logError } from '@/core/log';
import type { AppNavigation } from '@/core/navigation';
import { newestOnly } from '@/core/newest';
import { showToast } from '@/core/toast';
import { appShell } from '@/platform/appShell';
import { carrier } from '@/platform/carrier';
import type { CarrierEvent } from '@/platform/carrier/types';
import { settings } from '@/platform/settings';
import type { Unsubscribe } from '@/platform/unsubscribe';
import { loginTipModel } from '@/store/models/loginTipModel';
import { carrierPage } from './carrierPage';
import { completeSignIn, hasTokens, refusalOf } from './signIn';

type Navigation = Pick<AppNavigation, 'reset'>;

const INITIALISED = 8000;
const PAGE_SHOWN = 2;
const TOKEN = 6000;
const CLOSED_BY_USER = 6002;
const ANSWER_MS = 5000;

/** One attempt at a time counts; what an earlier one still brings is ignored. */
const beginAttempt = newestOnly();
let lastEventCode = -1;
let isExchanging = false;
let fallback: ReturnType<typeof setTimeout> | undefined;
let listeners: Unsubscribe[] = [];

const stopListening = () => listeners.splice(0).forEach((stop) => stop());

/** Signs the user in with the phone's own number, or else opens the sign-in screen. */
export function initLogin(navigation: Navigation) {
  if (isExchanging) return;
  if (lastEventCode === PAGE_SHOWN) return loginTipModel.changeState({ loginLoading: false });
  stopListening();
  clearTimeout(fallback);
  fallback = setTimeout(() => toCodeLogin(navigation), ANSWER_MS);
  // A module that breaks gives way as one that never answers does.
  openCarrierPage(navigation, beginAttempt()).catch((error) => logError('[carrierLogin]', error));
}

async function canVouch() {
  const code = await carrier.init({
    time: ANSWER_MS,
    appKey: settings.pushAppKey,
    channel: 'zorvan-car',
    advertisingId: 'advertisingId',
    isProduction: false,
  });
  return code === INITIALISED && (await carrier.isInitialised()) && (await carrier.isPossible());
}

async function openCarrierPage(navigation: Navigation, isCurrent: () => boolean) {
  const possible = await canVouch();
  if (!isCurrent()) return;
  if (!possible) return toCodeLogin(navigation);
  await carrier.preLogin(ANSWER_MS);
  if (isCurrent()) oneClickLogin(navigation, isCurrent);
}

function oneClickLogin(navigation: Navigation, isCurrent: () => boolean) {
  const { config, views } = carrierPage();
  carrier.setPage(config, views);
  listeners = [
    carrier.onUnchecked(() => showToast('请先同意隐私条款')),
    carrier.onPageEvent((event) => {
      if (isCurrent()) return follow(event, navigation);
      // The sign-in screen has taken over: a page that opens only now would cover it.
      if (event.code === PAGE_SHOWN) carrier.closePage();
    }),
  ];
  carrier.openPage();
  appShell.hideSplash();
}

function follow({ code, content }: CarrierEvent, navigation: Navigation) {
  clearTimeout(fallback);
  loginTipModel.changeState({ loginLoading: false });
  const isOver = code >= 1000 || code < 0;
  if (isOver) {
    carrier.closePage();
    stopListening();
  }
  if (code === TOKEN) void exchange(content, navigation);
  else if (isOver && code !== CLOSED_BY_USER) toCodeLogin(navigation);
  lastEventCode = code;
}

async function exchange(carrierToken: string, navigation: Navigation) {
  isExchanging = true;
  loginTipModel.changeState({ loginLoading: true });
  const reply = await loginOneClick(carrierToken).catch(() => undefined);
  isExchanging = false;
  if (reply?.code === 200 && hasTokens(reply.data)) return completeSignIn(reply.data, 'oneClick', navigation);
  showToast(refusalOf(reply));
  toCodeLogin(navigation);
}

/** Closes the carrier's page from the app's side, of which the carrier reports nothing. */
export function closeCarrierPage() {
  beginAttempt.cancel();
  clearTimeout(fallback);
  lastEventCode = -1;
  loginTipModel.changeState({ loginLoading: false });
  carrier.closePage();
}

/** Gives up the carrier's page for the sign-in screen. */
export function toCodeLogin(navigation?: Navigation | null) {
  closeCarrierPage();
  if (!loginTipModel.getState().isLoginPage) navigation?.reset({ index: 0, routes: [{ name: 'CodeLogin' }] });
}
