import IconSettings from '@tabler/icons-react-native/IconSettings';
import { Pressable, StyleSheet, View, type Animated } from 'react-native';
import { useEarlyPress } from '@/components/forms/useEarlyPress';
import { FadingBar, usePassed } from '@/components/page/FadingBar';
import { Avatar } from '@/components/people/Avatar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { mineModel } from '@/store/models/mineModel';

interface MineTitleProps {
  offset: Animated.Value;
  /** The room above its row; scrolled this far, the bar is white. */
  top: number;
  onPressSettings: () => void;
}

/** Floats over the tab: the way to the settings and, once the profile has scrolled away, who the user is. */
export function MineTitle({ offset, top, onPressSettings }: MineTitleProps) {
  const { headImage, nickName } = useModel(mineModel, (state) => state.userInfo);
  const isCompact = usePassed(offset, top * 0.96);
  return (
    <FadingBar offset={offset} fullAt={top} style={{ paddingTop: top }}>
      <View style={styles.row}>
        <View style={styles.user}>
          {isCompact && (
            <>
              <Avatar headImage={headImage} size={getScaleWidth(30)} />
              <Text style={styles.name} numberOfLines={1}>
                {nickName}
              </Text>
            </>
          )}
        </View>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="设置"
          hitSlop={getScaleWidth(8)}
          {...useEarlyPress(onPressSettings)}
          style={({ pressed }) => [styles.settings, pressed && styles.pressed]}
        >
          <IconSettings size={getScaleWidth(22)} strokeWidth={1.6} color={colors.text} />
        </Pressable>
      </View>
    </FadingBar>
  );
}

const styles = StyleSheet.create({
  row: {
    height: getScaleWidth(40),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: getScaleWidth(14),
  },
  user: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(8) },
  name: { maxWidth: getScaleWidth(120), fontSize: getScaleWidth(15), fontWeight: '500', color: colors.text },
  settings: {
    width: getScaleWidth(30),
    height: getScaleWidth(30),
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { opacity: 0.6 },
});
