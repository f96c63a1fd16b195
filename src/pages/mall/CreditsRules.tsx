import { StyleSheet, View } from 'react-native';
import { reqPointsRules } from '@/api/points';
import { NetworkError } from '@/components/page/NetworkError';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { HtmlView } from '@/components/web/HtmlView';
import { WebPage } from '@/components/web/WebPage';
import { colors } from '@/core/colors';
import { publicBaseObsPath } from '@/core/config';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { useAnswer } from '@/core/useAnswer';

/** Published beside the app, for when the mall doesn't give them out. */
const STATIC_RULES = `${publicBaseObsPath}/app-image/credits/credits_rules.html`;

/** How points are earned and spent. */
export default function CreditsRules({ navigation }: ScreenProps<'CreditsRules'>) {
  const { data: reply, failed, busy, reload } = useAnswer(reqPointsRules, '');
  return (
    <Page style={styles.page}>
      <TopBar navigation={navigation} text="积分规则" />
      {failed && !busy ? (
        <NetworkError onLoad={reload} />
      ) : reply && reply.code !== 200 ? (
        <WebPage url={STATIC_RULES} navigation={navigation} />
      ) : (
        <View style={styles.content}>
          <HtmlView html={reply && (reply.data ?? '')} emptyText="暂无规则说明" scrolls />
        </View>
      )}
    </Page>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: colors.white },
  content: { flex: 1, paddingHorizontal: getScaleWidth(14) },
});
