import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { useState } from 'react';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { fleetMember, reqDriverEdit, type FleetMember } from '@/api/fleet';
import { Button } from '@/components/forms/Button';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { withTicks } from '@/components/pickers/withTicks';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { DRIVER, RuleStyle, type AppIdentity } from '@/core/flags';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import type { DepartmentChoice } from '@/core/routeParams';
import { getScaleWidth } from '@/core/scale';
import { callPhone } from '@/core/systemSettings';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { pathTo, useDepartments } from '@/services/departments';
import { useModel } from '@/store/createModel';
import { fleetModel } from '@/store/models/fleetModel';
import { mineModel } from '@/store/models/mineModel';
import { RulesModal } from './join/RulesModal';
import { isMobilePhone, mayEdit } from './staff/rights';
import { staffChanges, vehiclesOf } from './staff/useStaff';

const NOBODY: AppIdentity = 0;

/** One member of the fleet: his role, department and vehicles. */
export default function DriverEdit({ navigation, route }: ScreenProps<'DriverEdit'>) {
  const [opened] = useState(() => fleetMember(route.params?.data));
  const { changed } = staffChanges.useChanges();
  const member = opened && changed(opened);
  const { userId = '', nickName, phone, deptId, vinList: vins = [] } = member ?? {};
  const own = useModel(mineModel, ({ userInfo }) => userInfo.appIdentity);
  /** Chosen, and sent with the next change. */
  const [chosenRole, setChosenRole] = useState<AppIdentity>();
  const role = chosenRole ?? member?.appIdentity ?? NOBODY;
  /** What the role is asked for. */
  const [choosing, setChoosing] = useState<'role' | 'department'>();
  const [chosenDepartment, setChosenDepartment] = useState<DepartmentChoice>();
  const department = useDepartmentName(deptId, chosenDepartment);
  const { isRunning, run } = useAction();
  const [received] = useState(role);
  const canEdit = !!opened && mayEdit(own, received);
  const who = nickName || phone || '';

  /** What it says on failure stands for the cloud's own reason. */
  const send = (fields: Partial<FleetMember>, refused: string) =>
    staffChanges.send(
      opened!,
      fields.appIdentity === NOBODY ? 'removed' : (before) => ({ ...before, ...fields }),
      async ({ appIdentity }) =>
        accepted(await reqDriverEdit({ userId, appIdentity, ...fields }), refused, { always: true }),
    );

  const moveTo = (choice: DepartmentChoice, as?: AppIdentity) => {
    setChosenDepartment(choice);
    return run(() => send({ ...withRole(as), deptId: choice.id }, '修改部门失败！'), {
      order: 'department',
      change: `修改${who}的部门`,
      failed: '修改部门异常！',
    });
  };
  const giveVehicles = (chosen: string[]) =>
    run(
      async () => {
        const failed = '授权车辆失败！';
        const now = (await vehiclesOf(userId, failed)) ?? vins;
        await send({ ...withRole(chosenRole), vinList: withTicks(now, vins, chosen) }, failed);
      },
      { order: 'vehicles', change: `给${who}授权车辆`, failed: '授权车辆异常！' },
    );
  const finish = (appIdentity: AppIdentity, change: string, done: string, failed: string) =>
    run(
      async (isHere) => {
        await send({ appIdentity }, failed);
        if (!isHere()) return;
        showToast(done);
        leaveScreen(navigation);
      },
      { order: appIdentity, change, failed },
    );

  const chooseDepartment = (as = chosenRole) =>
    navigation.navigate('OrgSelectScreen', {
      type: 'driver',
      id: userId,
      deptId,
      onRefresh: (choice) => void moveTo(choice, as),
    });

  return (
    <Page>
      <TopBar navigation={navigation} text="编辑成员" />
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.card}>
          <Row label="真实姓名" value={nickName || '--'} />
          <Row label="用户名" value={phone || '--'} />
          {isMobilePhone(phone) ? (
            <Row label="手机号" value={`+86 ${phone}`} isLink onPress={() => void callPhone(phone!)} />
          ) : (
            <Row label="手机号" value="暂无手机号" />
          )}
        </View>
        <Text style={styles.note}>手机号由用户自行注册，无法修改</Text>
        <View style={styles.card}>
          <Row
            label="角色"
            value={RuleStyle[role]?.label ?? '未知角色'}
            leads
            onPress={canEdit ? () => setChoosing('role') : undefined}
          />
          <Row
            label="部门"
            value={department}
            leads
            busy={isRunning('department')}
            // A department makes a member of him: as what, is said first.
            onPress={
              canEdit ? () => (role === NOBODY ? setChoosing('department') : chooseDepartment()) : undefined
            }
          />
          {role === DRIVER && (
            <Row
              label="授权车辆"
              value={`${vins.length}辆`}
              leads
              busy={isRunning('vehicles')}
              onPress={
                canEdit
                  ? () =>
                      navigation.navigate('VehicleSelectScreen', {
                        type: 'driver',
                        id: userId,
                        selectedVins: vins,
                        onRefresh: (chosen) => void giveVehicles(chosen),
                      })
                  : undefined
              }
            />
          )}
        </View>
        {canEdit && (
          <View style={styles.buttons}>
            <Button
              text="移除用户"
              loading={isRunning(NOBODY)}
              onPress={() => finish(NOBODY, `移除${who}`, '移除成功！', '移除失败！')}
              style={[styles.button, styles.remove, isRunning(NOBODY) && styles.waiting]}
              textStyle={styles.removeText}
            />
            <Button
              text="保存"
              loading={isRunning(role)}
              disabled={role === NOBODY}
              onPress={() => finish(role, `修改${who}的角色`, '信息保存成功！', '信息保存失败！')}
              style={styles.button}
            />
          </View>
        )}
      </ScrollView>
      <RulesModal
        open={!!choosing}
        title="角色选择"
        appIdentity={role}
        canCancel
        onClose={() => setChoosing(undefined)}
        onResult={(chosen) => {
          setChosenRole(chosen);
          if (choosing === 'department') chooseDepartment(chosen);
        }}
      />
    </Page>
  );
}

/** A role that was chosen here goes out with whatever is changed next. */
const withRole = (appIdentity?: AppIdentity) => (appIdentity === undefined ? {} : { appIdentity });

/** The member's department by name; the fleet's own stands there until it is found. */
function useDepartmentName(deptId?: number | string, chosen?: DepartmentChoice) {
  const fleetName = useModel(fleetModel, ({ fleetInfo }) => fleetInfo.fleetName);
  const { data: tree } = useDepartments();
  if (chosen && String(chosen.id) === String(deptId)) return chosen.label;
  return pathTo(tree, deptId)?.at(-1)?.label ?? ((!tree && fleetName) || '--');
}

interface RowProps {
  label: string;
  value?: string;
  isLink?: boolean;
  /** An arrow says that there is something to choose. */
  leads?: boolean;
  /** The cloud hasn't answered yet to what was chosen. */
  busy?: boolean;
  /** Missing where the user may only look. */
  onPress?: () => void;
}

const Row = ({ label, value, isLink, leads, busy, onPress }: RowProps) => (
  <Pressable
    accessibilityRole={onPress && 'button'}
    accessibilityLabel={onPress && `${label}，${value}`}
    aria-busy={busy}
    disabled={!onPress || busy}
    onPress={onPress}
    style={({ pressed }) => [styles.row, pressed && styles.pressed]}
  >
    <Text style={styles.label}>{label}</Text>
    <Text style={[styles.value, !onPress && styles.grey, isLink && styles.link]} numberOfLines={1}>
      {value}
    </Text>
    {busy && <ActivityIndicator size={getScaleWidth(16)} color={colors.blue} />}
    {leads && !busy && (
      <IconChevronRight size={getScaleWidth(16)} color={onPress ? colors.textMuted : colors.disabled} />
    )}
  </Pressable>
);

const styles = StyleSheet.create({
  content: { gap: getScaleWidth(12), padding: getScaleWidth(14) },
  card: {
    paddingHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  row: { minHeight: getScaleWidth(50), flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(6) },
  pressed: { opacity: 0.6 },
  label: { fontSize: getScaleWidth(14), color: colors.text },
  value: { flex: 1, fontSize: getScaleWidth(14), textAlign: 'right', color: colors.text },
  grey: { color: colors.textFaint },
  link: { color: colors.blue },
  note: { fontSize: getScaleWidth(14), color: colors.textFaint },
  buttons: { flexDirection: 'row', gap: getScaleWidth(12), marginTop: getScaleWidth(8) },
  button: { flex: 1, width: 'auto', height: getScaleWidth(45), marginLeft: 0 },
  remove: { borderWidth: 1, borderColor: colors.alarm, backgroundColor: '#F4E7EA' },
  waiting: { opacity: 0.5 },
  removeText: { color: colors.alarm },
});
