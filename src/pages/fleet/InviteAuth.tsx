/*
 * Shows the permission levels one person holds, lets the user switch them one by one, and can
 * withdraw the whole authorisation. The member from the route is fixed at opening; holderChanges
 * lays the changes over it, and the switches are drawn from the result. toggle and revoke both run
 * through useAction, which tracks what is in progress, and both send through holderChanges.
 * isCaptain picks between the captain's and the driver's requests.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import {
  reqEditAuthCaptain,
  reqEditAuthDriver,
  reqUnAuthCaptain,
  reqUnAuthDriver,
  vehicleMember,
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
import { useModel } from '@/store/createModel';
import { getUserInfo, knownUser, mineModel } from '@/store/models/mineModel';
import { heldBy, holderChanges, setLevel, type Holder } from './vehicle/holders';
import { LevelRow } from './vehicle/LevelRow';
import { levels } from './vehicle/levels';
import { VehicleRole } from './vehicle/MemberRow';

/**
 * Changing this level, in either direction, needs a user whose authStatus is 1.
 */
const REMOTE_CONTROL = 3;
/**
 * Its row is shown for captains only.
 */
const INVITE = 4;
/**
 * The order key for withdrawing. Levels use their numbers as keys, so this text cannot collide
 * with them.
 */
const REVOKE = 'revoke';
/** The news can be read before the screen goes. */
const LEAVE_MS = 1000;

/** What one person may do with one vehicle. */
export default function InviteAuth({ navigation, route }: ScreenProps<'InviteAuth'>) {
  // Read once, so later renders lay changes over the same starting record. Without a member the
  // screen still draws, but the switches get no handler and the withdraw button is disabled.
  const [opened] = useState(() => {
    const received = vehicleMember(route.params?.data);
    return received && { ...received, vin: route.params?.vin ?? '' };
  });
  const { changed } = holderChanges.useChanges();
  // Used for drawing and for telling which levels are held now; toggle and revoke are still given
  // opened, the record without the changes.
  const member = opened && changed(opened);
  const { userId = '', name = '', phone = '', headImage, isCaptain = false, vin = '' } = member ?? {};
  // Without a member only level 1 shows as on. The row of level 1 never gets a handler, so it
  // cannot be switched here.
  const held = member ? heldBy(member) : [1];
  const isNamed = useModel(mineModel, ({ userInfo }) => userInfo.authStatus === 1);
  const [dialog, setDialog] = useState<'revoke' | 'verify'>();
  const { isRunning, run } = useAction();
  const { bottom } = useSafeAreaInsets();
  // Asked on focus, so a status that changed on another screen is picked up on return.
  useOnFocus(() => void getUserInfo());

  const who = name || phone;
  // Flips one level; the direction is settled at the press, so held [1, 2, 3] and level 3 make
  // isGiven false. setLevel works on before, which already reflects the outcome of an earlier
  // change, so a second press during a slow save does not bring the first level back.
  const toggle = (holder: Holder, { level, title }: (typeof levels)[number]) => {
    const isGiven = !held.includes(level);
    // Sends the full list of levels and not just the one that changed. The driver's request also
    // carries the phone and vin, while the captain's carries the list alone.
    const save = async (whole: Holder) => {
      const permission = heldBy(whole);
      const request = isCaptain
        ? reqEditAuthCaptain(permission)
        : reqEditAuthDriver({ name, vin, inviteePhone: phone, permission });
      // Checked inside save, so that a refused reply fails the send and the switch returns to its
      // earlier position.
      accepted(await request, '权限修改失败', { always: true });
    };
    // With the level as order, isRunning marks only the row being saved, and another level can be
    // pressed meanwhile.
    return run(
      async () => {
        // knownUser is awaited only if the model does not already say 1, so a user whose info has
        // yet to arrive is not sent to the dialog too early. Returning here sends nothing and
        // leaves the level as it was.
        if (level === REMOTE_CONTROL && !(isNamed || (await knownUser()).authStatus === 1)) {
          return setDialog('verify');
        }
        await holderChanges.send(holder, (before) => setLevel(before, level, isGiven), save);
      },
      { order: level, change: `${isGiven ? '授予' : '取消'}${who}的“${title}”`, failed: '权限修改失败' },
    );
  };

  const revoke = (holder: Holder) =>
    run(
      async (isHere) => {
        const withdraw = async () => {
          const request = isCaptain
            ? reqUnAuthCaptain(userId)
            : reqUnAuthDriver({ inviteePhone: phone, vin });
          accepted(await request, '取消授权失败');
        };
        await holderChanges.send(holder, 'removed', withdraw);
        // Checked after the request and again after the pause, since the user may leave during
        // either; the toast and the navigation belong only to a screen that is still there.
        if (!isHere()) return;
        showToast('取消授权成功');
        await wait(LEAVE_MS);
        if (!isHere()) return;
        // After a captain is withdrawn the user lands on Home, provided this screen has focus;
        // otherwise it is simply left.
        if (isCaptain && navigation.isFocused()) navigation.popTo('Home');
        else leaveScreen(navigation);
      },
      { order: REVOKE, change: `取消${who}的用车权限`, failed: '取消授权失败' },
    );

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
              busy={isRunning(row.level)}
              onToggle={row.level === 1 || !opened ? undefined : () => void toggle(opened, row)}
            />
          ))}
        <Button
          text="取消权限"
          disabled={!opened}
          loading={isRunning(REVOKE)}
          onPress={() => setDialog('revoke')}
          style={[styles.revoke, isRunning(REVOKE) && styles.waiting]}
          textStyle={styles.revokeText}
        />
      </ScrollView>
      <DeauthorizeModal
        visible={dialog === 'revoke'}
        question="确定解除当前用户授权"
        onModalClose={close}
        onConfirm={() => opened && void revoke(opened)}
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
  waiting: { opacity: 0.5 },
  revokeText: { color: colors.text },
});
