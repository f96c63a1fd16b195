import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/components/forms/Button';
import { Tick } from '@/components/forms/Tick';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { Page } from './Page';

interface PageContainerProps {
  children: ReactNode;
  showBottomBar?: boolean;
  selectedCount?: number;
  isAllSelect?: boolean;
  /** Missing while there is nothing to choose from. */
  onToggleAllSelect?: () => void;
  onConfirm?: () => void;
  /** What happens to the chosen vehicles. */
  confirmText?: string;
  /** It is on its way. */
  loading?: boolean;
}

/** A page on which several vehicles are ticked, with the bar that counts them and goes on. */
export function PageContainer({
  children,
  showBottomBar = false,
  selectedCount = 0,
  isAllSelect = false,
  onToggleAllSelect,
  onConfirm,
  confirmText = '确定',
  loading,
}: PageContainerProps) {
  const { left, right, bottom } = useSafeAreaInsets();
  return (
    <Page style={{ paddingLeft: left, paddingRight: right, backgroundColor: colors.white }}>
      <View style={styles.content}>{children}</View>
      {showBottomBar && (
        <View style={[styles.bar, { paddingBottom: bottom + getScaleWidth(8) }]}>
          <Pressable
            accessibilityRole="checkbox"
            accessibilityLabel="全选"
            aria-checked={isAllSelect}
            onPress={onToggleAllSelect}
            style={({ pressed }) => [styles.all, pressed && styles.pressed]}
          >
            <Tick checked={isAllSelect} size={getScaleWidth(20)} />
            <Text style={styles.text}>全选</Text>
          </Pressable>
          <Text style={[styles.text, styles.count]}>
            已选择<Text style={styles.number}>{selectedCount}</Text>辆
          </Text>
          <Button
            text={confirmText}
            loading={loading}
            onPress={onConfirm}
            style={styles.confirm}
            textStyle={styles.confirmText}
          />
        </View>
      )}
    </Page>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1 },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingTop: getScaleWidth(8),
    paddingHorizontal: getScaleWidth(14),
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.line,
    backgroundColor: colors.white,
  },
  all: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(6),
    paddingRight: getScaleWidth(14),
  },
  pressed: { opacity: 0.5 },
  text: { fontSize: getScaleWidth(14), color: colors.text },
  count: { flex: 1, fontVariant: ['tabular-nums'] },
  number: { fontWeight: '500', color: colors.blue },
  confirm: { width: getScaleWidth(100), height: getScaleWidth(36), marginLeft: 0 },
  confirmText: { fontSize: getScaleWidth(14), fontWeight: '500' },
});
