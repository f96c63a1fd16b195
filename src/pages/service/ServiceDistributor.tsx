import { reqDistributorList, type OutletQuery } from '@/api/outlets';
import type { ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { useModel } from '@/store/createModel';
import { resourceModel } from '@/store/models/resourceModel';
import { OutletFinder } from './outlets/OutletFinder';

/** The nearest ones: there is no further page. */
async function ask(query: OutletQuery) {
  const records = accepted(await reqDistributorList(query), '请求经销商失败！');
  return { records, total: records.length };
}

export default function ServiceDistributor({ navigation }: ScreenProps<'ServiceDistributor'>) {
  const picture = useModel(resourceModel, (pictures) => pictures.R_Service_Distributor);
  return (
    <OutletFinder
      navigation={navigation}
      title="经销商查询"
      storedKey="Distributor_city"
      picture={picture}
      ask={ask}
    />
  );
}
