import IconBuilding from '@tabler/icons-react-native/IconBuilding';
import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import IconScan from '@tabler/icons-react-native/IconScan';
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Global } from '@/account/gate';
import { reqFleetAdd } from '@/api/joinDept';
import { TipModal } from '@/components/dialogs/TipModal';
import { useCameraNotice } from '@/components/dialogs/useCameraNotice';
import { Button } from '@/components/forms/Button';
import { FormRow } from '@/components/forms/FormRow';
import { FormScroll } from '@/components/forms/FormScroll';
import { BusyLayer } from '@/components/page/BusyLayer';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { text } from '@/core/read';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { companyText, readInvitation, roleText, type BusinessJoinPayload } from './join/invitation';

const LONGEST_NAME = 20;

const tips = [
  {
    heading: '如何获取邀请二维码',
    icon: <IconBuilding size={getScaleWidth(20)} strokeWidth={1.6} color={colors.blue} />,
    lines: [
      '企业邀请二维码请联系企业管理人员或栎澄售后服务人员获取：',
      '1.企业初次使用二维码请联系售后服务人员获取；',
      '2.企业管理员/车队长，打开-我的/邀请二维码；',
      '3.司机通过栎澄汽车APP扫码填写相关信息后申请加入，企业管理员审核通过后完成加入。',
    ],
  },
];

/** Asks to join the enterprise that a scanned code invites to. */
export default function BusinessJoin({ navigation, route }: ScreenProps<'BusinessJoin'>) {
  const code = text(route.params?.data);
  const invitation = useMemo(() => (code ? readInvitation(code) : undefined), [code]);

  const refuse = useEffectEvent(() => {
    showToast('二维码信息有误');
    leaveScreen(navigation);
  });
  useEffect(() => {
    if (code && !invitation) refuse();
  }, [code, invitation]);

  return (
    <Page>
      <TopBar navigation={navigation} text="加入企业" />
      {invitation ? (
        <JoinForm invitation={invitation} onJoined={() => leaveScreen(navigation)} />
      ) : (
        !code && <HowToJoin onScan={() => navigation.navigate('ScreenScan')} />
      )}
    </Page>
  );
}

function HowToJoin({ onScan }: { onScan: () => void }) {
  const [isExplaining, setExplaining] = useState(false);
  const camera = useCameraNotice('TipSaveCamera', onScan);
  return (
    <View style={styles.content}>
      <Text style={styles.title}>选择加入企业方式</Text>
      <Text style={styles.grey}>请向您的企业管理员/车队长询问企业二维码</Text>
      <Pressable
        accessibilityRole="link"
        onPress={() => setExplaining(true)}
        style={({ pressed }) => [styles.explain, pressed && styles.pressed]}
      >
        <Text style={styles.grey}>
          如何获取<Text style={styles.link}>企业邀请二维码</Text>？
        </Text>
      </Pressable>
      <Pressable
        accessibilityRole="button"
        onPress={camera.open}
        style={({ pressed }) => [styles.scan, pressed && styles.pressed]}
      >
        <IconScan size={getScaleWidth(24)} strokeWidth={1.6} color={colors.blue} />
        <Text style={styles.scanText}>扫描二维码加入</Text>
        <IconChevronRight size={getScaleWidth(16)} color={colors.textFaint} />
      </Pressable>
      <TipModal open={isExplaining} onClose={() => setExplaining(false)} tips={tips} buttonText="好的" />
      {camera.notice}
    </View>
  );
}

function JoinForm({ invitation, onJoined }: { invitation: BusinessJoinPayload; onJoined: () => void }) {
  const { id = 0, name: inviter, appIdentity, deptId = 0, deptName, type = 1 } = invitation;
  const [name, setName] = useState('');
  const { busy, run } = useAction();
  const company = companyText(deptName);

  const apply = () => {
    if (!name) return showToast('请输入姓名');
    return run(
      async (isHere) => {
        if (!(await Global.loadLogin())) return;
        accepted(await reqFleetAdd({ userId: id, nickName: name, deptId, type }), '申请提交失败');
        if (!isHere()) return;
        showToast('申请提交成功');
        onJoined();
      },
      { change: `申请加入${deptName || '企业'}`, failed: '申请提交异常' },
    );
  };

  const facts = [
    ['企业名称', company],
    ['邀请人', inviter || '暂无邀请人名'],
    ['角色', roleText(appIdentity)],
  ];
  return (
    <View style={styles.form}>
      <FormScroll contentContainerStyle={styles.content}>
        <View style={styles.card}>
          {facts.map(([label, value]) => (
            <View key={label} style={styles.fact}>
              <Text style={styles.label}>{label}</Text>
              <Text style={styles.value}>{value}</Text>
            </View>
          ))}
        </View>
        <View style={styles.panel}>
          <FormRow
            label="姓名"
            required
            placeholder="请输入姓名"
            maxLength={LONGEST_NAME}
            value={name}
            onChangeText={setName}
          />
        </View>
        <View style={styles.card}>
          <Text style={styles.label}>申请加入:</Text>
          <Text style={styles.company}>{company}</Text>
        </View>
        <Button text="确认" onPress={apply} loading={busy} style={styles.button} />
      </FormScroll>
      {busy && <BusyLayer />}
    </View>
  );
}

const styles = StyleSheet.create({
  content: { gap: getScaleWidth(12), padding: getScaleWidth(14) },
  form: { flex: 1 },
  title: { fontSize: getScaleWidth(18), fontWeight: 'bold', color: colors.text },
  grey: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(20), color: colors.textSoft },
  // Its touch area reaches into the space around the line.
  explain: {
    height: 44,
    alignSelf: 'flex-start',
    justifyContent: 'center',
    marginVertical: (getScaleWidth(20) - 44) / 2,
  },
  link: { color: colors.blue },
  scan: {
    height: getScaleWidth(60),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(10),
    marginTop: getScaleWidth(12),
    paddingHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  pressed: { opacity: 0.7 },
  scanText: { flex: 1, fontSize: getScaleWidth(15), color: colors.text },
  card: {
    gap: getScaleWidth(12),
    padding: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  panel: { borderRadius: getScaleWidth(12), backgroundColor: colors.white },
  fact: { flexDirection: 'row' },
  label: {
    minWidth: getScaleWidth(70),
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    color: colors.textFaint,
  },
  value: { flex: 1, fontSize: getScaleWidth(14), lineHeight: getScaleWidth(20), color: colors.text },
  company: {
    marginBottom: getScaleWidth(8),
    fontSize: getScaleWidth(20),
    lineHeight: getScaleWidth(28),
    fontWeight: 'bold',
    textAlign: 'center',
    color: colors.text,
  },
  button: { width: '100%', marginLeft: 0, marginTop: getScaleWidth(8) },
});
