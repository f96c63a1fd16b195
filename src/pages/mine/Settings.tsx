/*
 * Gathers the ways to the other settings screens and does three things itself: looks for an
 * update, clears the cache and signs out. The last two are asked about first, through one dialog
 * whose text and action follow the current question. Each of the three runs in its own action, so
 * one being busy does not mark the others.
 */
import { useEffect, useState } from 'react';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { signOut } from '@/account/signOut';
import { ClearModal } from '@/components/dialogs/ClearModal';
import { useAppUpdate } from '@/components/dialogs/useAppUpdate';
import { LinkRow } from '@/components/forms/LinkRow';
import { RowCard } from '@/components/forms/RowCard';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { logError } from '@/core/log';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { useOnFocus } from '@/core/useOnFocus';
import { connectsByItself } from '@/digitalKey';
import { device } from '@/platform/device';
import { cacheSizeText, clearCache } from './settings/clearCache';

/**
 * The keys are the questions that can be asked; the Question type is taken from them, and each
 * entry is spread into the dialog as its title and content.
 */
const questions = {
  cache: { title: '确定清除缓存', content: '清除缓存后，您的缓存内容将无法恢复' },
  signOut: { title: '确定退出登录', content: '退出登录后，您将无法及时收到消息' },
};
type Question = keyof typeof questions;

/** The size of the app's cache: missing until it is known. */
function useCacheSize() {
  const [size, setSize] = useState<string>();
  // The outer function is the initializer, which React calls once; what it returns is kept as
  // measure. It thus stays the same function, and the effect below runs on mount without running
  // again at each render.
  const [measure] = useState(() => async () => {
    try {
      setSize(await cacheSizeText());
    } catch (error) {
      // A failed measurement leaves the last known size in place, and the caller does not see the
      // error.
      logError('[缓存大小]', error);
    }
  });
  useEffect(() => void measure(), [measure]);
  return { size, measure };
}

export default function Settings({ navigation }: ScreenProps<'Settings'>) {
  // Kept apart from isAsking so that the text stays while the dialog closes. The first value is
  // never seen, because the dialog is opened only after a question has been set.
  const [question, setQuestion] = useState<Question>('cache');
  const [isAsking, setIsAsking] = useState(false);
  const [autoConnect, setAutoConnect] = useState(false);
  const { size, measure } = useCacheSize();
  const [checking, clearing, leaving] = [useAction(), useAction(), useAction()];
  const update = useAppUpdate();
  const { bottom } = useSafeAreaInsets();

  // Read on focus and not just on mount, because the user may come back from AutoBleConnect with
  // another choice. Until the answer arrives the row reads 关闭.
  useOnFocus(() => void connectsByItself().then(setAutoConnect));

  const checkVersion = () =>
    checking.run(
      async (isHere) => {
        const found = await update.check();
        // The check can outlast the screen; its toasts are dropped once the user has gone.
        if (!isHere()) return;
        if (found === 'newest') showToast('当前版本是最新版本');
        // Any other result gives no toast here; what useAppUpdate has to show is drawn as
        // update.dialog at the end of the page.
        if (found === 'unanswered') showToast('检查更新失败，请稍后重试');
      },
      { asks: true },
    );
  const clear = () => {
    // The cache row shows no busy sign, so a second confirmation during the work is answered with
    // a toast instead of starting another run.
    if (clearing.busy) return showToast('清除中');
    void clearing.run(
      async (isHere) => {
        await clearCache();
        // Measured before the toast, so the row has its new size when success is reported. As
        // measure catches its own errors, a failed measurement does not turn a finished clearing
        // into 清除失败.
        await measure();
        if (isHere()) showToast('清除成功');
      },
      { change: '清除缓存', failed: '清除失败，请重试' },
    );
  };
  // While this runs, leaving.busy disables the sign-out button and puts a spinner in it.
  const leave = () => void leaving.run(() => signOut(navigation), { change: '退出登录' });
  // Gives back a press handler for one question. Both states are set in the same press, so the
  // dialog opens with the matching text.
  const ask = (about: Question) => () => {
    setQuestion(about);
    setIsAsking(true);
  };

  return (
    <Page>
      <TopBar navigation={navigation} text="设置" />
      <ScrollView contentContainerStyle={{ paddingBottom: bottom + getScaleWidth(24) }}>
        <RowCard>
          <LinkRow text="个人信息" onPress={() => navigation.navigate('PersonMaterial')} />
          <LinkRow text="账号与安全" divided onPress={() => navigation.navigate('AccountSecurity')} />
          <LinkRow text="权限管理" divided onPress={() => navigation.navigate('PrivacySetting')} />
          <LinkRow text="消息通知" divided onPress={() => navigation.navigate('NotifySettings')} />
          <LinkRow
            text="蓝牙钥匙自动连接"
            value={autoConnect ? '已开启' : '关闭'}
            divided
            onPress={() => navigation.navigate('AutoBleConnect')}
          />
          <LinkRow text="用户协议" divided onPress={() => navigation.navigate('UserServiceAgreement')} />
          <LinkRow text="隐私政策" divided onPress={() => navigation.navigate('PrivacyPolicyAgreement')} />
          <LinkRow text="关于我们" divided onPress={() => navigation.navigate('VersionInfo')} />
          <LinkRow
            text="第三方SDK列表"
            divided
            onPress={() => navigation.navigate('ThirdPartyAgreement', { type: 'sdk' })}
          />
          <LinkRow
            text="个人信息收集清单"
            divided
            onPress={() => navigation.navigate('ThirdPartyAgreement', { type: 'personal' })}
          />
          <LinkRow
            text="第三方共享信息清单"
            divided
            onPress={() => navigation.navigate('ThirdPartyAgreement', { type: 'information' })}
          />
          <LinkRow
            text="版本更新"
            value={`V${device.version}`}
            divided
            busy={checking.busy}
            onPress={checkVersion}
          />
          <LinkRow text="清除缓存" value={size} divided onPress={ask('cache')} />
        </RowCard>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="退出登录"
          aria-busy={leaving.busy}
          disabled={leaving.busy}
          onPress={ask('signOut')}
          style={({ pressed }) => [styles.signOut, pressed && styles.pressed]}
        >
          {leaving.busy && <ActivityIndicator color={colors.blue} />}
          <Text style={styles.signOutText}>退出登录</Text>
        </Pressable>
      </ScrollView>
      <ClearModal
        visible={isAsking}
        {...questions[question]}
        onClose={() => setIsAsking(false)}
        onConfirm={question === 'cache' ? clear : leave}
      />
      {update.dialog}
    </Page>
  );
}

/**
 * The radius of 25 is half the height of 50, which makes the button's ends round.
 */
const styles = StyleSheet.create({
  signOut: {
    alignSelf: 'center',
    width: '70%',
    height: getScaleWidth(50),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(8),
    marginTop: getScaleWidth(24),
    borderRadius: getScaleWidth(25),
    backgroundColor: colors.white,
  },
  pressed: { backgroundColor: colors.panel },
  signOutText: { fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.blue },
});
