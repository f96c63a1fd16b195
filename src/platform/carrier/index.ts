import { Platform } from 'react-native';
import { nativeModule, onNativeEvent } from '../nativeModule';
import { simulatedCarrier } from './simulated';
import type { Carrier, CarrierOptions, CarrierView } from './types';
import { unavailableCarrier } from './unavailable';

type CodeAnswer = (result?: { code?: number }) => void;
type EnableAnswer = (result?: { enable?: boolean }) => void;
type Page = [config: object, views: CarrierView[]];

interface AndroidModule {
  init(options: CarrierOptions, answer: CodeAnswer): void;
  isInitSuccess(answer: EnableAnswer): void;
  checkVerifyEnable(strict: boolean, answer: EnableAnswer): void;
  preLogin(timeoutMs: number, answer: CodeAnswer): void;
  setCustomUIWithConfig(...page: Page): void;
  loginAuth(autoClose: boolean, timeoutMs: number, answer: CodeAnswer): void;
  dismissLoginAuthActivity(): void;
}

interface IosModule {
  setupWithConfig(options: CarrierOptions, answer: CodeAnswer): void;
  isSetupClient(answer: EnableAnswer): void;
  checkVerifyEnable(answer: EnableAnswer): void;
  preLogin(timeoutMs: number, answer: CodeAnswer): void;
  customUIWithConfig(...page: Page): void;
  getAuthorizationWithController(autoClose: boolean, timeoutMs: number, answer: CodeAnswer): void;
  dismissLoginController(): void;
}

const TOKEN_TIMEOUT_MS = 5000;

const codeOf = (ask: (answer: CodeAnswer) => void) =>
  new Promise<number>((resolve) => ask((result) => resolve(result?.code ?? -1)));
const enabled = (ask: (answer: EnableAnswer) => void) =>
  new Promise<boolean>((resolve) => ask((result) => resolve(result?.enable === true)));

/** The outcome comes as a page event too, and only there together with what happens on the page. */
const heardAsEvent = () => {};

const onAndroid = (module: AndroidModule) => ({
  init: (options: CarrierOptions) => codeOf((answer) => module.init(options, answer)),
  isInitialised: () => enabled((answer) => module.isInitSuccess(answer)),
  isPossible: () => enabled((answer) => module.checkVerifyEnable(false, answer)),
  setPage: (...page: Page) => module.setCustomUIWithConfig(...page),
  openPage: () => module.loginAuth(true, TOKEN_TIMEOUT_MS, heardAsEvent),
  closePage: () => module.dismissLoginAuthActivity(),
});

const onIos = (module: IosModule) => ({
  init: (options: CarrierOptions) => codeOf((answer) => module.setupWithConfig(options, answer)),
  isInitialised: () => enabled((answer) => module.isSetupClient(answer)),
  isPossible: () => enabled((answer) => module.checkVerifyEnable(answer)),
  setPage: (...page: Page) => module.customUIWithConfig(...page),
  openPage: () => module.getAuthorizationWithController(true, TOKEN_TIMEOUT_MS, heardAsEvent),
  closePage: () => module.dismissLoginController(),
});

const native = nativeModule<AndroidModule & IosModule>('JVerificationModule');

const nativeCarrier = (module: AndroidModule & IosModule): Carrier => ({
  ...(Platform.OS === 'ios' ? onIos(module) : onAndroid(module)),
  preLogin: async (timeoutMs) => void (await codeOf((answer) => module.preLogin(timeoutMs, answer))),
  onPageEvent: (listener) => onNativeEvent(undefined, 'LoginEvent', listener),
  onUnchecked: (listener) => onNativeEvent(undefined, 'UncheckBoxCallBack', listener),
});

const fallback = process.env.EXPO_PUBLIC_LOCAL_CLOUD === '1' ? simulatedCarrier : unavailableCarrier;
export const carrier: Carrier = native ? nativeCarrier(native) : fallback;
