import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { SwipedPages } from '@/components/tabs/SwipedPages';
import { TabRow } from '@/components/tabs/TabRow';
import { colors } from '@/core/colors';
import type { AppNavigation, ScreenProps } from '@/core/navigation';
import { NewsCard } from './news/NewsCard';
import { NewsList } from './news/NewsList';
import { useNews, type MessageKind } from './news/useNews';

const kinds: { type: MessageKind; title: string }[] = [
  { type: 2, title: '车辆提醒' },
  { type: 1, title: '系统通知' },
];

/** The message centre. */
export default function ScreenNews({ navigation }: ScreenProps<'ScreenNews'>) {
  const [tab, setTab] = useState(0);
  return (
    <Page>
      <TopBar navigation={navigation} text="消息中心" />
      <TabRow titles={kinds.map(({ title }) => title)} selected={tab} onSelect={setTab} style={styles.tabs} />
      <SwipedPages selected={tab} onSelect={setTab}>
        {kinds.map(({ type }) => (
          <NewsTypeScreen key={type} type={type} navigation={navigation} />
        ))}
      </SwipedPages>
    </Page>
  );
}

function NewsTypeScreen({ type, navigation }: { type: MessageKind; navigation: AppNavigation }) {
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
