import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { reqAgreement, type AgreementType } from '@/api/agreement';
import { NetworkError } from '@/components/page/NetworkError';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { colors } from '@/core/colors';
import { logError } from '@/core/log';
import type { AppNavigation } from '@/core/navigation';
import { wait } from '@/core/wait';
import { backKey } from '@/platform/backKey';
import { WebPage, type WebPageHandle } from './WebPage';

/** Lets the page slide in before its text is drawn. */
const LOAD_AFTER_MS = 500;

async function loadDocument(type: AgreementType) {
  await wait(LOAD_AFTER_MS);
  const reply = await reqAgreement(type);
  if (reply.code !== 200 || !reply.data) throw new Error(`${reply.code} ${reply.msg}`);
  return reply.data.content ?? '';
}

/** The published text of one of the app's agreements. */
export function AgreementPage({ type, navigation }: { type: AgreementType; navigation: AppNavigation }) {
  const [text, setText] = useState<string>();
  const [failed, setFailed] = useState(false);
  const page = useRef<WebPageHandle>(null);
  const canGoBack = useRef(false);

  const load = () =>
    loadDocument(type).then(
      (loaded) => {
        setText(loaded);
        setFailed(false);
      },
      (error) => {
        logError('[协议]', error);
        setFailed(true);
      },
    );
  const firstLoad = useEffectEvent(load);
  useEffect(() => void firstLoad(), []);

  // The back key first walks back through links followed inside the document.
  useEffect(
    () =>
      backKey.onBackKey(() => {
        if (!navigation.isFocused() || !canGoBack.current) return false;
        page.current?.goBack();
        return true;
      }),
    [navigation],
  );

  return (
    <Page>
      <TopBar navigation={navigation} />
      <View style={styles.content}>
        {failed ? (
          <NetworkError onLoad={load} />
        ) : text === undefined ? (
          <ActivityIndicator size="large" color={colors.text} style={styles.content} />
        ) : (
          <WebPage
            ref={page}
            html={text}
            onNavigate={(state) => {
              canGoBack.current = state.canGoBack;
            }}
          />
        )}
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({ content: { flex: 1 } });
