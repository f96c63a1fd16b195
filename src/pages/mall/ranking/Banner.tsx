import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { ActivityRecord } from '@/api/activity';
import { Text } from '@/components/Text';
import { Image } from '@/components/pictures/Image';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { RulesModal } from './RulesModal';

/** The activity's picture with the way to its rules. */
export function Banner({ data }: { data?: ActivityRecord }) {
  const [showsRules, setShowsRules] = useState(false);
  return (
    <View>
      <Image source={{ uri: data?.image }} style={styles.picture} />
      <Pressable
        accessibilityRole="button"
        onPress={() => setShowsRules(true)}
        hitSlop={getScaleWidth(10)}
        style={({ pressed }) => [styles.tab, pressed && styles.pressed]}
      >
        <Text style={styles.text}>比赛规则</Text>
      </Pressable>
      <RulesModal visible={showsRules} html={data?.ruleContent} onClose={() => setShowsRules(false)} />
    </View>
  );
}

const styles = StyleSheet.create({
  picture: { width: '100%', aspectRatio: 375 / 220, backgroundColor: colors.blueTint },
  tab: {
    position: 'absolute',
    right: 0,
    top: getScaleWidth(104),
    paddingVertical: getScaleWidth(6),
    paddingLeft: getScaleWidth(12),
    paddingRight: getScaleWidth(8),
    borderTopLeftRadius: getScaleWidth(14),
    borderBottomLeftRadius: getScaleWidth(14),
    backgroundColor: '#05161FA6',
  },
  pressed: { opacity: 0.7 },
  text: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(16), color: colors.white },
});
