/*
 * Shows the path to the current department as a breadcrumb and the departments right below it as a
 * list. A press in either goes through choose, which moves the current id and tells the owner;
 * path, children and texts are then derived from that id and the tree. The tree comes from
 * useDepartments and the numbers from the owner, so either may arrive first.
 */
import IconBuilding from '@tabler/icons-react-native/IconBuilding';
import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { useEffect, useMemo, useRef, useState } from 'react';
import { FlatList, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import type { DeptNode } from '@/api/fleet';
import { useTapShield } from '@/components/dialogs/TapShield';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { isIos } from '@/core/phone';
import { getScaleWidth } from '@/core/scale';
import { idsUnder, pathTo, useDepartments, type CountedDept } from '@/services/departments';

type DeptId = DeptNode['id'];

interface OrgStructureProps {
  /** How much each department holds, with everything below it. */
  deptNumbers?: CountedDept[];
  /** "vehicle": the numbers count vehicles, otherwise people. */
  type?: 'vehicle';
  /** Any other ground than white also takes less room. */
  backgroundColor?: string;
  /**
   * Called for presses only: the department shown at the beginning isn't reported. Pressing the
   * last step of the breadcrumb reports the current one again.
   */
  onChangeDept: (choice: { id: DeptId; allIds: DeptId[] }) => void;
}

const WHITE = colors.white;
/**
 * The id to begin with. A tree without it begins at its first department.
 */
const ROOT = 'root';

/**
 * Flattens the tree into one map that all levels of the recursion fill. The keys are texts, so
 * that an id finds its number whether it came as 7 or "7"; should an id occur twice, the later
 * count stands.
 */
function numbersOf(tree: CountedDept[] = [], numbers = new Map<string, number>()) {
  for (const { id, count, children } of tree) {
    numbers.set(String(id), count);
    numbersOf(children, numbers);
  }
  return numbers;
}

/** Walks the fleet's departments one level at a time; whoever shows it filters by the one chosen. */
export function OrgStructure({
  deptNumbers,
  type,
  backgroundColor = WHITE,
  onChangeDept,
}: OrgStructureProps) {
  const { data: tree = [], failed, reload } = useDepartments();
  const [currentId, setCurrentId] = useState<DeptId>(ROOT);
  useTapShield(currentId);
  const breadcrumb = useRef<ScrollView>(null);
  // Walks the tree of numbers again only when the owner passes another array, so one built in each
  // render would defeat it.
  const numbers = useMemo(() => numbersOf(deptNumbers), [deptNumbers]);

  // A tree that could not be loaded is asked for again once its numbers are there.
  const isDue = failed && numbers.size > 0;
  // Runs when isDue or reload changes, not with each render, so redraws in between send no further
  // request.
  useEffect(() => {
    if (isDue) void reload();
  }, [isDue, reload]);

  // Stands for a tree that is loading, failed or empty. It has to come after all the hooks, whose
  // order must not change between renders, and it ensures that tree[0] exists below.
  if (!tree.length) return <View style={styles.strip} />;

  // If a reloaded tree no longer holds the current department, the path falls back to the root,
  // then to the first department. It is thus never empty, which the next line relies on.
  const path = pathTo(tree, currentId) ?? pathTo(tree, ROOT) ?? [tree[0]];
  const children = path[path.length - 1].children ?? [];
  // A count of 0 is shown, as in "(0人)"; only a department without any count stands with its bare
  // name.
  const textOf = ({ id, label }: DeptNode) => {
    const number = numbers.get(String(id));
    return number === undefined ? label : `${label}(${number}${type === 'vehicle' ? '辆' : '人'})`;
  };
  // Works in both directions: a row leads one level down, a step of the breadcrumb back up. A
  // department without children can be chosen too, and the list then gives way to "暂无子部门".
  const choose = (department: DeptNode) => {
    setCurrentId(department.id);
    onChangeDept({ id: department.id, allIds: idsUnder(department) });
  };
  // Compared as text, so white written otherwise than in colors.white counts as another ground.
  const isCompact = backgroundColor !== WHITE;
  // getItemLayout reckons with this height instead of measuring, so the rows must be drawn exactly
  // this tall. The dividing line lies within it.
  const row = isCompact ? COMPACT.row : ROW;
  // Before scaling, the compact form has 116 - 34 = 82 for rows of 39: two whole ones and 4 over.
  // Otherwise 135 or 145 remain for rows of 50, so the third is cut and shows that the list goes
  // on.
  const maxHeight = getScaleWidth(isCompact ? 116 : isIos ? 175 : 185);

  return (
    <View style={{ backgroundColor, maxHeight }}>
      <ScrollView
        ref={breadcrumb}
        horizontal
        showsHorizontalScrollIndicator={false}
        onContentSizeChange={() => breadcrumb.current?.scrollToEnd({ animated: false })}
        style={styles.breadcrumb}
        contentContainerStyle={styles.path}
      >
        {path.map((department, index) => (
          <Pressable
            key={department.id}
            accessibilityRole="button"
            onPress={() => choose(department)}
            style={({ pressed }) => [styles.step, isCompact && styles.compactStep, pressed && styles.pressed]}
          >
            {index > 0 && <IconChevronRight size={getScaleWidth(14)} color={GREY} />}
            <Text style={[styles.stepText, index === path.length - 1 && styles.current]}>
              {textOf(department)}
            </Text>
          </Pressable>
        ))}
      </ScrollView>
      {children.length ? (
        <FlatList
          data={children}
          keyExtractor={({ id }) => String(id)}
          initialNumToRender={20}
          maxToRenderPerBatch={20}
          getItemLayout={(_, index) => ({ length: row, offset: row * index, index })}
          persistentScrollbar
          nestedScrollEnabled
          renderItem={({ item, index }) => (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={textOf(item)}
              onPress={() => choose(item)}
              style={({ pressed }) => [
                styles.row,
                { height: row },
                index > 0 && styles.divided,
                pressed && styles.pressed,
              ]}
            >
              <IconBuilding size={getScaleWidth(18)} color={colors.blue} />
              <Text style={styles.rowText} numberOfLines={2}>
                {textOf(item)}
              </Text>
              {!!item.children?.length && <IconChevronRight size={getScaleWidth(16)} color={GREY} />}
            </Pressable>
          )}
        />
      ) : (
        <Text style={styles.none}>暂无子部门</Text>
      )}
    </View>
  );
}

/**
 * The component may use these constants although they stand below it, since it reads them only
 * when it renders.
 */
const GREY = colors.textFaint;
const ROW = getScaleWidth(50);
/** Two whole rows, and the line above the third that says that there are more. */
const COMPACT = { path: getScaleWidth(34), row: getScaleWidth(39) };

/**
 * Creating the styles reads GREY and COMPACT at once, so both must be declared above. The
 * breadcrumb neither grows nor shrinks, because a ScrollView would otherwise share the height with
 * the list.
 */
const styles = StyleSheet.create({
  strip: { height: getScaleWidth(16) },
  breadcrumb: { flexGrow: 0, flexShrink: 0 },
  path: { paddingHorizontal: getScaleWidth(14) },
  step: { height: getScaleWidth(40), flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(2) },
  compactStep: { height: COMPACT.path },
  stepText: { fontSize: getScaleWidth(13), color: colors.textMuted },
  current: { fontWeight: 'bold', color: colors.blue },
  pressed: { opacity: 0.5 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(8),
    marginHorizontal: getScaleWidth(14),
  },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.line },
  rowText: { flex: 1, fontSize: getScaleWidth(14), lineHeight: getScaleWidth(18), color: colors.text },
  none: {
    paddingVertical: getScaleWidth(16),
    fontSize: getScaleWidth(13),
    textAlign: 'center',
    color: GREY,
  },
});
