import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { reqDriverEdit } from '@/api/fleet';
import { joinMessage, reqFleetAddFiling } from '@/api/joinDept';
import { readVehicleMessage } from '@/api/message';
import { ClearModal } from '@/components/dialogs/ClearModal';
import { Button } from '@/components/forms/Button';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { withTicks } from '@/components/pickers/withTicks';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { DRIVER, type AppIdentity } from '@/core/flags';
import { pauseMsg } from '@/core/joinRequests';
import { logError } from '@/core/log';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { wait } from '@/core/wait';
import { RulesModal } from './join/RulesModal';
import { vehiclesOf } from './staff/useStaff';

const APPROVED = 1;
const REJECTED = 2;
/** The news can be read before the screen goes. */
const LEAVE_MS = 1000;
const note =
  '备注：管理员/车队长可以看到企业所有车辆与司机，司机只能看到自己关联的车辆，设置后可在车队管理-人员档案中进行调整。';

/** Somebody's wish to join the enterprise, to be granted with a role or turned down. */
export default function BusinessJoinFiling({ navigation, route }: ScreenProps<'BusinessJoinFiling'>) {
  const [message] = useState(() => joinMessage(route.params?.data));
  const request = message?.appJoinVo;
  const [status, setStatus] = useState(request?.status ?? 0);
  const [isChoosing, setChoosing] = useState(false);
  const [asksVehicles, setAsksVehicles] = useState(false);
  const { busy, run } = useAction();
  const { name, company } = pauseMsg(message?.content);

  useEffect(() => {
    if (message) readVehicleMessage(message.type, message.id).catch((error) => logError('[消息]', error));
  }, [message]);

  const decide = async (decision: 1 | 2, appIdentity?: AppIdentity) => {
    const reply = await reqFleetAddFiling({
      ...request,
      status: decision,
      messageId: message?.id ?? '',
      appIdentity,
    });
    accepted(reply, '审批失败', { always: true });
    setStatus(decision);
  };
  const leaveLater = async () => {
    await wait(LEAVE_MS);
    leaveScreen(navigation);
  };

  const reject = () =>
    run(
      async (isHere) => {
        await decide(REJECTED);
        if (isHere()) leaveScreen(navigation);
      },
      { change: `拒绝${name}加入企业`, failed: '审批异常' },
    );
  const approve = (role: AppIdentity) =>
    run(
      async (isHere) => {
        await decide(APPROVED, role);
        if (!isHere()) return;
        if (role === DRIVER && request?.userId) return setAsksVehicles(true);
        showToast('审批成功！');
        await leaveLater();
      },
      { change: `允许${name}加入企业`, failed: '审批异常' },
    );

  const grantVehicles = (chosen: string[]) =>
    run(
      async (isHere) => {
        const failed = '授权车辆失败！';
        const userId = request?.userId ?? '';
        try {
          // He may have one already, such as the fleet's truck that he has bound himself.
          const vinList = withTicks((await vehiclesOf(userId, failed)) ?? [], [], chosen);
          accepted(await reqDriverEdit({ userId, appIdentity: DRIVER, vinList }), failed, { always: true });
        } catch (error) {
          // The approval stands: without vehicles it is of no use to the driver.
          if (isHere()) setAsksVehicles(true);
          throw error;
        }
        if (!isHere()) return;
        showToast('授权车辆成功！');
        await leaveLater();
      },
      { change: `给${name}授权车辆`, failed: '授权车辆异常！' },
    );
  const chooseVehicles = () =>
    navigation.navigate('VehicleSelectScreen', {
      type: 'driver',
      id: request?.userId,
      deptId: request?.deptId,
      selectedVins: [],
      onRefresh: (vins) => void grantVehicles(vins),
    });

  return (
    <Page>
      <TopBar navigation={navigation} text="申请加入企业" />
      <View style={styles.content}>
        <View style={styles.card}>
          <View style={styles.line}>
            <Text style={styles.name} numberOfLines={1}>
              {name}
            </Text>
            <Text style={styles.text}>申请加入:</Text>
          </View>
          <Text style={styles.company}>{company || '暂无企业信息'}</Text>
        </View>
        {status > 0 && (
          <View style={styles.card}>
            <Text style={[styles.decision, status !== APPROVED && styles.rejected]}>
              已{status === APPROVED ? '同意' : '拒绝'}加入企业
            </Text>
          </View>
        )}
        {/* A start picture opens the screen without anybody to decide about. */}
        {!status && !!message?.id && (
          <View style={styles.buttons}>
            <Button
              text="拒绝加入"
              loading={busy}
              onPress={reject}
              style={[styles.button, styles.reject]}
              textStyle={styles.rejectText}
            />
            <Button text="允许加入" loading={busy} onPress={() => setChoosing(true)} style={styles.button} />
          </View>
        )}
      </View>
      <RulesModal
        open={isChoosing}
        title="设置人员角色"
        note={note}
        onClose={() => setChoosing(false)}
        onResult={approve}
      />
      <ClearModal
        visible={asksVehicles}
        content="是否立即为司机授权车辆？"
        cancelText="稍后处理"
        confirmText="立即授权"
        onClose={() => setAsksVehicles(false)}
        onDismiss={() => leaveScreen(navigation)}
        onCancel={() => leaveScreen(navigation)}
        onConfirm={chooseVehicles}
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  content: { gap: getScaleWidth(16), padding: getScaleWidth(14) },
  card: {
    gap: getScaleWidth(16),
    padding: getScaleWidth(16),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  line: { flexDirection: 'row', gap: getScaleWidth(4) },
  name: { maxWidth: getScaleWidth(120), fontSize: getScaleWidth(14), fontWeight: '500', color: colors.text },
  text: { fontSize: getScaleWidth(14), color: colors.text },
  company: {
    marginBottom: getScaleWidth(8),
    fontSize: getScaleWidth(18),
    fontWeight: '700',
    textAlign: 'center',
    color: colors.text,
  },
  decision: { fontSize: getScaleWidth(15), textAlign: 'center', color: '#05161F80' },
  rejected: { color: '#FF4D4F80' },
  buttons: { flexDirection: 'row', gap: getScaleWidth(12) },
  button: { flex: 1, width: 'auto', height: getScaleWidth(45), marginLeft: 0 },
  reject: { borderWidth: 1, borderColor: colors.alarm, backgroundColor: '#F4E7EA' },
  rejectText: { color: colors.alarm },
});
