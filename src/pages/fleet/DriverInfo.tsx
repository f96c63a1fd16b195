/*
 * Draws the member screen: a name field, a banner that leads to the invitation screen, a
 * department picker and the member list. useStaff holds the data and the filters; typed text goes
 * into it through setName, picked departments through setDepartments, and the rows to draw come
 * back as shown. The screen keeps no state of its own. Pressing a row opens DriverEdit with that
 * member as its data.
 */
import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import IconQrcode from '@tabler/icons-react-native/IconQrcode';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SearchField } from '@/components/forms/SearchField';
import { FlashList } from '@/components/lists/FlashList';
import { ListRefresh } from '@/components/lists/ListRefresh';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import { LoadingPage } from '@/components/page/LoadingPage';
import { NetworkError } from '@/components/page/NetworkError';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { OrgStructure } from '@/components/pickers/OrgStructure';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { ItemView } from './staff/ItemView';
import { useStaff } from './staff/useStaff';

/**
 * Caps what can be typed into the search field; names in the data are not checked against it.
 */
const LONGEST_NAME = 20;

/** The fleet's other members, by name and department. */
export default function DriverInfo({ navigation }: ScreenProps<'DriverInfo'>) {
  // reload serves the retry button of the error page, while pull serves the pull gesture and has
  // refreshing as its own spinner flag.
  const { shown, chosenBy, counted, failed, busy, refreshing, reload, pull, name, setName, setDepartments } =
    useStaff();
  // Added to the list's bottom padding, so the last row can scroll clear of the system's area at
  // the lower edge.
  const { bottom } = useSafeAreaInsets();
  // The list area shows one of four things. With rows, the list is drawn whatever busy and failed
  // say, so a failure leaves the members already held on screen. Without rows, busy wins over
  // failed and failed wins over the empty tip: with no rows, busy true and failed true the loading
  // page appears, and the error page follows only once busy is false.
  return (
    <Page>
      <TopBar navigation={navigation} text="人员档案" />
      <View style={styles.head}>
        <View style={styles.search}>
          <SearchField
            placeholder="请输入姓名"
            maxLength={LONGEST_NAME}
            value={name}
            onChangeText={setName}
          />
        </View>
        <Pressable
          accessibilityRole="button"
          onPress={() => navigation.navigate('BusinessJoinInvite')}
          style={({ pressed }) => [styles.banner, pressed && styles.pressed]}
        >
          <IconQrcode size={getScaleWidth(24)} strokeWidth={1.5} color={colors.blue} />
          <Text style={styles.bannerText}>APP扫码邀请人员</Text>
          <IconChevronRight size={getScaleWidth(16)} color={colors.blue} />
        </Pressable>
      </View>
      <OrgStructure
        deptNumbers={counted}
        backgroundColor="transparent"
        onChangeDept={({ allIds }) => setDepartments(allIds)}
      />
      <View style={styles.list}>
        {!shown.length && busy && <LoadingPage background={false} />}
        {!shown.length && !busy && failed && <NetworkError onLoad={reload} />}
        {!shown.length && !busy && !failed && <EmptyCarTip tip="暂无人员信息" style={styles.empty} />}
        {shown.length > 0 && (
          <FlashList
            data={shown}
            chosenBy={chosenBy}
            keyExtractor={({ userId }) => String(userId)}
            keyboardDismissMode="on-drag"
            showsVerticalScrollIndicator={false}
            renderItem={({ item }) => (
              <ItemView member={item} onPress={(data) => navigation.navigate('DriverEdit', { data })} />
            )}
            refreshControl={<ListRefresh refreshing={refreshing} onRefresh={pull} />}
            contentContainerStyle={{ padding: getScaleWidth(14), paddingBottom: bottom + getScaleWidth(14) }}
          />
        )}
      </View>
    </Page>
  );
}

/**
 * list takes flex 1 to fill the height left under the head and the department picker.
 */
const styles = StyleSheet.create({
  head: { gap: getScaleWidth(12), paddingHorizontal: getScaleWidth(14), paddingBottom: getScaleWidth(4) },
  search: { flexDirection: 'row' },
  banner: {
    height: getScaleWidth(52),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(10),
    paddingHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.blueTint,
  },
  pressed: { opacity: 0.7 },
  bannerText: { flex: 1, fontSize: getScaleWidth(14), fontWeight: '500', color: colors.blue },
  list: { flex: 1 },
  empty: { marginTop: getScaleWidth(24) },
});
