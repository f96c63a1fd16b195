/*
 * Collects a name, a phone number and permission levels, and sends them as an invitation for one
 * vehicle. The same form serves both roles: the caller supplies the role's word, the highest level
 * on offer, the starting levels and the request itself. Submitting checks the fields first, then
 * opens InvitePicture and runs the request beside it. The reply is reported by toasts, apart from
 * the picture.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { PermissionLevel, reqInviteDriver } from '@/api/fleet';
import { Button } from '@/components/forms/Button';
import { FormRow } from '@/components/forms/FormRow';
import { FormScroll } from '@/components/forms/FormScroll';
import { LinkRow } from '@/components/forms/LinkRow';
import { Page } from '@/components/page/Page';
import { SectionHeading } from '@/components/page/SectionHeading';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { useModel } from '@/store/createModel';
import { fleetModel } from '@/store/models/fleetModel';
import { vehicleOf } from '@/store/models/vehicleModel';
import { LevelRow } from '../vehicle/LevelRow';
import { levels } from '../vehicle/levels';
import { InvitePicture } from './InvitePicture';

interface InviteFormProps {
  navigation: AppNavigation;
  vin?: string;
  /** "车队长" or "司机". */
  role: string;
  /** The levels that can be given. */
  highest: PermissionLevel;
  /** Whether they are given unless the user says otherwise. */
  givesAll: boolean;
  /** Stands for a fleet without a name. */
  noFleetName: string;
  /**
   * Any function with the signature of reqInviteDriver will do, which lets each role call its own
   * endpoint.
   */
  request: typeof reqInviteDriver;
  noticeKey: string;
}

/** What is wrong with an invitation, name before number. */
export function invitationFault(name: string, phone: string) {
  // The pattern needs at least one character, so an empty name fails while a single space passes.
  // The first fault found is returned, and undefined means that there is none.
  if (!/^.+$/.test(name)) return '邀请人姓名不能为空！';
  if (!/^.+$/.test(phone)) return '邀请人手机号码不能为空！';
  // Wants 11 digits: a 1, then 2 to 9, then nine more. 12345678901 passes, while 11234567890 fails
  // at its second digit.
  return /^1[2-9]\d{9}$/.test(phone) ? undefined : '手机号码格式不正确！';
}

/** Invites a person to a vehicle, with the levels that the user grants. */
export function InviteForm({
  navigation,
  vin: openedWith,
  role,
  highest,
  givesAll,
  noFleetName,
  request,
  noticeKey,
}: InviteFormProps) {
  // Resolved once on mount, so the invitation keeps the vehicle the form was opened with.
  const [{ vin }] = useState(() => vehicleOf({ vin: openedWith }));
  const [name, setName] = useState('');
  const [phone, setPhone] = useState('');
  // Level 1 is in both starting sets, and its row below gets no onToggle, so an invitation always
  // carries at least that level.
  const [given, setGiven] = useState<PermissionLevel[]>(givesAll ? [1, 2, 3, 4] : [1]);
  const [showsPicture, setShowsPicture] = useState(false);
  const fleetName = useModel(fleetModel, ({ fleetInfo }) => fleetInfo.fleetName);
  const { isRunning, run } = useAction();
  const { bottom } = useSafeAreaInsets();
  // With highest 2, only the rows of levels 1 and 2 are drawn.
  const offered = levels.filter(({ level }) => level <= highest);

  // Builds a new array each time, so sort doesn't touch the held state. Adding 2 to [1, 3] gives
  // [1, 2, 3]; the default sort compares as text, which is enough for single digits.
  const toggle = (level: PermissionLevel) =>
    setGiven((held) =>
      held.includes(level) ? held.filter((one) => one !== level) : [...held, level].sort(),
    );

  const submit = () => {
    // A fault ends the submit here, before the picture opens or anything is sent.
    const fault = invitationFault(name, phone);
    if (fault) return showToast(fault);
    // Opens at once, without waiting for the reply, so the user can already hand the picture on.
    setShowsPicture(true);
    // The phone number is the order key, and the button asks isRunning with the number now in the
    // field. It therefore shows loading for the invitation of that number.
    return run(
      async (isHere) => {
        accepted(await request({ name, inviteePhone: phone, permission: given, vin }), '邀请失败！');
        // The user may have left during the request, so the success toast is shown only if the
        // screen is still there.
        if (isHere()) showToast('邀请成功！');
      },
      { order: phone, change: `邀请${role}${name}`, failed: '邀请异常！' },
    );
  };

  return (
    <Page>
      <TopBar navigation={navigation} text={`${role}邀请`} />
      <FormScroll contentContainerStyle={[styles.content, { paddingBottom: bottom + getScaleWidth(20) }]}>
        <SectionHeading text={`${role}信息`} />
        <View style={styles.panel}>
          <FormRow
            label="姓名"
            required
            placeholder={`请输入${role}姓名`}
            value={name}
            maxLength={6}
            tooLong="姓名不能超过6个字"
            onChangeText={setName}
          />
          <FormRow
            label="手机号"
            required
            divided
            placeholder={`请输入${role}手机号`}
            value={phone}
            maxLength={11}
            tooLong="手机号不能超过11位"
            onChangeText={setPhone}
          />
          <LinkRow
            text="所属车队"
            divided
            plain
            lines={2}
            value={fleetName || noFleetName}
            style={styles.fleet}
          />
        </View>
        <Text style={styles.tip}>
          *完善{role}信息，手机号将作为栎澄汽车APP账号，{role}可在APP上进行相关权限内操作
        </Text>
        <SectionHeading text="授权等级" />
        {offered.map((row) => (
          <LevelRow
            key={row.level}
            row={row}
            value={given.includes(row.level)}
            onToggle={row.level === 1 ? undefined : () => toggle(row.level)}
          />
        ))}
        <Button text="提交并发送邀请" onPress={submit} loading={isRunning(phone)} style={styles.button} />
      </FormScroll>
      <InvitePicture open={showsPicture} onClose={() => setShowsPicture(false)} noticeKey={noticeKey} />
    </Page>
  );
}

const styles = StyleSheet.create({
  content: { gap: getScaleWidth(12), padding: getScaleWidth(14) },
  panel: { borderRadius: getScaleWidth(12), backgroundColor: colors.white, overflow: 'hidden' },
  fleet: { paddingHorizontal: getScaleWidth(14) },
  tip: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(18), color: colors.textFaint },
  button: { alignSelf: 'center', marginLeft: 0, marginTop: getScaleWidth(8) },
});
