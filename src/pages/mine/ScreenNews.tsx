/*
 * Splits the messages into two tabs, vehicle reminders and system notices, which share one list
 * component and differ only in the type they ask for. A press on a card hands its data and type to
 * NewsInfo.
 */
import { StyleSheet } from 'react-native';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Navigator, Screen } from '@/components/tabs/PageTabs';
import { TabRow } from '@/components/tabs/TabRow';
import { colors } from '@/core/colors';
import type { AppNavigation, ScreenProps } from '@/core/navigation';
import { NewsCard } from './news/NewsCard';
import { NewsList } from './news/NewsList';
import { useNews, type MessageKind } from './news/useNews';

/** The message centre. */
export default function ScreenNews({ navigation }: ScreenProps<'ScreenNews'>) {
  // The navigator hands its tab row and pages to arrange, which puts the row above the pages.
  return (
    <Page>
      <TopBar navigation={navigation} text="消息中心" />
      <Navigator
        arrange={(tabs, pages) => (
          <>
            <TabRow {...tabs} style={styles.tabs} />
            {pages}
          </>
        )}
      >
        <Screen name="车辆提醒">{() => <NewsTypeScreen type={2} navigation={navigation} />}</Screen>
        <Screen name="系统通知">{() => <NewsTypeScreen type={1} navigation={navigation} />}</Screen>
      </Navigator>
    </Page>
  );
}

function NewsTypeScreen({ type, navigation }: { type: MessageKind; navigation: AppNavigation }) {
  // Called once per tab, so each has its own list. The same type goes along to NewsInfo, where 1
  // shows the single notice and 2 the list of reminders.
  const news = useNews(type);
  return (
    <NewsList
      news={news}
      renderRow={(data) => (
        <NewsCard data={data} onPress={() => navigation.navigate('NewsInfo', { type, data })} />
      )}
    />
  );
}

const styles = StyleSheet.create({ tabs: { backgroundColor: colors.white } });
