/*
 * Lists the vehicles' electronic manuals and opens the one that is picked. The list comes from
 * useKeptAnswer, whose state chooses between the error page, the loading page and the list that
 * can be pulled to refresh. A flag decides the kind of row: one opens the manual as a web page
 * after its address is checked, the other leads to the PDF screen.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { manual, reqManuals, type VehicleManualRecord } from '@/api/guides';
import { useStorageNotice } from '@/components/dialogs/useStorageNotice';
import { ListRefresh } from '@/components/lists/ListRefresh';
import { LoadingPage } from '@/components/page/LoadingPage';
import { NetworkError } from '@/components/page/NetworkError';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { TEST_RUNNING_DIGITAL_USER_GUIDE } from '@/core/flags';
import type { ScreenProps } from '@/core/navigation';
import { list } from '@/core/read';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { DataStorageKeys } from '@/core/storage';
import { showToast } from '@/core/toast';
import { useKeptAnswer } from './guides/useKeptAnswer';
import { ManualItem, ManualUrlItem } from './manuals/ManualItem';

/**
 * Reads a list of manuals; it stands outside the component, as loadManuals does, so both stay the
 * same functions on every render.
 */
const manuals = list(manual);
const loadManuals = async () => accepted(await reqManuals(), '电子说明书加载失败').records;

/** The vehicles' manuals, to read here or to keep. */
export default function DigitalUserGuide({ navigation }: ScreenProps<'DigitalUserGuide'>) {
  // One reload serves both the error page's button and the pull to refresh.
  const { data, failed, refreshing, reload } = useKeptAnswer('vehicleManuals', manuals, loadManuals);
  // The rows ask isAllowed, while notice has to be rendered by this page; it stands outside the
  // content, so it is there in every state.
  const { isAllowed, notice } = useStorageNotice(
    DataStorageKeys.SERVICE.TIP_SAVE_PDF,
    '开启后，可将电子说明书保存到本地，方便查看及线下分享',
  );

  // Used only by the rows that the flag turns on.
  const openPage = ({ title, content: url }: VehicleManualRecord) => {
    if (!url) return showToast('链接地址为空');
    if (!/^https?:\/\/[^\s/]/i.test(url)) return showToast('链接格式无效');
    navigation.navigate('ManualDetails', { title, url });
  };

  // A failure is looked at first, so it shows the error page even when there is data. An empty
  // list still gives a page that can be pulled.
  return (
    <Page>
      <TopBar navigation={navigation} text="电子说明书" />
      <View style={styles.content}>
        {failed ? (
          <NetworkError onLoad={reload} />
        ) : !data ? (
          <LoadingPage />
        ) : (
          <ScrollView
            refreshControl={<ListRefresh refreshing={refreshing} onRefresh={() => void reload()} />}
            contentContainerStyle={styles.list}
          >
            {data.map((record, index) =>
              TEST_RUNNING_DIGITAL_USER_GUIDE ? (
                <ManualUrlItem key={record.id ?? index} record={record} onOpen={() => openPage(record)} />
              ) : (
                <ManualItem
                  key={record.id ?? index}
                  record={record}
                  isAllowed={isAllowed}
                  onOpen={({ id, title, content }) =>
                    navigation.navigate('ElectricityManual', { id, title, content })
                  }
                />
              ),
            )}
          </ScrollView>
        )}
      </View>
      {notice}
    </Page>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1 },
  list: { gap: getScaleWidth(12), padding: getScaleWidth(14) },
});
