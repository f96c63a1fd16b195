import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { NetworkError } from '@/components/page/NetworkError';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { colors } from '@/core/colors';
import type { ApiResponse } from '@/core/http';
import type { AppNavigation } from '@/core/navigation';
import { useAnswer } from '@/core/useAnswer';
import { wait } from '@/core/wait';
import { WebPage } from './WebPage';

/** Lets the page slide in before its text is drawn. */
const LOAD_AFTER_MS = 500;

interface AgreementPageProps {
  navigation: AppNavigation;
  /** Gets the document, an HTML text, alone or as the answer's `content`. */
  ask: () => Promise<ApiResponse<{ content?: string } | string | undefined>>;
}

async function loadDocument(ask: AgreementPageProps['ask']) {
  await wait(LOAD_AFTER_MS);
  const { code, msg, data } = await ask();
  const document = typeof data === 'string' ? data : data?.content;
  if (code !== 200 || !document) throw new Error(`${code} ${msg}`);
  return document;
}

/** A published document, such as one of the app's agreements. */
export function AgreementPage({ navigation, ask }: AgreementPageProps) {
  const { data: text, failed, reload } = useAnswer(() => loadDocument(ask), '');

  return (
    <Page>
      <TopBar navigation={navigation} />
      <View style={styles.content}>
        {failed ? (
          <NetworkError onLoad={reload} />
        ) : text === undefined ? (
          <ActivityIndicator
            accessibilityLabel="加载中"
            size="large"
            color={colors.text}
            style={styles.content}
          />
        ) : (
          <WebPage html={text} navigation={navigation} />
        )}
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({ content: { flex: 1 } });
