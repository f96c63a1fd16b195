import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { Pressable, StyleSheet, View } from 'react-native';
import type { ActivityRecord } from '@/api/activity';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { Banner } from './Banner';
import { InstalmentStrip } from './InstalmentStrip';
import { TypeView } from './TypeView';
import type { useRanking } from './useRanking';

interface HeaderRankingProps {
  data?: ActivityRecord;
  ranking: ReturnType<typeof useRanking>;
  onOpenMine: () => void;
}

/** Above a ranking: the contest's picture and what the ranking is chosen by. */
export const HeaderRanking = ({ data, ranking, onOpenMine }: HeaderRankingProps) => (
  <View>
    <Banner data={data} />
    {!!data?.instalments.length && (
      <InstalmentStrip
        instalments={data.instalments}
        selected={ranking.picked}
        onSelect={ranking.pickInstalment}
      />
    )}
    <View style={styles.panel}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="我的排行"
        onPress={onOpenMine}
        style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      >
        <Text style={styles.title}>排行榜</Text>
        <Text style={styles.mine}>我的排行</Text>
        <IconChevronRight size={getScaleWidth(14)} strokeWidth={1.8} color={colors.textSoft} />
      </Pressable>
      <TypeView tree={ranking.tree} chosen={ranking.chosen} onChange={ranking.chooseTypes} />
    </View>
  </View>
);

const styles = StyleSheet.create({
  panel: {
    paddingTop: getScaleWidth(4),
    paddingHorizontal: getScaleWidth(14),
    borderTopLeftRadius: getScaleWidth(16),
    borderTopRightRadius: getScaleWidth(16),
    backgroundColor: colors.white,
  },
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(2) },
  pressed: { opacity: 0.6 },
  title: { flex: 1, fontSize: getScaleWidth(17), fontWeight: 'bold', color: colors.text },
  mine: { fontSize: getScaleWidth(13), color: colors.textSoft },
});
