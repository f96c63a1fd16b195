/*
 * Shows the former keys of one vehicle as a read-only list that loads further pages as it is
 * scrolled. The vin comes from the route, usePages fetches the pages and each record becomes one
 * card.
 */
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PagedList } from '@/components/lists/PagedList';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { usePages } from '@/core/usePages';
import { getOwnerAuthorizationDigitalKeyList } from '@/digitalKey';
import { KeyHistoryCard } from './keys/KeyHistoryCard';
import { keyParams } from './keys/keyParams';

/**
 * The dkStatus that sets this list apart from BleKeyShareList, which makes the same request with
 * 1.
 */
const FORMER = 0;

/** The keys of a vehicle that others once had. */
export default function DigitalHistory({ navigation, route }: ScreenProps<'DigitalHistory'>) {
  const { bottom } = useSafeAreaInsets();
  const { vin } = keyParams(route.params);
  // Pages start at 0, and chosenBy ties the rows to the vin, so that another vehicle's history is
  // a different list.
  const pages = usePages(
    async (pageNum, pageSize) => ({
      records: await getOwnerAuthorizationDigitalKeyList({ vin, dkStatus: FORMER, pageNum, pageSize }),
    }),
    { chosenBy: vin, first: 0, idOf: (key) => key.dkId, keep: ['more'] },
  );
  return (
    <Page>
      <TopBar navigation={navigation} text="历史记录" />
      <PagedList
        pages={pages}
        empty="暂无历史记录"
        onEndReachedThreshold={0.4}
        renderItem={({ item }) => <KeyHistoryCard data={item} />}
        contentContainerStyle={{ paddingBottom: bottom + getScaleWidth(16) }}
      />
    </Page>
  );
}
