/*
 * Lists the user's vehicles with their keys, twenty to a page, and opens the key settings from the
 * title bar. usePages asks askPage for each page and gives the result to the list, where one card
 * stands for one entry. The list does not watch the keys itself: other screens announce a change
 * through needReloadDigitalCarList, and it reloads.
 */
import IconSettings from '@tabler/icons-react-native/IconSettings';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { IconButton } from '@/components/forms/IconButton';
import { PagedList } from '@/components/lists/PagedList';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { usePages } from '@/core/usePages';
import { useWhenChanged } from '@/core/useWhenChanged';
import { needReloadDigitalCarList } from '@/core/vehicleEvents';
import { getVehicleList } from '@/digitalKey';
import { entriesOf, listFault, type CarEntry } from './keys/carEntries';
import { KeyVehicleCard } from './keys/KeyVehicleCard';

/**
 * The vin alone would not do, because two keys of the same vehicle are two entries.
 */
const nameOf = ({ vin, dkId }: CarEntry) => `${vin} ${dkId}`;

/**
 * Kept outside the component, so it is the same function at every render. The server's own total
 * is passed along, unlike in the share list, whose call returns bare records.
 */
async function askPage(pageNum: number, pageSize: number) {
  const { vehicleList, totalRecords } = await getVehicleList({ pageNum, pageSize });
  return { records: entriesOf(vehicleList), total: totalRecords };
}

/** Every vehicle that the user holds a key of. */
export default function DigitalCarList({ navigation }: ScreenProps<'DigitalCarList'>) {
  const { bottom } = useSafeAreaInsets();
  const pages = usePages(askPage, {
    first: 0,
    size: 20,
    idOf: nameOf,
    onFailed: (error) => showToast(listFault(error)),
  });

  // DigitalKeyManagement, for one, emits this after a key has been activated or downloaded.
  useWhenChanged(needReloadDigitalCarList, () => void pages.reload());

  return (
    <Page>
      <TopBar
        navigation={navigation}
        text="数字钥匙"
        right={
          <IconButton
            label="设置"
            size={getScaleWidth(20)}
            onPress={() => navigation.navigate('DigitalSetting')}
            style={styles.settings}
          >
            <IconSettings size={getScaleWidth(20)} strokeWidth={1.7} color={colors.text} />
          </IconButton>
        }
      />
      <PagedList
        pages={pages}
        empty="暂无数字钥匙"
        renderItem={({ item }) => <KeyVehicleCard data={item} navigation={navigation} />}
        contentContainerStyle={{ paddingBottom: bottom + getScaleWidth(16) }}
      />
    </Page>
  );
}

const styles = StyleSheet.create({ settings: { alignSelf: 'center' } });
