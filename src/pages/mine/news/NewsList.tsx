import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import type { MessageRecord } from '@/api/message';
import { PagedList } from '@/components/lists/PagedList';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import { useTicks } from '@/components/useTicks';
import { getScaleWidth } from '@/core/scale';
import type { useNews } from './useNews';

interface NewsListProps {
  news: ReturnType<typeof useNews>;
  renderRow: (message: MessageRecord, index: number) => ReactElement;
}

export function NewsList({ news, renderRow }: NewsListProps) {
  // The rows say how long ago it was.
  useTicks(60000);
  return (
    <PagedList
      pages={news}
      empty={
        <EmptyCarTip
          emptyImg={require('@/assets/images/empty/messages.png')}
          tip="暂无消息"
          style={styles.empty}
        />
      }
      renderItem={({ item, index }) => renderRow(item, index)}
      onEndReachedThreshold={0.5}
      contentContainerStyle={styles.list}
    />
  );
}

const styles = StyleSheet.create({
  empty: { marginTop: getScaleWidth(60) },
  list: { paddingBottom: getScaleWidth(14) },
});
