import type { ReactElement } from 'react';
import { StyleSheet, View, type ScrollViewProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { RankEntry } from '@/api/activity';
import { FlashList } from '@/components/lists/FlashList';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import { LoadingPage } from '@/components/page/LoadingPage';
import { NetworkError } from '@/components/page/NetworkError';
import { getScaleWidth } from '@/core/scale';
import { ItemList } from './ItemList';

interface RankListProps {
  header: ReactElement;
  /** Missing until the first answer. */
  rows?: RankEntry[];
  /** The contest's. */
  type?: number;
  /** What the vehicles of these rows run on. */
  fuelType?: number | string;
  /** Other rows are on their way. */
  busy: boolean;
  failed: boolean;
  onRetry: () => void;
  onScroll: ScrollViewProps['onScroll'];
}

/** The vehicles of a ranking, or why there are none, under a header that scrolls with them. */
export function RankList({ header, rows, type, fuelType, busy, failed, onRetry, onScroll }: RankListProps) {
  const { bottom } = useSafeAreaInsets();
  const notice = failed ? (
    <NetworkError onLoad={onRetry} />
  ) : !rows ? (
    <LoadingPage background={false} />
  ) : (
    !rows.length && <EmptyCarTip tip="暂无排名信息" style={styles.picture} />
  );
  return (
    <FlashList
      data={notice ? [] : rows}
      extraData={busy}
      keyExtractor={(_, index) => String(index)}
      renderItem={({ item }) => (
        <View aria-busy={busy} style={busy && styles.former}>
          <ItemList item={item} type={type} fuelType={fuelType} />
        </View>
      )}
      ListHeaderComponent={header}
      ListEmptyComponent={<View style={styles.notice}>{notice}</View>}
      onScroll={onScroll}
      scrollEventThrottle={16}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ paddingBottom: bottom + getScaleWidth(20) }}
    />
  );
}

const styles = StyleSheet.create({
  former: { opacity: 0.4 },
  notice: { height: getScaleWidth(330) },
  picture: { marginTop: getScaleWidth(40) },
});
