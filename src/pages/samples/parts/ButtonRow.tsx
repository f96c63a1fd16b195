/*
 * Turns a record of labels and handlers into a row of equally wide buttons, the first in the full
 * style and the later ones light.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/forms/Button';
import { getScaleWidth } from '@/core/scale';

/** Two buttons side by side. */
export const ButtonRow = ({ actions }: { actions: Record<string, () => void> }) => (
  <View style={styles.row}>
    {Object.entries(actions).map(([text, onPress], index) => (
      <Button key={text} text={text} light={index > 0} onPress={onPress} style={styles.button} />
    ))}
  </View>
);

/**
 * Width and margin are reset so that flex alone shares out the row; a single action fills it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: getScaleWidth(12) },
  button: { flex: 1, width: undefined, marginLeft: 0 },
});
