/*
 * Loads a PDF file and the component that draws it, with a percentage meanwhile and an error page
 * if either fails. A failure that the drawn page finds later comes back through onFail, which
 * drops the stored copy and marks the file as unreadable; the error page then offers a reload.
 */
import { memo, useState, type ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { NetworkError } from '@/components/page/NetworkError';
import { Text } from '@/components/Text';
import { ownPage } from '@/components/web/ownPage';
import { logError } from '@/core/log';
import { getScaleWidth } from '@/core/scale';
import { useAnswer } from '@/core/useAnswer';
import { documentFiles } from '@/platform/documentFiles';
import type { LocalDocument } from '@/platform/documentFiles/types';
import { loadPage } from './pdf/loadPage';
import type { PdfPageProps } from './pdf/PdfPage';

/**
 * Made together in one answer, so all three keep their identity between renders. PageHost's memo
 * relies on that.
 */
interface Opened {
  file: LocalDocument;
  Page: ComponentType<PdfPageProps>;
  onFail: (reason: string) => Promise<void>;
}

/** The PDF file behind an address, from the phone's own copy where it has one. */
export function PdfView({ address }: { address: string }) {
  // A share of 1, rounded up for display: 0.421 shows as 43%.
  const [progress, setProgress] = useState(0);
  // The file itself, not a flag: once a reload brings another file object, the comparison below
  // fails and the error page goes by itself.
  const [unreadable, setUnreadable] = useState<LocalDocument>();
  const { data, failed, reload } = useAnswer(async (): Promise<Opened> => {
    // Both start at once, and the failure of either fails the whole answer.
    const [file, Page] = await Promise.all([documentFiles.load(address, setProgress), loadPage()]);
    const onFail = async (reason: string) => {
      logError('[PdfView]', reason);
      // The next try must not read the same broken copy again.
      await documentFiles.forget(address);
      // Comes after the copy is forgotten, because the error page lets the user reload at once.
      setUnreadable(file);
    };
    return { file, Page, onFail };
  }, address);

  // `data &&` matters: before the first answer both sides would be undefined, and so equal.
  if (failed || (data && data.file === unreadable)) return <NetworkError onLoad={reload} />;
  if (data) return <PageHost {...data} />;
  return (
    <View style={styles.loading} accessibilityLiveRegion="polite">
      <Text style={styles.progress}>{`${Math.ceil(progress * 100)}%`}</Text>
    </View>
  );
}

/** Drawn once: on phones each redraw would send all properties to the page again. */
const PageHost = memo(function PageHost({ file, Page, onFail }: Opened) {
  return (
    <View style={styles.page}>
      <Page size={file.size} read={file.read} onFail={onFail} dom={ownPage} />
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden' },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  progress: { fontSize: getScaleWidth(16), fontVariant: ['tabular-nums'], color: 'rgba(51, 51, 51, 1)' },
});
