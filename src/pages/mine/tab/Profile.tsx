import IconRosetteDiscountCheckFilled from '@tabler/icons-react-native/IconRosetteDiscountCheckFilled';
import { Pressable, StyleSheet, View } from 'react-native';
import { Avatar } from '@/components/people/Avatar';
import { RoleTag } from '@/components/people/RoleTag';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { mineModel } from '@/store/models/mineModel';
import { departmentText } from './userTexts';

/** Who the user is, and the way to changing it. */
export function Profile({ onPress }: { onPress: () => void }) {
  const { headImage, username, appIdentity, deptName } = useModel(mineModel, (state) => state.userInfo);
  const isVisitor = !appIdentity;
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [styles.block, pressed && styles.pressed]}
    >
      <View accessibilityLabel="个人中心">
        <Avatar headImage={headImage} size={getScaleWidth(72)} style={styles.avatar} />
      </View>
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text style={styles.name} numberOfLines={1}>
            {username ?? '--'}
          </Text>
          {!isVisitor && <RoleTag appIdentity={appIdentity} style={styles.role} />}
        </View>
        {!isVisitor && !!deptName && (
          <View style={styles.line}>
            <Text style={styles.department}>{departmentText(deptName)}</Text>
            <IconRosetteDiscountCheckFilled size={getScaleWidth(15)} color={colors.blue} />
          </View>
        )}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  block: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(14),
    marginBottom: getScaleWidth(4),
  },
  pressed: { opacity: 0.7 },
  avatar: { borderWidth: getScaleWidth(2), borderColor: colors.white },
  texts: { flex: 1, gap: getScaleWidth(8) },
  line: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(6) },
  name: { maxWidth: getScaleWidth(120), fontSize: getScaleWidth(20), fontWeight: 'bold', color: colors.text },
  role: { width: getScaleWidth(48), height: getScaleWidth(20), paddingHorizontal: 0 },
  department: { fontSize: getScaleWidth(13), color: colors.textMuted },
});
