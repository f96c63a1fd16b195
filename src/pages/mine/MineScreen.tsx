import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Global } from '@/account/gate';
import { signOut } from '@/account/signOut';
import { ClearModal } from '@/components/dialogs/ClearModal';
import { LinkRow } from '@/components/forms/LinkRow';
import { openFleet } from '@/components/people/openFleet';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { connectsByItself } from '@/digitalKey';
import { NotBuiltNotice } from '@/pages/NotBuilt';
import { useModel } from '@/store/createModel';
import { loginTipModel } from '@/store/models/loginTipModel';
import { leadsOthers, mineModel } from '@/store/models/mineModel';

/** What the tab offers until its own screen is built. */
export default function MineScreen() {
  const navigation = useNavigation<AppNavigation>();
  const isVerified = useModel(mineModel, (state) => state.userInfo.authStatus === 1);
  const leadsFleet = useModel(mineModel, leadsOthers);
  const fleet = useAction();
  const isSignedIn = useModel(loginTipModel, (state) => state.isLogin === 2);
  const [asking, setAsking] = useState(false);
  const [leaving, setLeaving] = useState(false);
  const { top } = useSafeAreaInsets();
  const [autoConnect, setAutoConnect] = useState<string>();
  useFocusEffect(
    useCallback(() => void connectsByItself().then((isOn) => setAutoConnect(isOn ? '已开启' : '关闭')), []),
  );

  /** The session may have ended while the tab was open. */
  const signedIn = (open: () => void) => async () => {
    if (await Global.loadLogin()) open();
  };
  const verify = () => (isVerified ? showToast('您已完成实名认证！') : navigation.navigate('Authentication'));
  const leave = async () => {
    setLeaving(true);
    await signOut(navigation);
    setLeaving(false);
  };

  return (
    <View style={styles.page}>
      <View style={[styles.rows, { marginTop: top + getScaleWidth(16) }]}>
        <LinkRow
          text="我的车辆"
          onPress={signedIn(() => navigation.navigate('VehicleList', { carType: 'mine' }))}
        />
        <LinkRow
          text="车队管理"
          divided
          busy={fleet.busy}
          onPress={signedIn(() => fleet.run((isHere) => openFleet(navigation, isHere), '请求出错！'))}
        />
        <LinkRow text="加入企业" divided onPress={() => navigation.navigate('BusinessJoin')} />
        {leadsFleet && (
          <LinkRow
            text="邀请二维码"
            divided
            onPress={signedIn(() => navigation.navigate('BusinessJoinInvite'))}
          />
        )}
        <LinkRow text="账号与安全" divided onPress={signedIn(() => navigation.navigate('AccountSecurity'))} />
        <LinkRow
          text="实名认证"
          value={isVerified ? '已认证' : '未认证'}
          divided
          onPress={signedIn(verify)}
        />
        <LinkRow
          text="蓝牙钥匙自动连接"
          value={autoConnect}
          divided
          onPress={() => navigation.navigate('AutoBleConnect')}
        />
        <LinkRow text="投诉建议" divided onPress={signedIn(() => navigation.navigate('Feedback'))} />
        {isSignedIn && <LinkRow text="退出登录" divided busy={leaving} onPress={() => setAsking(true)} />}
      </View>
      <NotBuiltNotice />
      <ClearModal
        visible={asking}
        title="确定退出登录"
        content="退出登录后，您将无法及时收到消息"
        onClose={() => setAsking(false)}
        onConfirm={leave}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  rows: { marginHorizontal: getScaleWidth(14), borderRadius: getScaleWidth(10), overflow: 'hidden' },
});
