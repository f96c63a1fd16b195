import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import {
  reqEditAuthCaptain,
  reqEditAuthDriver,
  reqUnAuthCaptain,
  reqUnAuthDriver,
  vehicleMember,
  type PermissionLevel,
} from '@/api/fleet';
import { DeauthorizeModal } from '@/components/dialogs/DeauthorizeModal';
import { RealNameModal } from '@/components/dialogs/RealNameModal';
import { Button } from '@/components/forms/Button';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Avatar } from '@/components/people/Avatar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { useOnFocus } from '@/core/useOnFocus';
import { wait } from '@/core/wait';
import { getUserInfo, knownUser } from '@/store/models/mineModel';
import { LevelRow } from './vehicle/LevelRow';
import { levels } from './vehicle/levels';
import { VehicleRole } from './vehicle/MemberRow';

const REMOTE_CONTROL = 3;
const INVITE = 4;
/** The news can be read before the screen goes. */
const LEAVE_MS = 1000;

const heldBy = (permission = '') =>
  ([1, 2, 3, 4] as const).filter((level) => level === 1 || permission.split(',').includes(String(level)));

/** What one person may do with one vehicle. */
export default function InviteAuth({ navigation, route }: ScreenProps<'InviteAuth'>) {
  const [member] = useState(() => vehicleMember(route.params?.data));
  const vin = route.params?.vin ?? '';
  const { userId = '', name = '', phone = '', headImage, isCaptain = false, permission } = member ?? {};
  const [held, setHeld] = useState<PermissionLevel[]>(() => heldBy(permission));
  const [changing, setChanging] = useState<PermissionLevel>();
  const [dialog, setDialog] = useState<'revoke' | 'verify'>();
  const change = useAction();
  const revoking = useAction();
  const { bottom } = useSafeAreaInsets();
  useOnFocus(() => void getUserInfo());

  const toggle = (level: PermissionLevel) => {
    const wanted = levels
      .map((row) => row.level)
      .filter((one) => (one === level ? !held.includes(one) : held.includes(one)));
    return change.run(async () => {
      if (level === REMOTE_CONTROL && (await knownUser()).authStatus !== 1) return setDialog('verify');
      setChanging(level);
      setHeld(wanted);
      try {
        const request = isCaptain
          ? reqEditAuthCaptain(wanted)
          : reqEditAuthDriver({ name, vin, inviteePhone: phone, permission: wanted });
        accepted(await request, '权限修改失败');
      } catch (error) {
        setHeld(held);
        throw error;
      } finally {
        setChanging(undefined);
      }
    }, '权限修改失败');
  };

  const revoke = () =>
    revoking.run(async (isHere) => {
      const request = isCaptain ? reqUnAuthCaptain(userId) : reqUnAuthDriver({ inviteePhone: phone, vin });
      accepted(await request, '取消授权失败');
      if (!isHere()) return;
      showToast('取消授权成功');
      await wait(LEAVE_MS);
      if (!isHere()) return;
      if (isCaptain && navigation.isFocused()) navigation.popTo('Home');
      else leaveScreen(navigation);
    }, '取消授权失败');

  const close = () => setDialog(undefined);
  return (
    <Page>
      <TopBar navigation={navigation} text="权限管理" />
      <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + getScaleWidth(20) }]}>
        <View style={styles.card}>
          <Avatar headImage={headImage} size={getScaleWidth(40)} />
          <Text style={styles.name} numberOfLines={1}>
            {name}
          </Text>
          <VehicleRole isCaptain={isCaptain} />
        </View>
        <Text style={styles.title} accessibilityRole="header">
          授权等级
        </Text>
        {levels
          .filter(({ level }) => isCaptain || level !== INVITE)
          .map((row) => (
            <LevelRow
              key={row.level}
              row={row}
              value={held.includes(row.level)}
              busy={changing === row.level}
              onToggle={row.level === 1 || !member ? undefined : () => void toggle(row.level)}
            />
          ))}
        <Button
          text="取消权限"
          disabled={!member}
          loading={revoking.busy}
          onPress={() => setDialog('revoke')}
          style={styles.revoke}
          textStyle={styles.revokeText}
        />
      </ScrollView>
      <DeauthorizeModal
        visible={dialog === 'revoke'}
        question="确定解除当前用户授权"
        onModalClose={close}
        onConfirm={revoke}
      />
      <RealNameModal visible={dialog === 'verify'} onClose={close} />
    </Page>
  );
}

const styles = StyleSheet.create({
  content: { gap: getScaleWidth(12), padding: getScaleWidth(14) },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(10),
    padding: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  name: { flexShrink: 1, fontSize: getScaleWidth(14), fontWeight: 'bold', color: colors.text },
  title: { fontSize: getScaleWidth(15), fontWeight: 'bold', color: colors.text },
  revoke: {
    alignSelf: 'center',
    marginLeft: 0,
    marginTop: getScaleWidth(12),
    borderWidth: 1,
    borderColor: colors.text,
    backgroundColor: colors.clear,
  },
  revokeText: { color: colors.text },
});
