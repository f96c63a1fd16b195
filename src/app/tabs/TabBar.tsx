import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Global } from '@/account/gate';
import { CloudNotice } from '@/components/page/CloudNotice';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { TabName } from '@/core/navigation';
import { isAndroid } from '@/core/phone';
import { getScaleWidth } from '@/core/scale';
import { uiModel } from '@/store/models/uiModel';
import { routeHome } from './routeHome';
import { TabIcon } from './TabIcon';

const needSignIn: readonly TabName[] = ['buyACar', 'mine'];

export function TabBar({ state, navigation, unread }: BottomTabBarProps & { unread: number }) {
  const { bottom } = useSafeAreaInsets();

  const open = async (name: TabName) => {
    if (needSignIn.includes(name) && !(await Global.loadLogin())) return;
    navigation.navigate(name);
  };

  return (
    <View
      style={styles.bar}
      onLayout={({ nativeEvent }) => {
        const { height } = nativeEvent.layout;
        if (height > 0) uiModel.setBottomTabHeight(height);
      }}
    >
      <CloudNotice />
      <View
        accessibilityRole="tablist"
        style={[styles.tabs, { paddingBottom: bottom + (isAndroid ? getScaleWidth(10) : 0) }]}
      >
        {routeHome.map(({ name, title }, index) => {
          const focused = state.index === index;
          return (
            <Pressable
              key={name}
              accessibilityRole="tab"
              aria-selected={focused}
              onPress={() => open(name)}
              style={styles.item}
            >
              <View style={styles.icon}>
                <TabIcon tab={name} focused={focused} />
                {name === 'mine' && unread > 0 && <UnreadBadge count={unread} />}
              </View>
              <Text style={styles.title}>{title}</Text>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

function UnreadBadge({ count }: { count: number }) {
  return (
    <View style={[styles.badge, { right: count < 10 ? -2 : -4 }]}>
      <Text style={styles.count} numberOfLines={1} accessibilityLabel={`${count} 条未读消息`}>
        {count > 99 ? '99+' : count}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { backgroundColor: colors.white, boxShadow: '0 -1px 8px rgba(5, 22, 31, 0.06)' },
  tabs: { flexDirection: 'row' },
  item: {
    flex: 1,
    alignItems: 'center',
    paddingTop: getScaleWidth(8),
    paddingBottom: getScaleWidth(4),
    gap: getScaleWidth(3),
  },
  /** Wider than the drawing, so that the badge covers only its corner. */
  icon: { width: getScaleWidth(36), alignItems: 'center' },
  title: {
    fontSize: getScaleWidth(11),
    lineHeight: getScaleWidth(15),
    color: colors.text,
  },
  badge: {
    position: 'absolute',
    top: -6,
    height: 16,
    minWidth: 16,
    paddingHorizontal: 4,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#FF6466',
  },
  count: { color: colors.white, fontSize: 10, lineHeight: 14 },
});
