import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { LoadingSwitch } from '@/components/forms/LoadingSwitch';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useAction } from '@/core/useAction';
import { connectsByItself, setAutoConnect } from '@/digitalKey';

/** The switch for the key's automatic connection. */
export function AutoConnectCard({ label, description }: { label: string; description: string }) {
  const [isOn, setOn] = useState(true);
  const { busy, run } = useAction();
  useEffect(() => {
    void connectsByItself().then(setOn);
  }, []);

  const toggle = () =>
    run(
      async () => {
        await setAutoConnect(!isOn);
        setOn(!isOn);
      },
      { change: `${isOn ? '关闭' : '开启'}${label}` },
    );

  return (
    <View style={styles.card}>
      <Pressable
        accessibilityRole="switch"
        accessibilityLabel={label}
        aria-checked={isOn}
        aria-busy={busy}
        disabled={busy}
        onPress={toggle}
        style={styles.row}
      >
        <Text style={styles.label}>{label}</Text>
        <LoadingSwitch
          value={isOn}
          loading={busy}
          width={getScaleWidth(42)}
          height={getScaleWidth(22.22)}
          circleStyle={styles.knob}
        />
      </Pressable>
      <Text style={styles.text}>{description}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    marginTop: getScaleWidth(12),
    marginHorizontal: getScaleWidth(14),
    paddingHorizontal: getScaleWidth(14),
    paddingBottom: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  row: {
    minHeight: getScaleWidth(52),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  label: { fontSize: getScaleWidth(15), color: colors.text },
  knob: { width: getScaleWidth(16), height: getScaleWidth(16), borderRadius: getScaleWidth(8) },
  text: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(18), color: colors.textFaint },
});
