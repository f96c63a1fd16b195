import IconSettings from '@tabler/icons-react-native/IconSettings';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { MenuButton } from '@/components/dialogs/MenuButton';
import { IconButton } from '@/components/forms/IconButton';
import { SearchField } from '@/components/forms/SearchField';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { VehicleFilter } from './filterVehicles';

interface FilterFormProps {
  /** Hears the whole filter at every change. */
  onFilter: (filter: VehicleFilter) => void;
  onSetting: () => void;
}

const VIN_LENGTH = 17;

const states = [
  { label: '全部', status: [0, 1, 2, 3] },
  { label: '行驶', status: [0, 1] },
  { label: '停车', status: [2] },
  { label: '离线', status: [3] },
];
const bands = [
  { label: '全部', battery: {} },
  { label: '≤ 12%', battery: { min: 0, max: 12 } },
  { label: '12%一40%', battery: { min: 12, max: 40 } },
  { label: '40%一80%', battery: { min: 40, max: 80 } },
  { label: '80%一100%', battery: { min: 80, max: 100 } },
];

interface Choices {
  searchText: string;
  state?: (typeof states)[number];
  band?: (typeof bands)[number];
}

/** The bar over the list of vehicles: search, state and charge. */
export function FilterForm({ onFilter, onSetting }: FilterFormProps) {
  const [choices, setChoices] = useState<Choices>({ searchText: '' });

  const change = (changed: Partial<Choices>) => {
    const next = { ...choices, ...changed };
    setChoices(next);
    onFilter({
      searchText: next.searchText,
      status: next.state?.status,
      battery: next.band?.battery ?? {},
    });
  };

  return (
    <View style={styles.form}>
      <View style={styles.line}>
        <SearchField
          value={choices.searchText}
          onChangeText={(text) => change({ searchText: text.trim() })}
          placeholder="请输入车牌号、自编号或车辆VIN"
          maxLength={VIN_LENGTH}
          style={styles.search}
        />
        <IconButton label="默认显示设置" size={getScaleWidth(24)} onPress={onSetting}>
          <IconSettings size={getScaleWidth(22)} color={MAIN} />
        </IconButton>
      </View>
      <View style={[styles.line, styles.choices]}>
        <Choice
          placeholder="车辆状态"
          options={states}
          chosen={choices.state}
          onChoose={(state) => change({ state })}
        />
        <Choice
          placeholder="剩余电量"
          options={bands}
          chosen={choices.band}
          onChoose={(band) => change({ band })}
        />
      </View>
    </View>
  );
}

interface ChoiceProps<T> {
  placeholder: string;
  options: T[];
  chosen?: T;
  onChoose: (option: T) => void;
}

const Choice = <T extends { label: string }>({ placeholder, options, chosen, onChoose }: ChoiceProps<T>) => (
  <MenuButton
    accessibilityLabel={chosen ? `${placeholder}：${chosen.label}` : placeholder}
    texts={options.map(({ label }) => label)}
    chosen={chosen ? options.indexOf(chosen) : -1}
    onChoose={(index) => onChoose(options[index])}
    style={[styles.field, styles.choice]}
  >
    <Text style={[styles.label, chosen && styles.chosen]} numberOfLines={1}>
      {chosen?.label ?? placeholder}
    </Text>
  </MenuButton>
);

const MAIN = colors.text;

const styles = StyleSheet.create({
  form: { paddingHorizontal: getScaleWidth(14), paddingTop: getScaleWidth(4) },
  line: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(12) },
  choices: { marginTop: getScaleWidth(10) },
  field: {
    height: getScaleWidth(40),
    paddingHorizontal: getScaleWidth(12),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
  },
  search: { borderRadius: getScaleWidth(8) },
  choice: { flex: 1, justifyContent: 'space-between' },
  label: { flexShrink: 1, fontSize: getScaleWidth(14), color: colors.textFaint },
  chosen: { color: MAIN, fontWeight: '500' },
});
