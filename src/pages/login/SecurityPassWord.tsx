/*
 * Starts the reset of the control code. Pressing the row has sendCode handle the phone number from
 * the user model, then opens CodeInput with that number and the type "Security".
 */
import { StyleSheet, View } from 'react-native';
import { LinkRow } from '@/components/forms/LinkRow';
import { sendCode } from '@/components/forms/sendCode';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { useAction } from '@/core/useAction';
import { useModel } from '@/store/createModel';
import { mineModel } from '@/store/models/mineModel';

export default function SecurityPassWord({ navigation }: ScreenProps<'SecurityPassWord'>) {
  // Without a phone number in the user info, an empty text goes to sendCode.
  const phone = useModel(mineModel, (state) => state.userInfo.phone) ?? '';
  const { busy, run } = useAction();

  // A rejected sendCode skips the navigation, and a user who left the page while it ran is not
  // pulled on to CodeInput.
  const requestCode = () =>
    run(
      async () => {
        await sendCode(phone);
        if (navigation.isFocused()) navigation.navigate('CodeInput', { phone, type: 'Security' });
      },
      { asks: true },
    );

  return (
    <Page>
      <TopBar navigation={navigation} text="账号与安全" />
      <View style={styles.panel}>
        <LinkRow text="安防密码" value="重置" busy={busy} onPress={requestCode} />
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({ panel: { marginTop: getScaleWidth(15) } });
