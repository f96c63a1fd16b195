/*
 * Reads the phone's contacts, filters them by the typed text and reports the chosen one through
 * the contactSelected event before leaving. The state book tells which of four views appears: a
 * spinner, a failure with a retry button, an empty notice or the list. Filtering is kept apart
 * from typing: search follows the field at once, while shown holds the rows last computed and the
 * search they belong to.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, Image, StyleSheet, View } from 'react-native';
import { Button } from '@/components/forms/Button';
import { SearchField } from '@/components/forms/SearchField';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { logError } from '@/core/log';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { useNewest } from '@/core/newest';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { contacts } from '@/platform/contacts';
import { ContactList } from './contacts/ContactList';
import { entriesOf, rowsOf, type ContactEntry, type ContactRow } from './contacts/contactRows';
import { contactSelected } from './keyEvents';

const FAILED = '加载联系人失败，请重试';
/**
 * Milliseconds without a keystroke before the rows are filtered.
 */
const TYPING_MS = 300;

/** Everybody in the phone's contacts, or nothing while they load; "failed" when nobody can read them. */
type Book = ContactEntry[] | 'failed' | undefined;

/**
 * Reading the contacts and loading the pinyin module run in parallel, and the module is imported
 * here rather than at the top, so it is loaded when this screen needs it. If either fails, the
 * whole read is rejected and the screen shows its failure view.
 */
async function readContacts() {
  const [people, { getPinyinInitial }] = await Promise.all([contacts.getAll(), import('./contacts/pinyin')]);
  return entriesOf(people, getPinyinInitial);
}

/** Picks somebody from the phone's contacts. */
export default function ContactPickerScreen({ navigation }: ScreenProps<'ContactPickerScreen'>) {
  const [book, setBook] = useState<Book>();
  const [search, setSearch] = useState('');
  // The search is stored beside its rows so that find can tell whether they are already up to
  // date.
  const [shown, setShown] = useState<{ search: string; rows: ContactRow[] }>({ search: '', rows: [] });
  // The vertical offset of the list area within the page, 0 until the first layout; ContactList
  // receives it along with the rows.
  const [above, setAbove] = useState(0);
  // Each call to begin starts a new read and returns a test that tells whether that read is still
  // the newest.
  const begin = useNewest();

  const loadContacts = () => {
    const isNewest = begin();
    readContacts().then(
      (entries) => {
        // An older read that answers late must not overwrite the result of the one begun after it.
        if (!isNewest()) return;
        setBook(entries);
        setShown({ search, rows: rowsOf(entries, search) });
      },
      (error) => {
        // Logged ahead of the check below, so that the failure of an overtaken read still leaves a
        // trace, though it changes neither the view nor raises a toast.
        logError('[ContactPickerScreen] 加载联系人列表失败:', error);
        if (!isNewest()) return;
        setBook('failed');
        showToast(FAILED);
      },
    );
  };
  const onOpen = useEffectEvent(loadContacts);
  useEffect(() => onOpen(), []);

  const retry = () => {
    // Back to undefined, which swaps the failure view and its button for the spinner while the new
    // read runs.
    setBook(undefined);
    loadContacts();
  };

  // An effect event, so the timer below works on the book and search current when it fires,
  // without either being a reason to restart it.
  const find = useEffectEvent(() => {
    // Does nothing while there is no list to filter, or when the rows already belong to this
    // search, as after typing a letter and deleting it again.
    if (Array.isArray(book) && search !== shown.search) setShown({ search, rows: rowsOf(book, search) });
  });
  // Each change of search cancels the pending timer and starts another: "a", "ab" and "abc" typed
  // in quick succession cause one filtering, for "abc".
  useEffect(() => {
    const timer = setTimeout(() => find(), TYPING_MS);
    return () => clearTimeout(timer);
  }, [search]);

  // useState calls the outer function once and keeps the inner one, so onPick stays the same
  // function through every render and typing gives ContactList no new callback.
  const [pick] = useState(() => ({ displayName, phoneNumber }: ContactEntry) => {
    // All whitespace is taken out of the name, inside as well as around it: "Li Na " becomes
    // "LiNa". The number is passed on as it stands.
    contactSelected.emit({ name: displayName.replace(/\s/g, ''), phone: phoneNumber });
    leaveScreen(navigation);
  });

  return (
    <Page style={styles.page}>
      <TopBar navigation={navigation} text="选择联系人" />
      <View style={styles.search}>
        <SearchField
          placeholder="在联系人中搜索"
          value={search}
          onChangeText={setSearch}
          style={styles.field}
        />
      </View>
      <View style={styles.list} onLayout={({ nativeEvent }) => setAbove(nativeEvent.layout.y)}>
        {book === undefined && (
          <View style={styles.notice}>
            <ActivityIndicator size="large" color={colors.blue} accessibilityLabel="正在读取通讯录" />
          </View>
        )}
        {book === 'failed' && (
          <View style={styles.notice}>
            <Text style={styles.failed}>{FAILED}</Text>
            <Button text="重试" onPress={retry} style={styles.retry} />
          </View>
        )}
        {Array.isArray(book) && !book.length && (
          <View style={styles.notice}>
            <Image source={require('@/assets/images/empty/contacts.png')} style={styles.picture} />
            <Text style={styles.none}>暂无联系人</Text>
          </View>
        )}
        {Array.isArray(book) && !!book.length && (
          <ContactList rows={shown.rows} above={above} onPick={pick} />
        )}
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: colors.white },
  search: {
    height: getScaleWidth(52),
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: getScaleWidth(14),
  },
  field: { backgroundColor: colors.panel },
  list: { flex: 1 },
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: getScaleWidth(16) },
  failed: { fontSize: getScaleWidth(14), color: colors.textSoft },
  retry: { width: getScaleWidth(160), height: getScaleWidth(44), marginLeft: 0 },
  picture: { width: getScaleWidth(150), height: getScaleWidth(150) },
  none: { fontSize: getScaleWidth(14), color: colors.blue },
});
