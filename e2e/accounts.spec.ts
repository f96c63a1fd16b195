/*
 * Drives the app in a browser through everything that concerns an account: signing in by carrier,
 * text message or password, new passwords, phone number and control code, identity check, signing
 * out and cancelling. The page is used as a user would, while the desk plays the world around it:
 * it sets the phone's carrier and network, gives out the codes that were sent, and shows which
 * requests arrived. A code can be read only after the app has asked for it, so the tests wait for
 * the app's notice first. Most checks pair what the screen says with what the cloud received or
 * kept.
 */
import { createHash } from 'node:crypto';
import type { Page } from '@playwright/test';
import {
  REFUSED_AFTER_SIGN_OUT,
  accountOf,
  betweenPresses,
  expect,
  openSettings,
  requestsTo,
  skipStartPicture,
  tab,
  test,
  type Desk,
} from './fixtures';

/**
 * The one-press sign-in ends in this account, though no number is typed there.
 */
const administrator = '13800000001';
const captain = '13800000002';
const driver = '13800000003';
const visitor = '13800000006';
const samplePassword = 'Oak2026';

/**
 * The app sends a password as its MD5 digest in hex, so the expected request is built the same
 * way.
 */
const digest = (text: string) => createHash('md5').update(text).digest('hex');
const codeFor = async (desk: Desk, phone: string) =>
  (await desk.get<{ code: string }>(`/sms?phone=${phone}`)).code;

/**
 * An earlier message with the same words may still be in the page, hence the last one.
 */
const toast = (page: Page, text: string) =>
  expect(page.getByText(text, { exact: true }).last()).toBeVisible();
/**
 * The name must match as a whole: '登录' would otherwise find '密码登录' too, and Playwright refuses to
 * click when several elements fit.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const confirm = (page: Page) => press(page, '确定');

test.beforeEach(({ desk }) => skipStartPicture(desk));

/** The entry of the open screen: those below keep theirs. */
const entry = (page: Page, placeholder: string) =>
  page.getByPlaceholder(placeholder).filter({ visible: true });

/**
 * Waits for the notice before it asks the desk, since until then the code may not exist yet.
 */
async function enterCode(page: Page, desk: Desk, phone: string) {
  await expect(page.getByText(`验证码已发送至手机号${phone}`)).toBeVisible();
  await page.getByLabel('验证码', { exact: true }).fill(await codeFor(desk, phone));
}

/** Up to the sign-in screen, which the carrier leaves to a phone that it can't vouch for. */
async function openSignIn(page: Page, desk: Desk, phone: string) {
  // Must come before the press, which is when the app turns to the carrier.
  await desk.post('/phone', { carrier: { possible: false } });
  await press(page, '立即登录');
  await page.getByPlaceholder('请输入手机号').fill(phone);
  const consent = page.getByRole('checkbox', { name: '同意协议' });
  // A second click would take the consent back, so a box that is already ticked stays untouched.
  if (!(await consent.isChecked())) await consent.click();
}

async function signInByPassword(page: Page, desk: Desk, phone: string, password: string) {
  await openSignIn(page, desk, phone);
  // The screen may open for a code or for a password. isVisible() answers at once without waiting,
  // which works here because openSignIn has already filled in a field of this screen.
  if (await page.getByRole('button', { name: '密码登录' }).isVisible()) await press(page, '密码登录');
  await page.getByPlaceholder('请输入密码').fill(password);
  await press(page, '登录');
}

/** The account that the app shows as its own. */
async function expectUser(page: Page, phone: string) {
  await openSettings(page);
  await press(page, '账号与安全');
  // Keeps three digits in front and four at the end: 13800000002 is looked for as 138****0002.
  await expect(page.getByText(phone.replace(/^(...)....(....)$/, '$1****$2'))).toBeVisible();
}

async function signOut(page: Page) {
  await openSettings(page);
  await press(page, '退出登录');
  await confirm(page);
  // Waits until the app is really signed out, so that what follows doesn't meet the old session.
  await expect(page.getByRole('button', { name: '立即登录' })).toBeVisible();
}

test('one press on the carrier’s page signs in, and the user stays where he was', async ({
  page,
  desk,
  openApp,
}) => {
  await openApp();
  await tab(page, '服务').click();
  await press(page, '立即登录');
  // Pressed without consent on purpose: the app has to ask for it and stay on the carrier's page.
  await press(page, '本机号码一键注册/登录');
  await toast(page, '请先同意隐私条款');

  // A visitor may go on without, and ask again.
  await press(page, '游客进入');
  await press(page, '立即登录');
  await page.getByRole('checkbox').click();
  await press(page, '本机号码一键注册/登录');

  await expect(page.getByRole('button', { name: '立即登录' })).toBeHidden();
  await expect(tab(page, '服务')).toHaveAttribute('aria-selected', 'true');
  // The socket opens in its own time after the sign-in, so the journal is asked again until it
  // shows up.
  await expect
    .poll(async () => (await desk.get<{ kind: string }[]>('/journal')).some(({ kind }) => kind === 'socket'))
    .toBe(true);
  const [request] = await requestsTo(desk, '/jPushLogin');
  // toEqual allows no further fields: the carrier's way sends these two and nothing else.
  expect(request.body).toEqual({ imei: expect.any(String), jPushLoginToken: expect.any(String) });
  await expectUser(page, administrator);
});

test('a carrier that doesn’t answer gives way to the sign-in screen and can’t cover it later', async ({
  page,
  desk,
  openApp,
}) => {
  // The page's clock has to be replaced before the app loads, or timers set at its start would run
  // on real time.
  await page.clock.install();
  await openApp();
  await desk.post('/phone', { carrier: { delayMs: 20000 } });
  await press(page, '立即登录');
  // The carrier would need 20 s. The app has to give up within 5.5 s and show its own screen.
  await page.clock.fastForward(5500);
  await expect(page.getByText('登录栎澄汽车APP')).toBeVisible();
  await page.getByPlaceholder('请输入手机号').fill(captain);
  // Goes far beyond the carrier's 20 s: a late answer may neither clear the typed number nor bring
  // the carrier's page back.
  await page.clock.fastForward(60000);
  await expect(page.getByPlaceholder('请输入手机号')).toHaveValue(captain);
  await expect(page.getByText('其他方式登录')).toBeHidden();

  // The way back to Home is open, and the next try works.
  await desk.post('/phone', { carrier: {} });
  await desk.post('/phone', { kind: 'back' });
  await press(page, '立即登录');
  await page.getByText('其他方式登录').click();
  await expect(page.getByText('登录栎澄汽车APP')).toBeVisible();
});

test('a text message’s code signs in, after a wrong one and over one that was begun', async ({
  page,
  desk,
  openApp,
}) => {
  await openApp();
  await openSignIn(page, desk, captain);
  await press(page, '获取验证码');
  await expect(page.getByText(`验证码已发送至手机号${captain}`)).toBeVisible();
  const code = await codeFor(desk, captain);
  const boxes = page.getByRole('textbox');

  await expect(boxes).toHaveCount(6);
  await expect(boxes.first()).toBeFocused();
  // Picks a code that is surely wrong, even if the real one happens to be 111111.
  await page.keyboard.type(code === '111111' ? '222222' : '111111');
  await toast(page, '验证码错误');
  await expect(boxes.last()).toBeFocused();
  // Four of six digits go: the second box keeps its digit and the third is empty. The full code is
  // then inserted over the two that are left.
  for (let digit = 0; digit < 4; digit++) await page.keyboard.press('Backspace');
  await expect(boxes.nth(1)).not.toHaveValue('');
  await expect(boxes.nth(2)).toHaveValue('');
  // As the phone’s own filling-in or a paste does it.
  await page.keyboard.insertText(code);

  await expectUser(page, captain);
  // This is the request with the wrong code, the first of two; hence smsCode is only checked to be
  // a string.
  const [first] = await requestsTo(desk, '/smslogin');
  expect(first.body).toEqual({
    mobile: captain,
    smsCode: expect.any(String),
    imei: expect.stringMatching(/^[0-9a-f]{6}[89ab][0-9a-f]{5}6[0-9a-f]{3}$/),
    isRecreatedImei: 1,
  });
});

test.describe('without a network', () => {
  // Cutting the network makes the browser itself report failed requests and a lost socket; these
  // messages are expected here.
  test.use({ expectedProblems: [/Failed to load resource|ERR_|WebSocket/] });
  test('what was typed stays, and each refusal has its own words', async ({ page, desk, openApp }) => {
    await openApp();
    await signInByPassword(page, desk, driver, 'wrong12');
    await toast(page, '手机号或密码错误');
    await desk.post('/phone', { network: false });
    // Stands before each repeated press of the same button in these tests.
    await betweenPresses(page);
    await press(page, '登录');
    await toast(page, '网络错误');
    await desk.post('/phone', { network: true });
    // Neither the refusal nor the lost network may empty the field.
    await expect(page.getByPlaceholder('请输入密码')).toHaveValue('wrong12');

    await page.getByPlaceholder('请输入密码').fill(samplePassword);
    await betweenPresses(page);
    await press(page, '登录');
    await expectUser(page, driver);
    const requests = await requestsTo(desk, '/login');
    // The last request counts, after the wrong password and the cut. Its isRecreatedImei is 0,
    // where the first sign-in request in the test above carries 1.
    expect(requests.at(-1)?.body).toEqual({
      mobile: driver,
      password: digest(samplePassword),
      imei: expect.any(String),
      isRecreatedImei: 0,
    });
  });

  test('a code that didn’t get through goes out again at one press', async ({ page, desk, openApp }) => {
    await openApp();
    await openSignIn(page, desk, driver);
    await press(page, '获取验证码');
    await expect(page.getByText('输入验证码')).toBeVisible();
    // Read while the network is still there; typing the sixth digit then sends the code without a
    // press.
    const code = await codeFor(desk, driver);
    await desk.post('/phone', { network: false });
    await page.keyboard.type(code);
    await toast(page, '网络错误');
    await desk.post('/phone', { network: true });
    // Nothing is typed again: the retry has to use the code that was kept.
    await press(page, '重试');
    await expectUser(page, driver);
  });
});

test.describe(() => {
  // A new password ends the session in the cloud, a moment before the app knows.
  test.use({ expectedProblems: [REFUSED_AFTER_SIGN_OUT] });

  test('a forgotten password is replaced, and a known one changed, each by a code', async ({
    page,
    desk,
    openApp,
  }) => {
    await openApp();
    await openSignIn(page, desk, driver);
    await press(page, '密码登录');
    await page.getByText('忘记密码？').click();
    // The sign-in screen below has a field with the same placeholder, so only the visible one may
    // be filled.
    await entry(page, '请输入手机号').fill(driver);
    await press(page, '获取验证码');
    await enterCode(page, desk, driver);
    // Two mistakes at once, each with its own message: 'Birch-1' isn't accepted as a password,
    // though 'Birch.1' is below, and the repetition differs.
    await entry(page, '请输入密码').fill('Birch-1');
    await entry(page, '请确认密码').fill('Birch');
    await press(page, '确认');
    await expect(page.getByText('请输入正确密码')).toBeVisible();
    await expect(page.getByText('两次输入密码不一致')).toBeVisible();
    await entry(page, '请输入密码').fill('Birch.1');
    await entry(page, '请确认密码').fill('Birch.1');
    await betweenPresses(page);
    await press(page, '确认');
    await toast(page, '设置成功');

    // The reset doesn't sign in by itself: the way leads through '立即登录' again.
    await signInByPassword(page, desk, driver, 'Birch.1');
    await expectUser(page, driver);
    await press(page, '修改登录密码');
    await confirm(page);
    await enterCode(page, desk, driver);
    await entry(page, '请输入新密码').fill('Linden2');
    await entry(page, '请再次输入新密码').fill('Linden2');
    await press(page, '确认');

    // Signed out here and everywhere: only the new password leads back.
    await signInByPassword(page, desk, driver, 'Birch.1');
    await toast(page, '手机号或密码错误');
    await entry(page, '请输入密码').fill('Linden2');
    await betweenPresses(page);
    await press(page, '登录');
    await expectUser(page, driver);
  });
});

test('the phone number moves to another one', async ({ page, desk, openApp }) => {
  const next = '13911112222';
  await openApp(driver);
  await expectUser(page, driver);
  await press(page, '绑定手机号 138****0003');
  // Typed with country code and space, as a paste from the contacts may bring it. The code is then
  // looked up under the bare number, so the app must have stripped the rest.
  await page.getByPlaceholder('请输入新手机号').fill(`+86 ${next}`);
  await press(page, '获取验证码');
  // The countdown shows that the code was sent; only then can the desk know it.
  await expect(page.getByText(/s后重新获取/)).toBeVisible();
  await page.getByPlaceholder('请输入验证码').fill(await codeFor(desk, next));
  await press(page, '下一步');
  await toast(page, '绑定成功！');
  await expect(page.getByText('139****2222')).toBeVisible();
});

test('a forgotten control code is replaced from where it was asked for', async ({ page, desk, openApp }) => {
  const { vin } = (await accountOf(desk, captain)).vehicles[0];
  await openApp(captain);
  // Only the beginning of the name is matched, as more text follows it.
  await page.getByRole('button', { name: /^门锁/ }).click();
  await page.getByText('忘记控车码').click();
  await page.getByPlaceholder('请输入控车密码').fill('246801');
  await page.getByPlaceholder('请确认控车密码').fill('246801');
  await press(page, '获取验证码');
  await toast(page, '发送成功');
  await page.getByPlaceholder('请输入验证码').fill(await codeFor(desk, captain));
  await press(page, '确认');
  await toast(page, '控车码重置成功');
  await expect(tab(page, '爱车')).toBeVisible();
  // The screen's message isn't enough: the truck in the cloud must hold the new code.
  expect(await desk.get(`/vehicles/${vin}`)).toMatchObject({ controlCode: '246801' });
});

test('an identity card makes the user verified, until he takes it back', async ({ page, desk, openApp }) => {
  await openApp(visitor);
  await tab(page, '我的').click();
  await press(page, '实名认证 未认证');
  const picture = {
    name: 'card.png',
    mimeType: 'image/png',
    buffer: Buffer.from(
      'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8BQDwAEhQGAhKmMIQAAAABJRU5ErkJggg==',
      'base64',
    ),
  };
  // Uploads one side of the card. The notice is closed only for '人像面', the side taken first;
  // waiting for it again at the second would hang.
  const take = async (side: string) => {
    await press(page, `拍摄/上传身份证${side}`);
    const notice = page.getByRole('button', { name: '好的' });
    if (side === '人像面') await notice.click();
    // The wait begins before the press, without await: the chooser opens during the press, and a
    // later listener would miss it.
    const chooser = page.waitForEvent('filechooser');
    await press(page, '从手机相册选择');
    await (await chooser).setFiles(picture);
  };
  await take('人像面');
  // The second side is begun only when the first picture has arrived and is shown.
  await expect(page.locator('img[src*="app-image/authentic/"]')).toHaveCount(1);
  await take('国徽面');
  await expect(page.getByLabel('身份证号')).toHaveValue('510104199203150017');
  await expect(page.getByLabel('有效结束日期')).toHaveValue('2040.06.18');
  // An end date that was filled in stays editable, and '长期' is accepted in place of a date.
  await page.getByLabel('有效结束日期').fill('长期');
  await press(page, '提交');
  await toast(page, '认证成功');
  await expect(page.getByText('已认证')).toBeVisible();

  await press(page, '设置');
  await press(page, '账号与安全');
  // Of the eighteen characters the first four and the last four stay, with ten stars between.
  await press(page, '取消实名 5101**********0017');
  await confirm(page);
  await toast(page, '取消实名认证成功');
  await press(page, '返回');
  await press(page, '返回');
  await expect(page.getByText('未认证')).toBeVisible();
});

test.describe('at the end of a session', () => {
  // What the app had asked for just before is refused.
  test.use({ expectedProblems: [REFUSED_AFTER_SIGN_OUT] });

  test('a cancelled account is gone, from the phone and from the cloud', async ({ page, desk, openApp }) => {
    await openApp(visitor);
    await expectUser(page, visitor);
    await press(page, '申请注销账号');
    await confirm(page);
    await expect(page.getByRole('button', { name: '立即登录' })).toBeVisible();
    // Asked of the desk, because a sign-out alone would leave the phone looking the same.
    const accounts = await desk.get<{ phone: string }[]>('/accounts');
    expect(accounts.map(({ phone }) => phone)).not.toContain(visitor);
  });

  test('the second user on a phone sees nothing of the first', async ({ page, desk, openApp }) => {
    const [first, second] = [captain, visitor];
    const { name, vehicles } = await accountOf(desk, first);
    // Everything that could give the first user away: phone, name, and the number and plate of
    // each truck.
    const traces = [first, name, ...vehicles.flatMap(({ vin, plate }) => [vin, plate])];
    const stored = () => page.evaluate(() => JSON.stringify({ ...localStorage }));
    // Returns the traces themselves rather than a yes or no, so that a failure names what was left
    // behind.
    const found = (text: string) => traces.filter((trace) => text.includes(trace));

    await openApp();
    await signInByPassword(page, desk, first, samplePassword);
    await expect(tab(page, '爱车')).toHaveAttribute('aria-selected', 'true');
    // More than two traces means that at least one comes from a truck, beyond phone and name.
    // Without this the empty list after signing out would prove nothing.
    await expect.poll(async () => found(await stored()).length).toBeGreaterThan(2);
    const firstToken = await page.evaluate(() => localStorage.getItem('AuthorizationToken'));

    await signOut(page);
    expect(found(await stored())).toEqual([]);
    // The token isn't among the traces, so it is looked for separately.
    expect(await stored()).not.toContain(firstToken);

    await signInByPassword(page, desk, second, samplePassword);
    // Opens each tab, since a screen may show kept data only once it is visited; innerText covers
    // what is rendered, the storage check below the rest.
    for (const title of ['发现', '服务', '爱车', '商城', '我的']) {
      await tab(page, title).click();
      expect(found(await page.locator('body').innerText())).toEqual([]);
    }
    await expectUser(page, second);
    expect(found(await stored())).toEqual([]);
  });
});
