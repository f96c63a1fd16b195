/*
 * Collects pictures of both sides of an identity card and the fields printed on it, then submits
 * them for real-name approval. useIdentityCard holds the form, the pictures and the side being
 * uploaded; the screen itself remembers for which side the picture sheet was opened. A picked
 * picture passes from the sheet's upload callback to `card.add`. Submitting checks the input,
 * sends the request, renews the stored user and leaves the screen if it is still open.
 */
import { useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { approveIdentity } from '@/api/realName';
import { Button } from '@/components/forms/Button';
import { FormRow } from '@/components/forms/FormRow';
import { FormScroll } from '@/components/forms/FormScroll';
import { BusyLayer } from '@/components/page/BusyLayer';
import { Page } from '@/components/page/Page';
import { SectionHeading } from '@/components/page/SectionHeading';
import { TopBar } from '@/components/page/TopBar';
import { CameraModal, type CameraModalHandle } from '@/components/pictures/CameraModal';
import { PhotoTile } from '@/components/pictures/PhotoTile';
import { colors } from '@/core/colors';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { changeUserInfo, getUserInfo } from '@/store/models/mineModel';
import { identityFault } from './identityRules';
import { useIdentityCard, type Side } from './useIdentityCard';

/**
 * AUTHENTICATION keeps the typed name as JSON; TYPE is written once the approval has succeeded.
 */
const { AUTHENTICATION, TYPE } = DataStorageKeys.APP;
const PICTURE = { quality: 1, maxSide: getScaleWidth(700) };

/**
 * `as const` keeps each `side` a literal, so that it can index `pictures` and be passed to `take`.
 */
const sides = [
  {
    side: 'portrait',
    text: '拍摄/上传身份证人像面',
    sample: require('@/assets/images/login/idcard_portrait.png'),
  },
  {
    side: 'emblem',
    text: '拍摄/上传身份证国徽面',
    sample: require('@/assets/images/login/idcard_emblem.png'),
  },
] as const;

/**
 * Each key is a field of the form: the row reads `form[key]` and writes back under the same key.
 * The name has a row of its own because its edits are stored as well.
 */
const rows = [
  { key: 'idCard', label: '身份证号', placeholder: '请输入您的身份证号', maxLength: 18 },
  { key: 'start', label: '有效起始日期', placeholder: '请输入身份证的有效起始日期', maxLength: 15 },
  { key: 'end', label: '有效结束日期', placeholder: '请输入身份证的有效结束日期', maxLength: 15 },
] as const;

/** Makes the user real-name verified, which remote control asks for. */
export default function Authentication({ navigation }: ScreenProps<'Authentication'>) {
  const card = useIdentityCard();
  const { form, change, pictures, uploading } = card;
  // One sheet serves both tiles, and its callbacks read the side from here. The starting value has
  // no effect until a tile is pressed, as `take` sets the side first.
  const [side, setSide] = useState<Side>('portrait');
  const sheet = useRef<CameraModalHandle>(null);
  const { busy, run } = useAction();
  const { bottom } = useSafeAreaInsets();

  const take = (chosen: Side) => {
    setSide(chosen);
    void sheet.current?.show();
  };

  const changeName = (name: string) => {
    change({ name });
    // Runs at each edit and isn't awaited, so typing doesn't wait for the storage.
    void DataStorage.save(AUTHENTICATION, JSON.stringify({ name }));
  };

  const submit = () => {
    Keyboard.dismiss();
    return run(
      async (isHere) => {
        // On a fault the toast is all that happens: nothing is sent and the form stays as it is.
        const fault = identityFault(form, pictures);
        if (fault) return showToast(fault);
        const { emblem, portrait } = pictures;
        // The emblem picture goes out as the front and the portrait as the reverse, although the
        // tiles show the portrait first. Of the typed fields only the name is sent.
        const request = approveIdentity({ name: form.name, idCardFront: emblem, idCardReverse: portrait });
        accepted(await request, '认证失败！');
        // Comes after the reply has been checked, so a refused request can't mark the user as
        // verified. The status is set at once, and then the whole user is fetched again.
        await changeUserInfo({ authStatus: 1 });
        await getUserInfo();
        await DataStorage.save(TYPE, 'Authentication');
        // The steps above record an approval that has already happened, so they run even if the
        // user has gone. The toast and the leaving are for this screen only; leaving later could
        // close a different one.
        if (!isHere()) return;
        showToast('认证成功');
        leaveScreen(navigation);
      },
      { change: '实名认证' },
    );
  };

  return (
    <Page>
      <TopBar navigation={navigation} text="实名认证" />
      <FormScroll contentContainerStyle={[styles.content, { paddingBottom: bottom + getScaleWidth(24) }]}>
        <SectionHeading text="上传身份证" />
        {sides.map(({ side: own, text, sample }) => (
          <PhotoTile
            key={own}
            text={text}
            sample={sample}
            picture={pictures[own]}
            busy={uploading === own}
            disabled={!!uploading}
            onPress={() => take(own)}
            pictureStyle={styles.picture}
          />
        ))}
        <View style={styles.panel}>
          <FormRow
            label="姓名"
            required
            placeholder="请输入您的姓名"
            maxLength={15}
            value={form.name}
            onChangeText={changeName}
          />
          {rows.map(({ key, label, placeholder, maxLength }) => (
            <FormRow
              key={key}
              label={label}
              required
              divided
              placeholder={placeholder}
              maxLength={maxLength}
              value={form[key]}
              onChangeText={(text) => change({ [key]: text })}
            />
          ))}
        </View>
        <Button text="提交" onPress={submit} style={styles.submit} />
      </FormScroll>
      {busy && <BusyLayer />}
      <CameraModal
        sharedRef={sheet}
        tipModelKey="authPModalType"
        tipContent="开启后，可拍照或选择相册身份证图片完成身份认证"
        cameraText="拍摄身份证"
        albumText="从手机相册选择"
        selectConfig={PICTURE}
        onBeforeUpload={() => card.setUploading(side)}
        onUploadSuccess={(_, image) => void card.add(side, image.path)}
        onUploadError={(error) => {
          showToast(error.message);
          // While a side is set here both tiles are disabled, so a failed upload must clear it to
          // allow another try.
          card.setUploading(undefined);
        }}
      />
    </Page>
  );
}

/**
 * The hidden overflow clips the rows to the rounded corners of the panel.
 */
const styles = StyleSheet.create({
  content: { alignItems: 'center' },
  picture: { width: '95%' },
  panel: {
    width: getScaleWidth(347),
    marginTop: getScaleWidth(4),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  submit: { marginTop: getScaleWidth(24), marginLeft: 0 },
});
