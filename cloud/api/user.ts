/*
 * Shows and changes the signed-in user's own account, from the profile to the phone number and the
 * deletion. Handlers write straight into the object that cloud.requireAccount returns, so the next
 * read shows the change. Refusals come before the first write to the account. A new number and a
 * deletion also reach the keys, and a deletion closes the sessions.
 */
import type { UserInfo, UserUpdate, UserVersion } from '@/api/user';
import type { Account, CloudPart } from '../context';
import { fail, ok } from '../reply';

/** The first and the last digits are enough to recognise one's own card. */
const masked = (idCard?: string) => idCard?.replace(/^(\d{4}).*(.{4})$/, '$1**********$2') ?? '';

const user: CloudPart = (app, cloud) => {
  const { company, sessions, texts, keys } = cloud;
  const family = '/app/app-foundation/v1.0/user';

  const recordOf = (account: Account): Omit<UserInfo, 'isShowId'> => {
    // A user without a department, or with one that the company no longer lists, gets empty
    // strings for all three department fields.
    const department = company.departments.find(({ id }) => id === account.deptId);
    return {
      id: account.id,
      username: account.nickName,
      nickName: account.nickName,
      name: account.name,
      phone: account.phone,
      sex: account.sex,
      description: account.description,
      headImage: account.headImage,
      settingsArea: account.settingsArea,
      appIdentity: account.appIdentity,
      authStatus: account.authStatus,
      idCardNumber: masked(account.idCardNumber),
      deptId: department?.id ?? '',
      deptName: department?.name ?? '',
      deptType: department ? 'team' : '',
    };
  };

  app.get(`${family}/info`, async (request) => ok(recordOf(cloud.requireAccount(request))));

  app.post<{ Body: UserUpdate }>(`${family}/info/update`, async (request) => {
    const account = cloud.requireAccount(request);
    const { username, sex, description, headImages, settingsArea } = request.body ?? {};
    // Blanks alone are refused, but an accepted name is stored as it was sent, outer spaces
    // included.
    if (!username?.trim()) return fail('请输入昵称');
    account.nickName = username;
    if (sex === 0 || sex === 1) account.sex = sex;
    // With ?? an empty description replaces the old one; the picture below uses ||, so an empty
    // address leaves it as it is.
    account.description = description ?? account.description;
    account.headImage = headImages || account.headImage;
    account.settingsArea = settingsArea ?? account.settingsArea;
    return ok(null);
  });

  app.post<{ Body: UserVersion }>(`${family}/version`, async (request) => {
    cloud.requireAccount(request).installation = request.body;
    return ok(null);
  });

  app.post<{ Body: { newPhone?: string; code?: string } }>(`${family}/update-phone`, async (request) => {
    const account = cloud.requireAccount(request);
    const { newPhone = '', code = '' } = request.body ?? {};
    if (company.byPhone(newPhone)) return fail('该手机号已绑定其他账号');
    const outcome = texts.use(newPhone, code);
    if (!outcome.right) return fail(outcome.reason);
    // Needs the old number, so it has to run before account.phone is overwritten.
    keys.renumber(account.phone, newPhone);
    account.phone = newPhone;
    return ok(null);
  });

  app.delete(family, async (request) => {
    const account = cloud.requireAccount(request);
    keys.release(account, [...account.vehicles.keys()]);
    // The list is replaced, not changed in place: code that kept the former array would still see
    // the deleted account.
    company.accounts = company.accounts.filter((other) => other !== account);
    sessions.closeAll(account.id);
    return ok(null);
  });
};
export default user;
