/*
 * Edits the user's record as a set of changes laid over what the store holds. Each row, sheet and
 * the avatar upload writes its part into those changes, and the form shown is rebuilt from record
 * and changes at each render. Saving checks the form, sends it, then updates the store, and
 * finally leaves the screen. The order matters: the store must not show a change that the cloud
 * has refused.
 */
import { useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { reqUserUpdate } from '@/api/user';
import { Button } from '@/components/forms/Button';
import { FormRow } from '@/components/forms/FormRow';
import { FormScroll } from '@/components/forms/FormScroll';
import { LinkRow } from '@/components/forms/LinkRow';
import { RowCard } from '@/components/forms/RowCard';
import { BusyLayer } from '@/components/page/BusyLayer';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Avatar } from '@/components/people/Avatar';
import { CityModal } from '@/components/pickers/CityModal';
import { useCities } from '@/components/pickers/useCities';
import { CameraModal, type CameraModalHandle } from '@/components/pictures/CameraModal';
import { Text } from '@/components/Text';
import { Image } from '@/components/pictures/Image';
import { colors } from '@/core/colors';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { useAnswer } from '@/core/useAnswer';
import { useModel } from '@/store/createModel';
import { changeUserInfo, getUserInfo, mineModel } from '@/store/models/mineModel';
import { GenderModal } from './person/GenderModal';
import { formOf, isWholeCity, missingIn, updateOf, type PersonForm } from './person/personForm';
import { useAvatarUpload } from './person/useAvatarUpload';

/**
 * The longest side is rounded to whole pixels, since scaling 330 can give a fraction.
 */
const PICTURE = { cropping: 'square', quality: 0.8, maxSide: Math.round(getScaleWidth(330)) } as const;

/** Name, picture, sex and home town of the user, as he changes them. */
export default function PersonMaterial({ navigation }: ScreenProps<'PersonMaterial'>) {
  const user = useModel(mineModel, (state) => state.userInfo);
  /** Only what he has touched: everything else follows the record, however late it comes. */
  const [changes, setChanges] = useState<Partial<PersonForm>>({});
  // The later spread wins. With the record { username: 'A', sex: 0 } and the changes { sex: 1 },
  // the form has 'A' and 1; if the record then arrives with 'B', the name follows and the sex
  // stays 1.
  const form: PersonForm = { ...formOf(user), ...changes };
  // Merges into the latest changes rather than those of the render that made the callback. An
  // upload may end long after it began, and what was typed meanwhile must survive.
  const change = (part: Partial<PersonForm>) => setChanges((before) => ({ ...before, ...part }));

  // One value for both sheets, so they cannot be open together; undefined means neither.
  const [open, setOpen] = useState<'sex' | 'city'>();
  const close = () => setOpen(undefined);
  const { data: cities = [] } = useCities();
  const camera = useRef<CameraModalHandle>(null);
  // A finished upload only puts its headImage into the changes. The user's record gets it when he
  // saves.
  const { preview, uploading, upload } = useAvatarUpload((headImage) => change({ headImage }));
  const { busy, run } = useAction();
  const { bottom } = useSafeAreaInsets();

  // The answer is not read here: the form takes the user from mineModel, and this call asks for a
  // fresh record when the screen opens.
  useAnswer(async () => accepted(await getUserInfo(), '获取用户信息失败！'), '');

  // The check runs on the whole form, the old picture included, so a user who keeps his picture is
  // not told that it is missing. Its result is the text to show; if there is one, nothing is sent.
  const save = () => {
    const missing = missingIn(form);
    if (missing) return showToast(missing);
    void run(
      async (isHere) => {
        // Only a new picture is sent: the old one may be gone by now.
        const update = updateOf({ ...form, headImage: changes.headImage ?? '' });
        // A refusal ends the work here, before the store is touched.
        accepted(await reqUserUpdate(update), '修改失败');
        // The request and the store use different names: headImages becomes headImage, and
        // username is also stored as nickName.
        const { headImages: headImage, ...rest } = update;
        // Without a new picture headImage is an empty string, and spreading that adds no key, so
        // the store keeps the picture it has. Writing the empty string would wipe it.
        await changeUserInfo({ ...rest, nickName: rest.username, ...(headImage && { headImage }) });
        // The store is updated even if the user has left meanwhile; only the toast and the leaving
        // are dropped, as they would disturb the screen he is on now.
        if (!isHere()) return;
        showToast('修改成功');
        leaveScreen(navigation);
      },
      { change: '修改个人信息' },
    );
  };

  // Sex 0 reads 女 and 1 reads 男; a missing one becomes -1, which finds no label and gives 请选择. The
  // local preview shows during the upload and afterwards only if the form has a picture; otherwise
  // Avatar draws what the form holds. Both buttons are disabled while uploading, so a save cannot
  // go out without the picture just chosen.
  return (
    <Page>
      <TopBar navigation={navigation} text="个人中心" />
      <FormScroll contentContainerStyle={{ paddingBottom: bottom + getScaleWidth(24) }}>
        <RowCard>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="头像"
            aria-busy={uploading}
            onPress={() => void camera.current?.show()}
            style={({ pressed }) => [styles.picture, pressed && styles.pressed]}
          >
            <Text style={styles.label}>头像</Text>
            <View style={styles.avatar}>
              {preview && (uploading || form.headImage) ? (
                <Image source={{ uri: preview }} style={styles.preview} />
              ) : (
                <Avatar headImage={form.headImage} size={AVATAR} />
              )}
              {uploading && <BusyLayer />}
            </View>
          </Pressable>
          <FormRow
            label="昵称"
            divided
            value={form.username}
            onChangeText={(username) => change({ username })}
            placeholder="请输入昵称"
            maxLength={12}
            tooLong="昵称最多输入12个字符"
            style={styles.name}
          />
          <LinkRow
            text="性别"
            value={{ 0: '女', 1: '男' }[form.sex ?? -1] ?? '请选择'}
            divided
            onPress={() => setOpen('sex')}
            style={styles.link}
          />
          <LinkRow
            text="城市"
            value={form.city?.label.join('') || '请选择城市'}
            divided
            onPress={() => setOpen('city')}
            style={styles.link}
          />
          <LinkRow
            text="我的地址"
            divided
            onPress={() => navigation.navigate('AddressList')}
            style={styles.link}
          />
        </RowCard>
        <View style={styles.buttons}>
          <Button
            text="返回"
            light
            disabled={uploading}
            onPress={() => leaveScreen(navigation)}
            style={styles.button}
          />
          <Button text="保存" loading={busy} disabled={uploading} onPress={save} style={styles.button} />
        </View>
      </FormScroll>
      <GenderModal visible={open === 'sex'} onModalClose={close} onChange={(sex) => change({ sex })} />
      <CityModal
        open={open === 'city'}
        cityList={cities}
        defaultValue={form.city?.value}
        onClose={close}
        onSubmit={(city) => {
          // Closed first, so the sheet goes away even when the choice is not taken over.
          close();
          // Without the cloud's cities the sheet has nothing to give.
          if (isWholeCity(city)) change({ city });
        }}
      />
      <CameraModal
        sharedRef={camera}
        tipModelKey="avatarPModalType"
        cameraText="相机拍摄"
        albumText="从手机相册选择"
        selectConfig={PICTURE}
        onUploadSuccess={({ file }, { path }) => void upload(file, path)}
        onUploadError={(error) => showToast(error.message)}
      />
    </Page>
  );
}

/**
 * The component above reads this only when it renders, after the module has loaded. The styles
 * below read it at once, so it has to stand before them.
 */
const AVATAR = getScaleWidth(48);

/**
 * The avatar's radius is half its side, and the hidden overflow cuts the preview and the busy
 * layer to the same circle. The buttons share their row equally through flex, which is why the
 * width is set to auto.
 */
const styles = StyleSheet.create({
  picture: {
    height: getScaleWidth(72),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: getScaleWidth(14),
  },
  pressed: { backgroundColor: colors.panel },
  label: { fontSize: getScaleWidth(15), color: colors.text },
  name: { textAlign: 'right' },
  link: { paddingLeft: getScaleWidth(14) },
  avatar: { width: AVATAR, height: AVATAR, borderRadius: AVATAR / 2, overflow: 'hidden' },
  preview: { width: AVATAR, height: AVATAR },
  buttons: {
    flexDirection: 'row',
    gap: getScaleWidth(12),
    marginTop: getScaleWidth(32),
    marginHorizontal: getScaleWidth(14),
  },
  button: { flex: 1, width: 'auto', height: getScaleWidth(48), marginLeft: 0 },
});
