import type { IconProps } from '@tabler/icons-react-native';
import IconBuilding from '@tabler/icons-react-native/IconBuilding';
import IconDeviceSim from '@tabler/icons-react-native/IconDeviceSim';
import IconHeadset from '@tabler/icons-react-native/IconHeadset';
import IconIdBadge2 from '@tabler/icons-react-native/IconIdBadge2';
import IconMessageReport from '@tabler/icons-react-native/IconMessageReport';
import IconQrcode from '@tabler/icons-react-native/IconQrcode';
import IconTruck from '@tabler/icons-react-native/IconTruck';
import IconUserPlus from '@tabler/icons-react-native/IconUserPlus';
import IconUsersGroup from '@tabler/icons-react-native/IconUsersGroup';
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { useEntry } from '@/account/useEntry';
import { LinkRow } from '@/components/forms/LinkRow';
import { openFleet } from '@/components/people/openFleet';
import { colors } from '@/core/colors';
import { logError } from '@/core/log';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { callService, openLink } from '@/core/systemSettings';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { settings } from '@/platform/settings';
import { useModel } from '@/store/createModel';
import { knownUser, leadsOthers, mineModel } from '@/store/models/mineModel';
import { departmentText, realNameText } from './userTexts';

interface Entry {
  text: string;
  Icon: ComponentType<IconProps>;
  value?: string;
  busy?: boolean;
  /** A row without one says something and leads nowhere. */
  onPress?: () => void;
}

/** Everything else that is the user's own. */
export function MineMenu() {
  const entry = useEntry();
  const user = useModel(mineModel, (state) => state.userInfo);
  const mayInvite = useModel(mineModel, leadsOthers);
  const fleet = useAction();

  const realName = useAction();
  const verify = (navigation: AppNavigation) =>
    realName.run(
      async () => {
        const { authStatus } = await knownUser();
        if (!navigation.isFocused()) return;
        if (authStatus === 1) showToast('您已完成实名认证！');
        else navigation.navigate('Authentication');
      },
      { asks: true },
    );
  const toFleet = (navigation: AppNavigation) =>
    fleet.run(() => openFleet(navigation).catch((error) => logError('[车队管理]', error)), { asks: true });

  const entries: (Entry | false)[] = [
    !!user.deptName && { text: '当前企业', Icon: IconBuilding, value: departmentText(user.deptName) },
    {
      text: '加入企业',
      Icon: IconUserPlus,
      onPress: entry((navigation) => navigation.navigate('BusinessJoin')),
    },
    mayInvite && {
      text: '邀请二维码',
      Icon: IconQrcode,
      onPress: entry((navigation) => navigation.navigate('BusinessJoinInvite')),
    },
    {
      text: '实名认证',
      Icon: IconIdBadge2,
      value: realNameText(user),
      busy: realName.busy,
      onPress: entry(verify),
    },
    {
      text: '我的车辆',
      Icon: IconTruck,
      value: '查看车辆信息',
      onPress: entry((navigation) => navigation.navigate('VehicleList', { carType: 'mine' })),
    },
    {
      text: '车队管理',
      Icon: IconUsersGroup,
      value: '查看车队信息',
      busy: fleet.busy,
      onPress: entry(toFleet),
    },
    {
      text: '服务电话',
      Icon: IconHeadset,
      value: settings.serviceHotline,
      onPress: () => void callService(),
    },
    {
      text: '投诉建议',
      Icon: IconMessageReport,
      onPress: entry((navigation) => navigation.navigate('Feedback')),
    },
    {
      text: '车联网卡实名认证',
      Icon: IconDeviceSim,
      onPress: () => void openLink(settings.simCardPage),
    },
  ];

  return (
    <View style={styles.menu}>
      {entries
        .filter((entry) => entry !== false)
        .map(({ Icon, ...row }, index) => (
          <LinkRow
            key={row.text}
            {...row}
            divided={index > 0}
            style={styles.row}
            icon={<Icon size={getScaleWidth(20)} strokeWidth={1.5} color={colors.text} />}
          />
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  menu: { borderRadius: getScaleWidth(12), overflow: 'hidden' },
  row: { height: getScaleWidth(52) },
});
