/*
 * Shows the department tree and keeps two pieces of state, the selected id and the set of expanded
 * nodes. Once useDepartments has an answer, it sets the starting point for both; from then on
 * presses change only this local state. The asking screen hears of the choice when save calls
 * onRefresh from the route's params, so going back without saving discards it.
 */
import IconX from '@tabler/icons-react-native/IconX';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { DeptNode } from '@/api/fleet';
import { useTapShield } from '@/components/dialogs/TapShield';
import { Button } from '@/components/forms/Button';
import { LoadingPage } from '@/components/page/LoadingPage';
import { NetworkError } from '@/components/page/NetworkError';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { colorStyles } from '@/core/styles';
import { showToast } from '@/core/toast';
import { idsUnder, pathTo, useDepartments } from '@/services/departments';
import { OrgTree } from './OrgTree';

type DeptId = DeptNode['id'];

/** Chooses one department for a member or a vehicle and hands it to the screen that asks. */
export default function OrgSelectScreen({ navigation, route }: ScreenProps<'OrgSelectScreen'>) {
  const { deptId, onRefresh } = route.params ?? {};
  const { bottom } = useSafeAreaInsets();
  const [selectedId, setSelectedId] = useState<DeptId>();
  // Never changed in place: toggle makes a new Set, because React skips the update when it is
  // given the same object.
  const [expanded, setExpanded] = useState<ReadonlySet<DeptId>>(new Set());
  useTapShield(expanded);
  const {
    data: tree,
    busy,
    reload,
  } = useDepartments({
    onAnswer: (loaded) => {
      // Three cases in turn. A deptId found in the tree selects the last node on its path. One
      // that is not found is kept as it came, so the selection does not jump to another
      // department. With no deptId the first root is taken, or nothing if the tree is empty.
      setSelectedId(pathTo(loaded, deptId)?.at(-1)?.id ?? (deptId || loaded[0]?.id));
      // Starts with the tree opened out, from the ids gathered under each root.
      setExpanded(new Set(loaded.flatMap(idsUnder)));
    },
  });

  const toggle = (id: DeptId) => {
    // Opening or closing a node selects it as well.
    setSelectedId(id);
    const next = new Set(expanded);
    // delete returns true if the id was present, so this closes an open node and opens a closed
    // one: {1, 2} becomes {1} for id 2, and {1, 2, 3} for id 3.
    if (!next.delete(id)) next.add(id);
    setExpanded(next);
  };

  // Derived on each render, so it cannot fall out of step with selectedId. It is empty when no
  // path leads to the selected id.
  const label = pathTo(tree, selectedId)?.at(-1)?.label ?? '';
  const save = () => {
    // Reached after the chip's clear button, or before the tree has loaded, since the save button
    // is never disabled. The screen stays open.
    if (!selectedId) return showToast('请选择组织');
    onRefresh?.({ id: selectedId, label });
    leaveScreen(navigation);
  };

  // Without a tree, busy decides between the loading page and the error page; once there is a tree
  // it stays drawn whatever busy says.
  return (
    <Page>
      <TopBar navigation={navigation} text="所属组织" />
      <View style={styles.content}>
        {!tree && (busy ? <LoadingPage background={false} /> : <NetworkError onLoad={reload} />)}
        {tree && (
          <ScrollView contentContainerStyle={styles.tree}>
            {tree.map((root) => (
              <View key={root.id} style={styles.card}>
                <OrgTree
                  node={root}
                  selectedId={selectedId}
                  expanded={expanded}
                  onSelect={setSelectedId}
                  onToggle={toggle}
                />
              </View>
            ))}
          </ScrollView>
        )}
      </View>
      <View style={[styles.bottom, { paddingBottom: bottom + getScaleWidth(12) }]}>
        {tree && !!selectedId && (
          <View style={styles.chip}>
            <Text style={styles.chipText} numberOfLines={1}>
              {label}
            </Text>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="清除所选组织"
              onPress={() => setSelectedId(undefined)}
              hitSlop={getScaleWidth(14)}
            >
              <IconX size={getScaleWidth(16)} color={colors.blue} />
            </Pressable>
          </View>
        )}
        <Button text="保存" onPress={save} style={styles.save} />
      </View>
    </Page>
  );
}

/**
 * maxWidth on chip and flexShrink on chipText make a long department name shorten instead of
 * pushing the clear button out.
 */
const styles = StyleSheet.create({
  content: { flex: 1 },
  tree: { padding: getScaleWidth(14), gap: getScaleWidth(12) },
  card: {
    paddingVertical: getScaleWidth(4),
    paddingHorizontal: getScaleWidth(12),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  bottom: {
    gap: getScaleWidth(12),
    paddingTop: getScaleWidth(12),
    paddingHorizontal: getScaleWidth(16),
    backgroundColor: colorStyles.__bg_white_.backgroundColor,
  },
  chip: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    minHeight: getScaleWidth(32),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(8),
    paddingHorizontal: getScaleWidth(12),
    borderRadius: getScaleWidth(16),
    backgroundColor: colors.blueTint,
  },
  chipText: { flexShrink: 1, fontSize: getScaleWidth(14), color: colors.blue },
  save: { width: '100%', marginLeft: 0 },
});
