import IconChevronDown from '@tabler/icons-react-native/IconChevronDown';
import IconChevronLeft from '@tabler/icons-react-native/IconChevronLeft';
import IconSearch from '@tabler/icons-react-native/IconSearch';
import { useEffect, useState } from 'react';
import { Keyboard, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import type { DeptNode } from '@/api/fleet';
import { useTapShield } from '@/components/dialogs/TapShield';
import { IconButton } from '@/components/forms/IconButton';
import { SearchField } from '@/components/forms/SearchField';
import { TouchArea } from '@/components/forms/TouchArea';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { backKey } from '@/platform/backKey';
import { useDepartments } from '@/services/departments';
import { statusFilterOptions, type MonitorFilter } from './filterRules';

interface FilterSearchBarProps {
  onFilterChange: (filter: MonitorFilter) => void;
  /** Shows the button that leaves the screen. */
  onBack?: () => void;
}

const [ALL_STATES] = statusFilterOptions;
const ALL_DEPARTMENTS = '全部车队';
type Department = Pick<DeptNode, 'id' | 'label'>;

/** Narrows the fleet by state and department, or by a search text, and tells its screen of each choice. */
export function FilterSearchBar({ onFilterChange, onBack }: FilterSearchBarProps) {
  const [isSearching, setSearching] = useState(false);
  const [searchText, setSearchText] = useState('');
  const [state, setState] = useState(ALL_STATES);
  const [department, setDepartment] = useState<Department>();
  const [open, setOpen] = useState<'states' | 'departments'>();
  const { data: tree = [] } = useDepartments({ recent: true });

  useTapShield(!!open);
  useTapShield(isSearching);
  useEffect(() => {
    if (!open) return;
    return backKey.onBackKey(() => {
      setOpen(undefined);
      return true;
    });
  }, [open]);

  const choose = (nextState: typeof state, nextDepartment: Department | undefined, isStateChosen = false) => {
    setState(nextState);
    setDepartment(nextDepartment);
    setOpen(undefined);
    onFilterChange({
      ...((isStateChosen || nextState !== ALL_STATES) && { status: nextState.value1 }),
      ...(nextDepartment && { deptId: nextDepartment.id }),
    });
  };

  const search = () => {
    Keyboard.dismiss();
    setState(ALL_STATES);
    setDepartment(undefined);
    onFilterChange(searchText ? { searchText } : {});
  };

  const endSearch = () => {
    Keyboard.dismiss();
    setSearching(false);
    setSearchText('');
    choose(state, department);
  };

  return (
    <View style={styles.line}>
      {open && <TouchArea onPress={() => setOpen(undefined)} style={styles.beside} />}
      {onBack && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="返回"
          onPress={onBack}
          hitSlop={getScaleWidth(4)}
          style={({ pressed }) => [styles.back, pressed && styles.pressed]}
        >
          <IconChevronLeft size={getScaleWidth(22)} color={colors.text} />
        </Pressable>
      )}
      {isSearching ? (
        <View style={styles.bar}>
          <SearchField
            value={searchText}
            onChangeText={setSearchText}
            onSubmitEditing={search}
            placeholder="搜索VIN码、车牌号或自编号"
            autoFocus
            style={styles.field}
          />
          <TextButton text="搜索" onPress={search} />
          <TextButton text="取消" onPress={endSearch} />
        </View>
      ) : (
        <View style={styles.bar}>
          <Choice
            text={state.label}
            isSet={state !== ALL_STATES}
            isOpen={open === 'states'}
            onPress={() => setOpen(open === 'states' ? undefined : 'states')}
          />
          <Choice
            text={department?.label ?? ALL_DEPARTMENTS}
            isSet={!!department}
            isOpen={open === 'departments'}
            onPress={() => setOpen(open === 'departments' ? undefined : 'departments')}
          />
          <View style={styles.divider} />
          <IconButton
            label="搜索"
            size={getScaleWidth(40)}
            onPress={() => {
              setOpen(undefined);
              setSearching(true);
            }}
          >
            <IconSearch size={getScaleWidth(18)} color={colors.text} />
          </IconButton>
        </View>
      )}
      {open && (
        <ScrollView
          style={[styles.list, open === 'departments' && styles.right]}
          keyboardShouldPersistTaps="handled"
        >
          {open === 'states' ? (
            statusFilterOptions.map((option, index) => (
              <Row
                key={option.value}
                text={option.label}
                isChosen={option === state}
                divided={index > 0}
                onPress={() => choose(option, department, true)}
              />
            ))
          ) : (
            <>
              <Row text={ALL_DEPARTMENTS} isChosen={!department} onPress={() => choose(state, undefined)} />
              <Departments
                nodes={tree}
                chosen={department?.id}
                onChoose={(chosen) => choose(state, chosen)}
              />
            </>
          )}
        </ScrollView>
      )}
    </View>
  );
}

interface DepartmentsProps {
  nodes: DeptNode[];
  level?: number;
  chosen?: DeptNode['id'];
  onChoose: (department: Department) => void;
}

const Departments = ({ nodes, level = 0, chosen, onChoose }: DepartmentsProps) =>
  nodes.map((node) => (
    <View key={node.id}>
      <Row
        text={node.label}
        level={level}
        isChosen={String(node.id) === String(chosen)}
        divided={level === 0 || !!node.children?.length}
        onPress={() => onChoose({ id: node.id, label: node.label })}
      />
      {!!node.children?.length && (
        <Departments nodes={node.children} level={level + 1} chosen={chosen} onChoose={onChoose} />
      )}
    </View>
  ));

interface RowProps {
  text: string;
  level?: number;
  isChosen: boolean;
  divided?: boolean;
  onPress: () => void;
}

const Row = ({ text, level = 0, isChosen, divided, onPress }: RowProps) => (
  <Pressable
    accessibilityRole="menuitem"
    aria-selected={isChosen}
    onPress={onPress}
    style={({ pressed }) => [
      styles.row,
      { paddingLeft: getScaleWidth(12 + 16 * level) },
      divided && styles.divided,
      pressed && styles.pressed,
    ]}
  >
    <Text style={[styles.text, !isChosen && styles.faint]} numberOfLines={2}>
      {text}
    </Text>
  </Pressable>
);

interface ChoiceProps {
  text: string;
  isSet: boolean;
  isOpen: boolean;
  onPress: () => void;
}

const Choice = ({ text, isSet, isOpen, onPress }: ChoiceProps) => (
  <Pressable
    accessibilityRole="button"
    aria-expanded={isOpen}
    onPress={onPress}
    style={({ pressed }) => [styles.choice, pressed && styles.pressed]}
  >
    <Text style={[styles.text, !isSet && styles.faint]} numberOfLines={1}>
      {text}
    </Text>
    <IconChevronDown size={getScaleWidth(14)} color={colors.textFaint} />
  </Pressable>
);

const TextButton = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    style={({ pressed }) => [styles.textButton, pressed && styles.pressed]}
  >
    <Text style={styles.link}>{text}</Text>
  </Pressable>
);

const HEIGHT = getScaleWidth(40);
const FAR = 2000;

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(8), zIndex: 1 },
  // The whole screen, wherever on it the bar stands.
  beside: { position: 'absolute', top: -FAR, bottom: -FAR, left: -FAR, right: -FAR },
  back: {
    width: getScaleWidth(38),
    height: getScaleWidth(38),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
    boxShadow: '0 2px 8px rgba(5, 22, 31, 0.08)',
  },
  bar: {
    flex: 1,
    height: HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
    boxShadow: '0 2px 8px rgba(5, 22, 31, 0.08)',
  },
  field: { backgroundColor: colors.clear, paddingRight: 0 },
  textButton: { height: HEIGHT, justifyContent: 'center', paddingHorizontal: getScaleWidth(9) },
  link: { fontSize: getScaleWidth(14), color: colors.blue },
  choice: {
    flex: 1,
    minWidth: 0,
    height: HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(4),
    paddingHorizontal: getScaleWidth(8),
  },
  text: { flexShrink: 1, fontSize: getScaleWidth(14), color: colors.text },
  faint: { color: colors.textFaint },
  divider: { width: 1, height: getScaleWidth(18), backgroundColor: colors.line },
  pressed: { opacity: 0.6 },
  list: {
    position: 'absolute',
    top: HEIGHT + getScaleWidth(6),
    left: 0,
    minWidth: getScaleWidth(140),
    maxWidth: getScaleWidth(260),
    maxHeight: getScaleWidth(240),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
    boxShadow: '0 4px 16px rgba(5, 22, 31, 0.16)',
  },
  right: { left: 'auto', right: 0, minWidth: getScaleWidth(220) },
  row: { minHeight: 44, justifyContent: 'center', paddingRight: getScaleWidth(12) },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.line },
});
