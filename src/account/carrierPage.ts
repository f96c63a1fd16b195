/*
 * Works out the look of the carrier's sign-in page from the window's size, for Android or iOS.
 * Both configurations start from the same shared settings and add their platform's own. Android
 * takes text sizes and positions from `resoreParams`, while iOS takes only the sizes and places
 * its parts by constraints from the centre. The window is measured anew at each call, so a result
 * holds only for the window it was made in.
 */
import { Dimensions, PixelRatio } from 'react-native';
import { hostBase } from '@/core/config';
import { isIos } from '@/core/phone';
import { getScaleWidth } from '@/core/scale';
import type { CarrierView } from '@/platform/carrier/types';

/**
 * Signed 32-bit ARGB with all bits set, 0xFFFFFFFF. In the same way -16777216 is 0xFF000000,
 * opaque black.
 */
const WHITE = -1;
const agreementAddress = (type: 'customer' | 'privacy') =>
  `${hostBase}/app/app-foundation/v1.0/privacy/last-html?type=${type}&applicationType=app`;

/**
 * Title first, address second: `androidConfig` reads both documents by these positions.
 */
const userAgreement = ['栎澄汽车用户协议', agreementAddress('customer')];
const privacyPolicy = ['栎澄汽车隐私政策', agreementAddress('privacy')];

/**
 * Spread first in both configurations, so a key repeated there would win over the one here.
 */
const common = {
  statusBarHidden: false,
  navHidden: true,
  navReturnHidden: true,
  logoHidden: true,
  numberColor: WHITE,
  sloganHidden: false,
  sloganTextColor: WHITE,
  sloganW: 0,
  sloganH: 0,
  loginBtnText: '本机号码一键注册/登录',
  privacyOne: userAgreement,
  privacyTwo: privacyPolicy,
  // Dark slate for the text, blue for the links, as signed 32-bit ARGB.
  privacyColor: [-13287856, -14391054],
  privacyTextGravityMode: 'left',
  privacyBookSymbolEnable: true,
  privacyCheckboxHidden: false,
  privacyCheckEnable: false,
  unAgreePrivacyHintToast: true,
  privacyWebNavColor: WHITE,
  privacyWebNavTitle: '服务条款',
  privacyWebNavTitleColor: -16777216,
};

interface Measures {
  width: number;
  height: number;
  density: number;
}

/** The parts of the layout that follow the window; every text size follows its width. */
export function resoreParams({ width, height, density }: Measures) {
  // A window of 375 by 752 at density 3 makes both `a` and `b` 1 and `h` about 250.7. The number
  // then lies at 165, the slogan at 180 and the button at 191.
  const a = ((height / 752) * 3) / density;
  const b = width / 375;
  const h = height / density;
  // These follow the width alone and are not divided by the density. iOS uses them too, so a key
  // added here reaches both platforms.
  const sizes = {
    privacyCheckboxSize: 12 * b,
    privacyWebNavTitleSize: 16 * b,
    numberSize: 24 * b,
    sloganTextSize: 12 * b,
    privacyTextSize: 12 * b,
  };
  // Only Android gets these, including the button's text size.
  const places = {
    numberY: 0.658244 * h,
    sloganY: 0.71808 * h,
    loginBtnOffsetY: 0.761968 * h,
    privacyOffsetY: 6 * a,
    loginBtnHeight: 16 * a,
    privacyW: (94 * b * 3) / density,
    loginBtnWidth: (0.8213 * width) / density,
    loginBtnTextSize: 16 * b,
  };
  return { sizes, places };
}

function androidConfig(measures: Measures) {
  const { width, height, density } = measures;
  const { sizes, places } = resoreParams(measures);
  return {
    ...common,
    backgroundVideo: 'videobg',
    loginBtnTextColor: WHITE,
    loginBtnImageSelector: 'login_btn_bg',
    privacyNameAndUrlBeanList: [
      { name: userAgreement[0], url: userAgreement[1], beforeName: '和' },
      { name: privacyPolicy[0], url: privacyPolicy[1], beforeName: '、' },
    ],
    privacyText: ['登录即同意', '并使用本机号码登录'],
    privacyX: 0,
    privacyOffsetX: 5,
    privacyCheckedImage: 'umcsdk_check_image',
    privacyUncheckedImage: 'umcsdk_uncheck_image',
    enablePrivacyCheckDialog: true,
    setPrivacyCheckDialogWidth: width / density,
    setPrivacyCheckDialogHeight: (0.275 * height) / density,
    setPrivacyCheckDialogOffsetX: 0,
    setPrivacyCheckDialogTitleTextSize: 16,
    setPrivacyCheckDialogContentTextSize: 12,
    setPrivacyCheckDialogLogBtnImgPath: 'login_btn_bg',
    setPrivacyCheckDialogLogBtnWidth: (0.84 * width) / density,
    setPrivacyCheckDialogLogBtnHeight: 17,
    ...sizes,
    ...places,
  };
}

function iosConfig(measures: Measures) {
  const { width, height } = measures;
  const middle = height / 2;
  // Two fifths of the upper half, measured from the centre: a height of 800 gives a middle of 400
  // and a `numberY` of 160. The slogan follows at 186, the button at about 252.7 and the agreement
  // text at 375.
  const numberY = middle - (middle / 5) * 3;
  return {
    ...common,
    backgroundVideo: 'videobg.mp4',
    loginBtnTextColor: 16777215,
    showWindow: false,
    isAlertPrivacyVC: true,
    unAgreePrivacyCallBack: true,
    privacyText: ['登录即同意', '和', '、', '并使用本机号码登录'],
    privacyCheckedImage: 'checkBox_selected',
    privacyUncheckedImage: 'checkBox_unSelected',
    // Each [x, y, width, height] from the page's centre.
    numberConstraints: [0, numberY, 200, 24],
    sloganConstraints: [0, numberY + 26, 200, 14],
    logBtnConstraints: [0, middle - middle / 3 - 14, 0.8213 * width, 50],
    privacyConstraints: [width / 20.83, middle - 25, 0.8213 * width, 60],
    checkViewConstraints: [-width / 2 + 35.5, middle - 43, 18, 18],
    ...resoreParams(measures).sizes,
  };
}

/** How the carrier's page shall look in the window of now, with the app's own two views on it. */
export function carrierPage() {
  const { width, height } = Dimensions.get('window');
  const measures = { width, height, density: PixelRatio.get() };
  // The app's views are placed by [x, y, width, height] from the top left, unlike the iOS
  // constraints. At a height of 800 the second one starts at 688 on iOS and 672 on Android.
  const views: CarrierView[] = [
    { customViewName: 'oneClickBack', customViewPoint: [0, 0, width, getScaleWidth(100)] },
    { customViewName: 'oneClickLogin', customViewPoint: [0, (isIos ? 0.86 : 0.84) * height, width, 40] },
  ];
  return { config: isIos ? iosConfig(measures) : androidConfig(measures), views };
}
