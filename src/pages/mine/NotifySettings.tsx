/*
 * Lists the kinds of message with a switch for each, and leaves loading and changing them to
 * useSubscriptions. The page shows one of three things: a retry notice, a loading sign or the
 * rows. A press on a row calls toggle, and the row's new state comes back through the hook's types
 * and isBusy.
 */
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { LoadingSwitch } from '@/components/forms/LoadingSwitch';
import { NetworkError } from '@/components/page/NetworkError';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { useSubscriptions } from './settings/useSubscriptions';

/** Which kinds of message the user wants. */
export default function NotifySettings({ navigation }: ScreenProps<'NotifySettings'>) {
  // The types may be undefined until they are loaded; the empty default lets the rows be mapped
  // without a check.
  const { types = [], isBusy, loading, failed, load, toggle } = useSubscriptions();
  const { bottom } = useSafeAreaInsets();
  // Failure is tested before loading, so the retry notice wins if both are set. In the rows the
  // whole Pressable is the switch: it carries the role, the checked state and the press, while
  // LoadingSwitch only receives what to show. A type without an id falls back to its index as key,
  // which holds only as long as the order does not change.
  return (
    <Page>
      <TopBar navigation={navigation} text="消息通知" />
      {failed ? (
        <NetworkError onLoad={load} style={styles.notice} />
      ) : loading ? (
        <ActivityIndicator
          accessibilityLabel="加载中"
          size="large"
          color={colors.blue}
          style={styles.notice}
        />
      ) : (
        <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + getScaleWidth(24) }]}>
          <View style={styles.rows}>
            {types.map((type, index) => (
              <Pressable
                key={type.id ?? index}
                accessibilityRole="switch"
                accessibilityLabel={type.name}
                aria-checked={type.subscribe}
                aria-busy={isBusy(type)}
                onPress={() => void toggle(type)}
                style={({ pressed }) => [styles.row, index > 0 && styles.divided, pressed && styles.pressed]}
              >
                <Text style={styles.name}>{type.name}</Text>
                <LoadingSwitch value={type.subscribe} loading={isBusy(type)} />
              </Pressable>
            ))}
          </View>
        </ScrollView>
      )}
    </Page>
  );
}

/**
 * Hidden overflow clips the pressed background of the first and last rows to the rounded corners
 * of the card.
 */
const styles = StyleSheet.create({
  notice: { flex: 1 },
  content: { paddingTop: getScaleWidth(12), paddingHorizontal: getScaleWidth(14) },
  rows: { borderRadius: getScaleWidth(10), backgroundColor: colors.white, overflow: 'hidden' },
  row: {
    minHeight: getScaleWidth(56),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: getScaleWidth(12),
    paddingHorizontal: getScaleWidth(16),
  },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.shadow },
  pressed: { backgroundColor: colors.panel },
  name: { flex: 1, fontSize: getScaleWidth(15), color: colors.text },
});
