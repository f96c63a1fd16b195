/*
 * Draws a label and a row of pill-shaped buttons that act as one radio group. It keeps no state:
 * the parent passes the index that is chosen, a press hands back an index through onChoose, and
 * the highlight moves once the parent renders with the new one.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface ChoicesProps {
  label: string;
  /**
   * Each text is also its button's React key, so two equal texts in one list would clash.
   */
  texts: string[];
  /**
   * Index into texts; one outside the list, such as -1, leaves every button unmarked.
   */
  chosen: number;
  /** Also hears a press on what is chosen. */
  onChoose: (index: number) => void;
}

/** A few choices beside what they are about. */
export const Choices = ({ label, texts, chosen, onChoose }: ChoicesProps) => (
  <View style={styles.row} accessibilityRole="radiogroup" accessibilityLabel={label}>
    <Text style={styles.label}>{label}</Text>
    {texts.map((text, index) => (
      <Pressable
        key={text}
        accessibilityRole="radio"
        aria-checked={index === chosen}
        onPress={() => onChoose(index)}
        hitSlop={{ top: 8, bottom: 8 }}
        style={[styles.choice, index === chosen && styles.chosen]}
      >
        <Text style={[styles.text, index === chosen && styles.chosenText]}>{text}</Text>
      </Pressable>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(8),
    marginBottom: getScaleWidth(12),
    paddingHorizontal: getScaleWidth(14),
  },
  label: { marginRight: getScaleWidth(4), fontSize: getScaleWidth(13), color: colors.textMuted },
  choice: {
    height: getScaleWidth(28),
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(14),
    backgroundColor: colors.panel,
  },
  chosen: { backgroundColor: colors.blueTint },
  text: { fontSize: getScaleWidth(12), color: colors.textMuted },
  chosenText: { fontWeight: '500', color: colors.blue },
});
