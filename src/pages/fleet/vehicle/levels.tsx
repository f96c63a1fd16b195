/*
 * Holds the titles and descriptions of the permission levels and draws the round sign of a level.
 * The texts are a list, while icons and colours sit in a table keyed by level number, so a new
 * level needs an entry in both.
 */
import IconEye from '@tabler/icons-react-native/IconEye';
import IconChartLine from '@tabler/icons-react-native/IconChartLine';
import IconSteeringWheel from '@tabler/icons-react-native/IconSteeringWheel';
import IconUserPlus from '@tabler/icons-react-native/IconUserPlus';
import { StyleSheet, View } from 'react-native';
import type { PermissionLevel } from '@/api/fleet';
import { colors } from '@/core/colors';

/** What each level lets a person do with a vehicle. */
export const levels: { level: PermissionLevel; title: string; description: string }[] = [
  { level: 1, title: '可查看车辆基本信息', description: '默认授权' },
  { level: 2, title: '可查看车辆运营数据', description: '查看车辆驾驶数据分析、报表等' },
  { level: 3, title: '车辆远控权限', description: '可进行远程控制、数字钥匙等功能' },
  { level: 4, title: '邀请分享权限', description: '邀请管理分享权限，可添加司机及其他人员' },
];

/**
 * LevelMark appends 1F to these colours as alpha, 31 of 255 or about 12 percent, which works only
 * with six-digit hex colours.
 */
const marks = {
  1: { Icon: IconEye, color: colors.sky },
  2: { Icon: IconChartLine, color: colors.mint },
  3: { Icon: IconSteeringWheel, color: colors.blue },
  4: { Icon: IconUserPlus, color: colors.amber },
};

/** The sign of a level; anything else has none. */
export function LevelMark({ level, size }: { level: PermissionLevel | string; size: number }) {
  // Text and numbers meet here: "3" finds key 3, while an empty piece becomes 0 and "x" becomes
  // NaN, which are no keys.
  const mark = marks[Number(level) as PermissionLevel];
  if (!mark) return null;
  const { Icon, color } = mark;
  return (
    <View
      style={[
        styles.mark,
        { width: size, height: size, borderRadius: size / 2, backgroundColor: `${color}1F` },
      ]}
    >
      <Icon size={size * 0.6} strokeWidth={1.6} color={color} />
    </View>
  );
}

const styles = StyleSheet.create({ mark: { alignItems: 'center', justifyContent: 'center' } });
