import { useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { otaUpgradeHistory, type OtaVersion } from '@/api/ota';
import { PagedList } from '@/components/lists/PagedList';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import type { ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { usePages } from '@/core/usePages';
import { vehicleOf } from '@/store/models/vehicleModel';
import { DetailModal } from './versions/DetailModal';
import { VersionHistoryCard } from './versions/VersionHistoryCard';

/** The software that a truck has had. */
export default function OTAUpgradeHistory({ navigation, route }: ScreenProps<'OTAUpgradeHistory'>) {
  const { vin } = vehicleOf(route.params);
  const { nowVersion = '' } = route.params ?? {};
  const { bottom } = useSafeAreaInsets();
  const [shown, setShown] = useState<OtaVersion>();
  const pages = usePages(
    async (current, pageSize) =>
      vin ? accepted(await otaUpgradeHistory({ vin, current, pageSize }), '加载失败') : undefined,
    { chosenBy: vin, keep: ['more'] },
  );

  return (
    <Page>
      <TopBar navigation={navigation} text="历史记录" />
      <PagedList
        pages={pages}
        empty="暂无信息"
        pullsWhenEmpty
        renderItem={({ item }) => (
          <VersionHistoryCard data={item} nowVersion={nowVersion} onPress={() => setShown(item)} />
        )}
        contentContainerStyle={{
          paddingTop: getScaleWidth(12),
          paddingHorizontal: getScaleWidth(14),
          paddingBottom: bottom + getScaleWidth(12),
        }}
      />
      <DetailModal version={shown} onClose={() => setShown(undefined)} />
    </Page>
  );
}
