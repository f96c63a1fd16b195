/*
 * Lists the after-sales phone lines and dials the one that is touched. The list runs on the shared
 * paging hook, although the cloud delivers all lines in one answer. When there are none, an empty
 * view takes the place of the usual hint.
 */
import IconPhone from '@tabler/icons-react-native/IconPhone';
import { Pressable, StyleSheet, View } from 'react-native';
import { reqAfterSalePhones } from '@/api/afterSales';
import { PagedList } from '@/components/lists/PagedList';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { callPhone } from '@/core/systemSettings';
import { usePages } from '@/core/usePages';

/**
 * Ignores the page and page size that usePages offers, as the request takes neither.
 */
async function loadLines() {
  const records = accepted(await reqAfterSalePhones(), '请求售后电话失败！');
  // The total equals what was delivered: three lines give a total of 3, so no further page is left
  // to ask for.
  return { records, total: records.length };
}

/** The lines that help after the sale, each dialled with one touch. */
export default function AfterSale({ navigation }: ScreenProps<'AfterSale'>) {
  // No idOf is given, so the lines are passed on without an id of their own.
  const pages = usePages(loadLines);
  return (
    <Page>
      <TopBar navigation={navigation} text="售后电话" />
      <View style={styles.list}>
        <PagedList
          pages={pages}
          empty={<View />}
          renderItem={({ item: { name, phone } }) => (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={`致电${name ?? ''}`}
              onPress={() => void callPhone(phone)}
              style={({ pressed }) => [styles.card, pressed && styles.pressed]}
            >
              <Text style={styles.name}>{name}</Text>
              <IconPhone size={getScaleWidth(22)} strokeWidth={1.5} color={colors.blue} />
            </Pressable>
          )}
          contentContainerStyle={styles.content}
        />
      </View>
    </Page>
  );
}

/**
 * The list takes the height that the top bar leaves, and the name takes the width that the phone
 * icon leaves, which keeps the icons in one column at the right.
 */
const styles = StyleSheet.create({
  list: { flex: 1 },
  content: { padding: getScaleWidth(14) },
  card: {
    minHeight: getScaleWidth(60),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(12),
    marginBottom: getScaleWidth(10),
    paddingHorizontal: getScaleWidth(16),
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.white,
  },
  pressed: { backgroundColor: colors.blueTint },
  name: { flex: 1, fontSize: getScaleWidth(15), color: colors.text },
});
