/*
 * Draws one department as a row and calls itself for each child, so a whole tree comes from a
 * single root node. It holds no state: the caller owns the selected id and the set of open ids,
 * and both callbacks go down unchanged to every level. The radio on the left reports a selection,
 * while the label beside it reports a toggle. A new selection or opening shows once the caller
 * passes new props.
 */
import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { Pressable, StyleSheet, View } from 'react-native';
import type { DeptNode } from '@/api/fleet';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

type DeptId = DeptNode['id'];

interface OrgTreeProps {
  node: DeptNode;
  /**
   * Grows by one per level and sets the indent: depth 2 is padded by twice getScaleWidth(16). The
   * root, at 0, gets neither padding nor a branch line.
   */
  depth?: number;
  selectedId?: DeptId;
  /** The departments whose children are shown. */
  expanded: ReadonlySet<DeptId>;
  onSelect: (id: DeptId) => void;
  /** Selects a department and opens or closes it. */
  onToggle: (id: DeptId) => void;
}

/** A department and, below it, the open ones. */
export function OrgTree({ node, depth = 0, ...tree }: OrgTreeProps) {
  // What is the same for the whole tree stays together in this object, so the recursive call can
  // spread it and replace only node and depth. A new shared prop reaches the deeper levels without
  // further wiring.
  const { selectedId, expanded, onSelect, onToggle } = tree;
  const { id, label, children = [] } = node;
  const isSelected = id === selectedId;
  // Children are rendered only under an open department. An id deeper down may stay in the set
  // while its parent is closed, and that branch then shows open again with the parent.
  const isExpanded = expanded.has(id);
  return (
    <>
      <View style={[styles.row, { paddingLeft: getScaleWidth(16) * depth }]}>
        {depth > 0 && <View style={styles.branch} />}
        <Pressable
          accessibilityRole="radio"
          accessibilityLabel={`选择${label}`}
          aria-checked={isSelected}
          onPress={() => onSelect(id)}
          style={styles.radioArea}
        >
          <View style={[styles.radio, isSelected && styles.radioOn]}>
            {isSelected && <View style={styles.dot} />}
          </View>
        </Pressable>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={label}
          aria-expanded={isExpanded}
          onPress={() => onToggle(id)}
          style={({ pressed }) => [styles.label, pressed && styles.pressed]}
        >
          <Text style={[styles.text, isSelected && styles.selected]} numberOfLines={2}>
            {label}
          </Text>
          {children.length > 0 && (
            <View style={isExpanded && styles.turned}>
              <IconChevronRight size={getScaleWidth(18)} color={colors.textFaint} />
            </View>
          )}
        </Pressable>
      </View>
      {isExpanded &&
        children.map((child) => <OrgTree key={child.id} node={child} depth={depth + 1} {...tree} />)}
    </>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: getScaleWidth(48), flexDirection: 'row', alignItems: 'center' },
  branch: {
    width: getScaleWidth(8),
    height: getScaleWidth(10),
    marginBottom: getScaleWidth(8),
    borderLeftWidth: 1,
    borderBottomWidth: 1,
    borderColor: colors.disabled,
    borderBottomLeftRadius: getScaleWidth(3),
  },
  radioArea: {
    width: getScaleWidth(40),
    height: getScaleWidth(48),
    alignItems: 'center',
    justifyContent: 'center',
  },
  radio: {
    width: getScaleWidth(20),
    height: getScaleWidth(20),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: colors.disabled,
    borderRadius: getScaleWidth(10),
  },
  radioOn: { borderColor: colors.blue },
  dot: {
    width: getScaleWidth(10),
    height: getScaleWidth(10),
    borderRadius: getScaleWidth(5),
    backgroundColor: colors.blue,
  },
  label: { flex: 1, height: getScaleWidth(48), flexDirection: 'row', alignItems: 'center' },
  pressed: { opacity: 0.5 },
  text: { flex: 1, fontSize: getScaleWidth(15), color: colors.text },
  selected: { fontWeight: 'bold' },
  turned: { transform: [{ rotate: '90deg' }] },
});
