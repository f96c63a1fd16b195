import IconChevronDown from '@tabler/icons-react-native/IconChevronDown';
import IconSettings from '@tabler/icons-react-native/IconSettings';
import { useImperativeHandle, useState, type Ref } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/forms/IconButton';
import { SearchField } from '@/components/forms/SearchField';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { VehicleFilter } from './filterVehicles';

export interface FilterFormHandle {
  /** Closes the open choice. */
  refresh(): void;
}

interface FilterFormProps {
  shareRef?: Ref<FilterFormHandle>;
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
export function FilterForm({ shareRef, onFilter, onSetting }: FilterFormProps) {
  const [choices, setChoices] = useState<Choices>({ searchText: '' });
  const [open, setOpen] = useState<'state' | 'band'>();
  useImperativeHandle(shareRef, () => ({ refresh: () => setOpen(undefined) }), []);

  const change = (changed: Partial<Choices>) => {
    const next = { ...choices, ...changed };
    setChoices(next);
    onFilter({
      searchText: next.searchText,
      status: next.state?.status,
      battery: next.band?.battery ?? {},
    });
  };
  const toggle = (name: 'state' | 'band') => setOpen(open === name ? undefined : name);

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
          open={open === 'state'}
          onToggle={() => toggle('state')}
          onChoose={(state) => {
            setOpen(undefined);
            change({ state });
          }}
        />
        <Choice
          placeholder="剩余电量"
          options={bands}
          chosen={choices.band}
          open={open === 'band'}
          onToggle={() => toggle('band')}
          onChoose={(band) => {
            setOpen(undefined);
            change({ band });
          }}
        />
      </View>
    </View>
  );
}

interface ChoiceProps<T> {
  placeholder: string;
  options: T[];
  chosen?: T;
  open: boolean;
  onToggle: () => void;
  onChoose: (option: T) => void;
}

function Choice<T extends { label: string }>({
  placeholder,
  options,
  chosen,
  open,
  onToggle,
  onChoose,
}: ChoiceProps<T>) {
  return (
    <View style={styles.choice}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={chosen ? `${placeholder}：${chosen.label}` : placeholder}
        aria-expanded={open}
        onPress={onToggle}
        style={[styles.field, styles.choiceField]}
      >
        <Text style={[styles.label, chosen && styles.chosen]} numberOfLines={1}>
          {chosen?.label ?? placeholder}
        </Text>
        <View style={open && styles.turned}>
          <IconChevronDown size={getScaleWidth(16)} color={GREY} />
        </View>
      </Pressable>
      {open && (
        <View style={styles.options}>
          {options.map((option, index) => (
            <Pressable
              key={option.label}
              accessibilityRole="menuitem"
              onPress={() => onChoose(option)}
              style={({ pressed }) => [styles.option, index > 0 && styles.divided, pressed && styles.pressed]}
            >
              <Text style={[styles.label, option === chosen && styles.chosen]}>{option.label}</Text>
            </Pressable>
          ))}
        </View>
      )}
    </View>
  );
}

const MAIN = colors.text;
const GREY = colors.textFaint;

const styles = StyleSheet.create({
  // The open choice lies over the list below.
  form: { zIndex: 2, paddingHorizontal: getScaleWidth(14), paddingTop: getScaleWidth(4) },
  line: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(12) },
  choices: { marginTop: getScaleWidth(10) },
  field: {
    height: getScaleWidth(40),
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: getScaleWidth(12),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
  },
  search: { borderRadius: getScaleWidth(8) },
  choice: { flex: 1 },
  choiceField: { justifyContent: 'space-between' },
  label: { flexShrink: 1, fontSize: getScaleWidth(14), color: GREY },
  chosen: { color: MAIN, fontWeight: '500' },
  turned: { transform: [{ rotate: '180deg' }] },
  options: {
    position: 'absolute',
    top: getScaleWidth(44),
    left: 0,
    right: 0,
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
    boxShadow: '0 6px 20px rgba(20, 40, 80, 0.16)',
    overflow: 'hidden',
  },
  option: {
    height: getScaleWidth(44),
    justifyContent: 'center',
    marginHorizontal: getScaleWidth(12),
  },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.line },
  pressed: { opacity: 0.5 },
});
