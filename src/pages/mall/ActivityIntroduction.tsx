/*
 * Draws one activity from the record in the route and fetches its long description separately by
 * activityId. Title, picture and facts come from the record, so they need not wait for the
 * request; only the text area depends on it. From here the user goes on to the ranking or, when
 * the record has a briefingUrl, opens the share dialog.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { activityRecord, reqActivityDetail } from '@/api/activity';
import { ShareModal } from '@/components/dialogs/ShareModal';
import { Button } from '@/components/forms/Button';
import { useScrollOffset } from '@/components/page/FadingBar';
import { NetworkError } from '@/components/page/NetworkError';
import { Text } from '@/components/Text';
import { Image } from '@/components/pictures/Image';
import { HtmlView } from '@/components/web/HtmlView';
import { colors } from '@/core/colors';
import { logWarn } from '@/core/log';
import type { ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { shareWebPage } from '@/core/share';
import { useAnswer } from '@/core/useAnswer';
import { ActivityFacts } from './activities/ActivityFacts';
import { ActivityTitle } from './activities/ActivityTitle';

/** One activity: what it is about, and the ways to its ranking and to WeChat. */
export default function ActivityIntroduction({ navigation, route }: ScreenProps<'ActivityIntroduction'>) {
  // The initializer runs on the first render only, so later changes of the route's params do not
  // alter the record. The code below allows for no record at all: the title falls back to 活动介绍 and
  // the ranking is handed an empty object.
  const [data] = useState(() => activityRecord(route.params?.data));
  const { activityId, activityName, activityTitle, briefingUrl, image } = data ?? {};
  const { bottom } = useSafeAreaInsets();
  const { offset, onScroll } = useScrollOffset();
  const [isSharing, setSharing] = useState(false);
  // Without an activityId no request is sent and the description is an empty string. That still
  // counts as an answer, because the error notice needs data to be undefined; a reply without a
  // text ends up the same way.
  const description = useAnswer(
    async () => (activityId ? (accepted(await reqActivityDetail(activityId), '加载失败') ?? '') : ''),
    String(activityId),
  );

  // A failed share is logged and goes no further, so the promise given to ShareModal does not
  // reject and the user sees no message from here.
  const share = async (scene: 0 | 1) => {
    try {
      // The `!` holds because the dialog opens only through onShare, which ActivityTitle gets only
      // when briefingUrl is set.
      await shareWebPage({ url: briefingUrl!, title: activityTitle }, scene);
    } catch (error) {
      logWarn('[活动分享]', error);
    }
  };

  // The error notice takes the place of the text only if there is no description to show; if a
  // request fails while one is still held, that one stays.
  return (
    <View style={styles.page}>
      <ActivityTitle
        offset={offset}
        navigation={navigation}
        title={activityTitle ?? '活动介绍'}
        onShare={briefingUrl ? () => setSharing(true) : undefined}
      />
      <ScrollView onScroll={onScroll} scrollEventThrottle={16} showsVerticalScrollIndicator={false}>
        <Image source={{ uri: image }} style={styles.picture} />
        <View style={styles.head}>
          <Text style={styles.name} numberOfLines={1}>
            {activityName}
          </Text>
          <ActivityFacts data={data} />
        </View>
        <View style={styles.text}>
          {description.failed && description.data === undefined ? (
            <NetworkError onLoad={description.reload} style={styles.failed} />
          ) : (
            <HtmlView html={description.data} />
          )}
        </View>
      </ScrollView>
      <View style={[styles.foot, { paddingBottom: bottom + getScaleWidth(8) }]}>
        <Button
          text="排行榜"
          onPress={() => navigation.navigate('ActivityRanking', { data: data ?? {} })}
          style={styles.button}
        />
      </View>
      <ShareModal visible={isSharing} onClose={() => setSharing(false)} onShare={share} />
    </View>
  );
}

/**
 * The picture's aspectRatio derives its height from the width, so a 375 wide screen reserves 220
 * before the image has loaded and the text below does not jump.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white },
  picture: { width: '100%', aspectRatio: 375 / 220, backgroundColor: colors.blueTint },
  head: {
    gap: getScaleWidth(10),
    marginHorizontal: getScaleWidth(14),
    paddingVertical: getScaleWidth(16),
    borderBottomWidth: 1,
    borderBottomColor: colors.stripe,
  },
  name: {
    fontSize: getScaleWidth(18),
    lineHeight: getScaleWidth(26),
    fontWeight: 'bold',
    color: colors.text,
  },
  text: { paddingHorizontal: getScaleWidth(14), paddingBottom: getScaleWidth(20) },
  failed: { height: getScaleWidth(380) },
  foot: {
    paddingTop: getScaleWidth(8),
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.line,
    backgroundColor: colors.white,
  },
  button: { alignSelf: 'center', marginLeft: 0 },
});
