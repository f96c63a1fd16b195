import IconSearch from '@tabler/icons-react-native/IconSearch';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { TextInput, type TextInputProps } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface SearchFieldProps extends Omit<TextInputProps, 'style'> {
  /** Of the field around the text: its ground, height and corners. */
  style?: StyleProp<ViewStyle>;
}

/** One line to search in, behind a magnifier. The owner keeps the text and cleans it as its list wants it. */
export const SearchField = ({ style, ...input }: SearchFieldProps) => (
  <View style={[styles.field, style]}>
    <IconSearch size={getScaleWidth(16)} color={colors.textFaint} />
    <TextInput
      placeholderTextColor={colors.textFaint}
      autoCorrect={false}
      clearButtonMode="while-editing"
      returnKeyType="search"
      {...input}
      style={styles.input}
    />
  </View>
);

const styles = StyleSheet.create({
  field: {
    flex: 1,
    height: getScaleWidth(40),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(8),
    paddingHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(20),
    backgroundColor: colors.white,
  },
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    padding: 0,
    outlineWidth: 0,
    fontSize: getScaleWidth(14),
    color: colors.text,
  },
});
