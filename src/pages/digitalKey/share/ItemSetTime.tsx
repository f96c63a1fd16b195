import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { LinkRow } from '@/components/forms/LinkRow';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { DayHourModal } from './DayHourModal';
import { Section } from './Section';
import { choose, durations, until, type Validity } from './validity';

interface ItemSetTimeProps {
  data: Validity;
  changeData: (validity: Validity) => void;
}

/** How long the key is valid. */
export function ItemSetTime({ data, changeData }: ItemSetTimeProps) {
  const [isOpen, setOpen] = useState(false);
  const pick = (minute: string) => {
    setOpen(false);
    changeData(until(minute));
  };
  return (
    <Section title="时间设置">
      <Text style={styles.subtitle}>分享时长</Text>
      <View style={styles.options} accessibilityRole="radiogroup">
        {durations.map(({ duration, text }) => {
          const isChosen = duration === data.duration;
          return (
            <Pressable
              key={duration}
              accessibilityRole="radio"
              aria-checked={isChosen}
              onPress={() => changeData(choose(data, duration))}
              style={[styles.option, isChosen && styles.chosen]}
            >
              <Text style={[styles.text, isChosen && styles.chosenText]}>{text}</Text>
            </Pressable>
          );
        })}
      </View>
      <LinkRow text="到期时间" value={data.endTime.slice(0, 16)} divided onPress={() => setOpen(true)} />
      <DayHourModal
        open={isOpen}
        defaultValue={data.opensAt}
        onClose={() => setOpen(false)}
        onSubmit={pick}
      />
    </Section>
  );
}

const styles = StyleSheet.create({
  subtitle: {
    marginTop: getScaleWidth(14),
    marginHorizontal: getScaleWidth(14),
    fontSize: getScaleWidth(15),
    color: colors.text,
  },
  options: { flexDirection: 'row', gap: getScaleWidth(8), padding: getScaleWidth(14) },
  option: {
    flex: 1,
    minHeight: Math.max(44, getScaleWidth(40)),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.panel,
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.panel,
  },
  chosen: { borderColor: colors.blue, backgroundColor: colors.blueTint },
  text: { fontSize: getScaleWidth(14), color: colors.textSoft },
  chosenText: { color: colors.blue },
});
