import IconMinus from '@tabler/icons-react-native/IconMinus';
import IconPlus from '@tabler/icons-react-native/IconPlus';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/forms/IconButton';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface QuantityStepperProps {
  quantity: number;
  onMinus: () => void;
  onPlus: () => void;
}

const SIDE = getScaleWidth(28);

export const QuantityStepper = ({ quantity, onMinus, onPlus }: QuantityStepperProps) => (
  <View style={styles.row}>
    <IconButton label="减少数量" size={SIDE} onPress={onMinus}>
      <View style={styles.box}>
        <IconMinus size={getScaleWidth(16)} color={quantity > 1 ? colors.text : colors.disabled} />
      </View>
    </IconButton>
    <Text style={styles.quantity} accessibilityLabel={`数量 ${quantity}`}>
      {quantity}
    </Text>
    <IconButton label="增加数量" size={SIDE} onPress={onPlus}>
      <View style={styles.box}>
        <IconPlus size={getScaleWidth(16)} color={colors.text} />
      </View>
    </IconButton>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  box: {
    width: SIDE,
    height: SIDE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(6),
    backgroundColor: colors.stripe,
  },
  quantity: {
    minWidth: getScaleWidth(44),
    fontSize: getScaleWidth(16),
    fontWeight: '500',
    fontVariant: ['tabular-nums'],
    textAlign: 'center',
    color: colors.text,
  },
});
