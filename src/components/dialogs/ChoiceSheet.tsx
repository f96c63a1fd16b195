import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useEarlyPress } from '@/components/forms/useEarlyPress';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { Overlay } from './Overlay';

interface Choice {
  text: string;
  onPress: () => void;
}

interface ChoiceSheetProps {
  /** What is chosen. */
  name: string;
  visible: boolean;
  onClose: () => void;
  choices: Choice[];
  /** The rows act as the finger comes down. */
  early?: boolean;
}

/** A few things to choose from, and "取消", at the lower edge. The owner closes it when one is chosen. */
export function ChoiceSheet({ name, visible, onClose, choices, early = false }: ChoiceSheetProps) {
  const { bottom } = useSafeAreaInsets();
  const Row = early ? EarlyRow : LateRow;
  return (
    <Overlay name={name} visible={visible} onClose={onClose} align="flex-end">
      <View style={[styles.sheet, { paddingBottom: bottom }]}>
        {choices.map(({ text, onPress }, index) => (
          <View key={text} style={index > 0 && styles.divided}>
            <Row text={text} onPress={onPress} />
          </View>
        ))}
        <View style={styles.band} />
        <Row text="取消" onPress={onClose} />
      </View>
    </Overlay>
  );
}

const EarlyRow = ({ text, onPress }: Choice) => <Row text={text} {...useEarlyPress(onPress)} />;
const LateRow = (choice: Choice) => <Row {...choice} />;

const Row = ({ text, ...presses }: Choice & { onPressIn?: () => void }) => (
  <Pressable
    accessibilityRole="button"
    {...presses}
    style={({ pressed }) => [styles.row, pressed && styles.pressed]}
  >
    <Text style={styles.text}>{text}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  sheet: {
    width: '100%',
    borderTopLeftRadius: getScaleWidth(16),
    borderTopRightRadius: getScaleWidth(16),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  row: { height: getScaleWidth(56), alignItems: 'center', justifyContent: 'center' },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.shadow },
  pressed: { backgroundColor: colors.panel },
  text: { fontSize: getScaleWidth(16), color: colors.text },
  band: { height: getScaleWidth(8), backgroundColor: colors.stripe },
});
