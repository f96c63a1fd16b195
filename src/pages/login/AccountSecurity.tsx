/*
 * Shows the account's phone, password, real-name and closing entries and runs the change behind
 * each. Except for the phone, a press only sets `question`; the dialog with that key then opens,
 * and confirming it runs the entry of the same name in `actions`. All changes share one `run` and
 * are told apart by `order`, so each entry shows its own progress.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { toLoginPage } from '@/account/signOut';
import { cancelAccount, cancelRealName } from '@/api/user';
import { ClearModal } from '@/components/dialogs/ClearModal';
import { LinkRow } from '@/components/forms/LinkRow';
import { RowCard } from '@/components/forms/RowCard';
import { sendCode } from '@/components/forms/sendCode';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { Refusal } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { useModel } from '@/store/createModel';
import { changeUserInfo, getUserInfo, knownUser, mineModel } from '@/store/models/mineModel';

/**
 * These keys tie the screen together: Question is derived from them, `actions` must have an entry
 * for each, and a dialog is drawn for each.
 */
const questions = {
  password: { title: '确定修改登录密码', content: '修改登录密码后，您需要重新登录' },
  realName: {
    title: '提醒',
    content: '取消实名认证后，当前账号获得的远控权限、部分功能将无法正常使用，请确认是否取消实名认证?',
  },
  account: {
    title: '提醒',
    content: '注销后您的身份信息、账号信息、车辆相关信息等将被清空且无法找回，请确认是否注销账号',
  },
};
type Question = keyof typeof questions;

/**
 * 13800000003 becomes 138****0003; a missing or empty phone becomes two dashes.
 */
const masked = (phone?: string) => (phone ? `${phone.slice(0, 3)}****${phone.slice(-4)}` : '--');

/** Everything about the account that its user can change, up to its end. */
export default function AccountSecurity({ navigation }: ScreenProps<'AccountSecurity'>) {
  const { phone, authStatus, idCardNumber } = useModel(mineModel, (state) => state.userInfo);
  // Undefined while no dialog is open. Being a single value, it can't open two dialogs at once.
  const [question, setQuestion] = useState<Question>();
  const { isRunning, run } = useAction();
  const { bottom } = useSafeAreaInsets();

  // The user is fetched again at each focus, so the rows are renewed on the way back from another
  // screen. `void` drops the promise, since an effect may return only a cleanup function, and
  // useCallback keeps the effect from running again at each render.
  useFocusEffect(useCallback(() => void getUserInfo(), []));

  const actions: Record<Question, () => Promise<void>> = {
    password: () =>
      run(
        async () => {
          // The number comes from the awaited user, not from the rendered state, so the code and
          // the next screen get the same one.
          const { phone: own = '' } = await knownUser();
          await sendCode(own);
          // Sending takes time and the user may have moved on; navigating then would pull him out
          // of another screen.
          if (navigation.isFocused()) {
            navigation.navigate('CodeInput', { phone: own, type: 'ModifyPassword' });
          }
        },
        { order: 'password', asks: true },
      ),
    realName: () =>
      run(
        async (isHere) => {
          const { code, msg } = await cancelRealName();
          // The throw skips the lines below, so after a refusal the stored status stays as it was
          // and no success is shown.
          if (code !== 200) throw new Refusal(`取消实名认证失败:${msg}`, msg);
          // Removes the real-name row, which is drawn only for status 1. It runs even when the
          // user has left the screen; only the toast depends on that.
          await changeUserInfo({ authStatus: 0 });
          if (isHere()) showToast('取消实名认证成功');
        },
        { order: 'realName', change: '取消实名认证' },
      ),
    account: () =>
      run(
        async () => {
          const { code, msg } = await cancelAccount();
          if (code !== 200) throw new Refusal(`注销失败，${msg}`, msg);
          // Awaited before the toast, so success is announced only once the move to the login page
          // is done.
          await toLoginPage(navigation);
          showToast('账号已注销');
        },
        { order: 'account', change: '注销账号' },
      ),
  };

  const changePhone = () =>
    run(
      async () => {
        // The result isn't used, but a rejection here skips the navigation.
        await knownUser();
        if (navigation.isFocused()) navigation.navigate('BindNewPhone');
      },
      { order: 'phone', asks: true },
    );

  // Serves as both the visible text and the accessibility label, so a screen reader hears the
  // progress too.
  const endText = isRunning('account') ? '正在注销账号…' : '申请注销账号';
  return (
    <Page>
      <TopBar navigation={navigation} text="账号与安全" />
      <RowCard>
        <LinkRow text="绑定手机号" value={masked(phone)} busy={isRunning('phone')} onPress={changePhone} />
        <LinkRow
          text="修改登录密码"
          divided
          busy={isRunning('password')}
          onPress={() => setQuestion('password')}
        />
        {authStatus === 1 && (
          <LinkRow
            text="取消实名"
            value={idCardNumber}
            divided
            busy={isRunning('realName')}
            onPress={() => setQuestion('realName')}
          />
        )}
      </RowCard>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={endText}
        aria-busy={isRunning('account')}
        disabled={isRunning('account')}
        onPress={() => setQuestion('account')}
        style={({ pressed }) => [
          styles.end,
          { marginBottom: bottom + getScaleWidth(16) },
          pressed && styles.pressed,
        ]}
      >
        {isRunning('account') && <ActivityIndicator color={colors.blue} />}
        <Text style={styles.endText}>{endText}</Text>
      </Pressable>
      {(Object.keys(questions) as Question[]).map((name) => (
        <ClearModal
          key={name}
          visible={question === name}
          {...questions[name]}
          onClose={() => setQuestion(undefined)}
          onConfirm={() => void actions[name]()}
        />
      ))}
    </Page>
  );
}

/**
 * The automatic top margin takes up the free space and pushes the closing entry to the bottom of
 * the page.
 */
const styles = StyleSheet.create({
  end: {
    flexDirection: 'row',
    gap: getScaleWidth(8),
    marginTop: 'auto',
    alignSelf: 'center',
    paddingVertical: getScaleWidth(14),
    paddingHorizontal: getScaleWidth(24),
  },
  pressed: { opacity: 0.6 },
  endText: { fontSize: getScaleWidth(14), color: colors.textLabel },
});
