import { reqStationList, type OutletQuery } from '@/api/outlets';
import type { ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { DataStorageKeys } from '@/core/storage';
import { useModel } from '@/store/createModel';
import { resourceModel } from '@/store/models/resourceModel';
import { OutletFinder } from './outlets/OutletFinder';

const ask = async (query: OutletQuery) => accepted(await reqStationList(query), '请求服务网点失败！');

export default function ServiceStation({ navigation }: ScreenProps<'ServiceStation'>) {
  const picture = useModel(resourceModel, (pictures) => pictures.R_Service_Station);
  return (
    <OutletFinder
      navigation={navigation}
      title="网点列表"
      storedKey={DataStorageKeys.SERVICE.STATION_CITY}
      picture={picture}
      ask={ask}
    />
  );
}
