/*
 * Shows a manual's web page under a title cut to a fixed length, with a loading page handed to the
 * web view.
 */
import { StyleSheet } from 'react-native';
import { LoadingPage } from '@/components/page/LoadingPage';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { WebPage } from '@/components/web/WebPage';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';

/**
 * Counted in UTF-16 units, as a string's length is.
 */
const LONGEST_TITLE = 16;

/**
 * A title of 16 stays whole; one of 17 becomes its first 16 and three dots.
 */
const shortened = (title: string) =>
  title.length > LONGEST_TITLE ? `${title.slice(0, LONGEST_TITLE)}...` : title;

/** A manual that is a web page. Its links lead no way back: the back key leaves at once. */
export default function ManualDetails({ navigation, route }: ScreenProps<'ManualDetails'>) {
  const { title = '', url } = route.params ?? {};
  return (
    <Page>
      <TopBar
        navigation={navigation}
        text={shortened(title)}
        textColor={colors.dark}
        textStyle={styles.title}
      />
      <WebPage url={url} loading={<LoadingPage />} />
    </Page>
  );
}

const styles = StyleSheet.create({ title: { fontSize: 16, maxWidth: '70%' } });
