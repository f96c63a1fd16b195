import { useEffect, useMemo, useRef, useState } from 'react';
import { FlatList, Platform, StyleSheet, useWindowDimensions, type ViewToken } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { isYounger } from '@/core/time';
import { ContactItem } from './ContactItem';
import { layoutsOf, LETTER_HEIGHT, type ContactEntry, type ContactRow } from './contactRows';
import { LetterBar } from './LetterBar';

interface ContactListProps {
  rows: ContactRow[];
  /** How much of the screen stands over the list. */
  above: number;
  onPick: (entry: ContactEntry) => void;
}

/** As long as a jump may take: the rows that it passes don't count as shown. */
const JUMP_MS = 800;
const visible = { itemVisiblePercentThreshold: 20, minimumViewTime: 100 };

export function ContactList({ rows, above, onPick }: ContactListProps) {
  const { height } = useWindowDimensions();
  const list = useRef<FlatList<ContactRow>>(null);
  const [letter, setLetter] = useState<string>();
  const layouts = useMemo(() => layoutsOf(rows), [rows]);
  const jump = useRef<{ at: number; waiting?: string; isLaidOut?: boolean }>({ at: 0 });

  const jumpTo = (wanted: string) => {
    setLetter(wanted);
    // Before its first layout a list goes nowhere.
    jump.current.waiting = jump.current.isLaidOut ? undefined : wanted;
    const first = rows.findIndex((row) => row.letter === wanted && row.entry);
    if (first < 0 || !jump.current.isLaidOut) return;
    jump.current.at = Date.now();
    list.current?.scrollToOffset({ offset: layouts[first].offset, animated: false });
  };
  const isLaidOut = () => {
    jump.current.isLaidOut = true;
    if (jump.current.waiting) jumpTo(jump.current.waiting);
  };

  // The list takes this function once, for good.
  const [onViewable] = useState(() => ({ viewableItems }: { viewableItems: ViewToken<ContactRow>[] }) => {
    const [first] = viewableItems;
    if (first && !isYounger(jump.current.at, JUMP_MS)) setLetter(first.item.letter);
  });
  useEffect(() => list.current?.scrollToOffset({ offset: 0, animated: false }), [rows]);

  return (
    <>
      <FlatList
        ref={list}
        data={rows}
        getItemLayout={(_, index) => layouts[index]}
        keyExtractor={({ entry, letter: title }, index) => (entry ? `${index}` : title)}
        renderItem={({ item }) =>
          item.entry ? (
            <ContactItem entry={item.entry} onPick={onPick} />
          ) : (
            <Text style={styles.letter} accessibilityRole="header">
              {item.letter}
            </Text>
          )
        }
        onLayout={isLaidOut}
        onViewableItemsChanged={onViewable}
        viewabilityConfig={visible}
        initialNumToRender={20}
        maxToRenderPerBatch={10}
        updateCellsBatchingPeriod={50}
        windowSize={5}
        keyboardShouldPersistTaps="handled"
        // As in the kit's FlashList.
        keyboardDismissMode={Platform.OS === 'web' ? 'none' : 'on-drag'}
        ListEmptyComponent={<Text style={styles.empty}>未找到匹配的联系人</Text>}
      />
      <LetterBar top={Math.max(height * 0.4 - 100 - above, 0)} current={letter} onLetter={jumpTo} />
    </>
  );
}

const styles = StyleSheet.create({
  letter: {
    height: LETTER_HEIGHT,
    lineHeight: LETTER_HEIGHT,
    paddingHorizontal: getScaleWidth(14),
    fontSize: getScaleWidth(12),
    color: colors.textFaint,
    backgroundColor: colors.panel,
  },
  empty: {
    marginTop: getScaleWidth(80),
    textAlign: 'center',
    fontSize: getScaleWidth(14),
    color: colors.textFaint,
  },
});
