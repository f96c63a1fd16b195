/*
 * Opens one message from the route's data, marks it as read, and shows it in one of two ways. A
 * notice is drawn from the passed record alone; a reminder uses only the record's type, to load
 * the list of reminders it belongs to. Data that gives no record leads to the empty tip, and
 * nothing is marked.
 */
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { messageRecord, readSysMessage, readVehicleMessage, type MessageRecord } from '@/api/message';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { useTicks } from '@/components/useTicks';
import { colors } from '@/core/colors';
import { logError } from '@/core/log';
import type { AppNavigation, ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { contentTitle } from './news/contentTitle';
import { formatMessageInfoTime } from './news/messageTimes';
import { NewsInfoCard } from './news/NewsInfoCard';
import { NewsList } from './news/NewsList';
import { useNews } from './news/useNews';

/**
 * Must stay equal to the type that ScreenNews passes for its 系统通知 tab.
 */
const NOTICE = 1;

/** A system notice, or a vehicle's reminder among the others of its type. */
export default function NewsInfo({ navigation, route }: ScreenProps<'NewsInfo'>) {
  // Whatever is not 1, a missing type included, is treated as a vehicle's reminder.
  const isNotice = route.params?.type === NOTICE;
  // Read once and kept, so the message is the same object at each render. The effect below depends
  // on it and would send its request again if a new object came each time. Route data that changes
  // later is not taken over.
  const [message] = useState(() => messageRecord(route.params?.data));

  useEffect(() => {
    if (!message) return;
    const markRead = isNotice ? readSysMessage : readVehicleMessage;
    // Nobody waits for it: at worst the message counts as unread a little longer.
    markRead(message.type ?? '', message.id).catch((error) => logError('[消息]', error));
  }, [message, isNotice]);

  return (
    <Page>
      <TopBar navigation={navigation} text="消息详情" />
      {!message ? (
        <EmptyCarTip tip="暂无消息" emptyImg={require('@/assets/images/empty/messages.png')} />
      ) : isNotice ? (
        <Notice message={message} />
      ) : (
        <Reminders typeId={message.type} navigation={navigation} />
      )}
    </Page>
  );
}

function Notice({ message: { time, title, content } }: { message: MessageRecord }) {
  // The time text is worked out while rendering, so it needs a new render to keep up with the
  // clock; 60000 ms is one minute.
  useTicks(60000);
  return (
    <ScrollView contentContainerStyle={styles.notice}>
      <Text style={styles.time}>{formatMessageInfoTime(time)}</Text>
      <Text style={styles.title}>{title || contentTitle(content)}</Text>
      <Text style={styles.content}>{content}</Text>
    </ScrollView>
  );
}

function Reminders({ typeId, navigation }: { typeId?: number; navigation: AppNavigation }) {
  // 2 is the kind that ScreenNews uses for 车辆提醒; typeId narrows the list to the opened message's
  // type.
  const news = useNews(2, typeId);
  // A row that is missing or has no time is formatted from an empty string. The list below puts a
  // time heading above a row only when this text differs from that of the row before: texts A, A,
  // B give headings at rows 0 and 2. It compares the formatted text, not the raw time.
  const timeAt = (index: number) => formatMessageInfoTime(news.rows[index]?.time ?? '');
  return (
    <NewsList
      news={news}
      renderRow={(data, index) => (
        <View>
          {(index === 0 || timeAt(index) !== timeAt(index - 1)) && (
            <Text style={[styles.time, styles.header]}>{timeAt(index)}</Text>
          )}
          <NewsInfoCard data={data} onPressJoin={() => navigation.navigate('BusinessJoinFiling', { data })} />
        </View>
      )}
    />
  );
}

/**
 * The time style serves both the notice and the list; header adds the space above that only the
 * list's headings need.
 */
const styles = StyleSheet.create({
  notice: { gap: getScaleWidth(12), padding: getScaleWidth(14) },
  time: { fontSize: getScaleWidth(12), textAlign: 'center', color: colors.textFaint },
  header: { marginTop: getScaleWidth(14) },
  title: {
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    fontWeight: 'bold',
    color: colors.text,
  },
  content: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(20), color: colors.text },
});
