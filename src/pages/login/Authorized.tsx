/*
 * Lists the numbers from the phone's contacts, marks those already granted the vehicle and lets
 * the user grant the others. Contacts and grants are loaded together, and the list waits for both.
 * The loaded grants are copied into `granted`, to which each row adds its number through
 * `onGranted`; the rows take their mark from that set. Unreadable contacts leave an empty list,
 * while a refused grants request fails the whole load.
 */
import { useCallback, useState } from 'react';
import { ActivityIndicator, Image, StyleSheet, View } from 'react-native';
import { getVehicleGrants } from '@/api/vehicleInfo';
import { FlashList } from '@/components/lists/FlashList';
import { NetworkError } from '@/components/page/NetworkError';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { logError } from '@/core/log';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { flexStyles } from '@/core/styles';
import { useAnswer } from '@/core/useAnswer';
import { contacts } from '@/platform/contacts';
import type { Contact } from '@/platform/contacts/types';
import { permissions } from '@/platform/permissions';
import { vehicleOf } from '@/store/models/vehicleModel';
import { contactEntries } from './contactEntries';
import { GrantItem } from './GrantItem';

/** Nothing when the contacts can't be read. */
async function readContacts(): Promise<Contact[] | undefined> {
  try {
    await permissions.request(['contacts']);
    // The `await` matters: a bare return would let a rejection slip past the catch.
    return await contacts.getAll();
  } catch (error) {
    logError('[Authorized]', error);
    return undefined;
  }
}

async function loadContacts() {
  const people = await readContacts();
  // True only when the contacts were read and there were none. After a failed read `people` is
  // undefined, so this is false and the screen doesn't claim that the phone has no contacts.
  return { entries: contactEntries(people ?? []), isEmpty: people?.length === 0 };
}

async function readGrants(vin: string) {
  const { code, msg, data } = await getVehicleGrants(vin);
  // Taking a refusal for an empty set would show granted numbers as not granted.
  if (code !== 200) throw new Error(`${code} ${msg}`);
  // `data` may be missing; a Set made from undefined is empty.
  return new Set(data?.map(({ phone }) => phone));
}

/** Grants one vehicle to people from the phone's contacts. */
export default function Authorized({ navigation, route }: ScreenProps<'Authorized'>) {
  // The vehicle is settled at the first render, so later route params can't change which one is
  // granted.
  const [{ vin }] = useState(() => vehicleOf(route.params));
  const [granted, setGranted] = useState<ReadonlySet<string>>(new Set());
  const { data, failed, reload } = useAnswer(() => Promise.all([loadContacts(), readGrants(vin)]), vin, {
    onAnswer: ([, grants]) => setGranted(grants),
  });
  const list = data?.[0];
  // Copies the set instead of adding to it: React ignores a state update with the same reference,
  // and the list redraws its rows when `extraData` changes.
  const add = useCallback((number: string) => setGranted((known) => new Set(known).add(number)), []);

  return (
    <Page>
      <TopBar navigation={navigation} text="车辆授权" />
      <View style={styles.content}>
        {failed ? (
          <NetworkError onLoad={reload} />
        ) : !list ? (
          <ActivityIndicator
            accessibilityLabel="加载中"
            size="large"
            color={colors.text}
            style={styles.content}
          />
        ) : list.isEmpty ? (
          <View style={[flexStyles.__column_center_, styles.content]}>
            <Image source={require('@/assets/images/empty/contacts.png')} style={styles.picture} />
            <Text style={styles.empty}>暂无联系人</Text>
          </View>
        ) : (
          <FlashList
            data={list.entries}
            extraData={granted}
            keyExtractor={({ name, number }, index) => `${index} ${name} ${number}`}
            renderItem={({ item }) => (
              // The list draws other numbers in rows that have left the screen: without a key, a spinner would go with them.
              <GrantItem
                key={`${item.name} ${item.number}`}
                entry={item}
                granted={granted.has(item.number)}
                vin={vin}
                onGranted={add}
              />
            )}
          />
        )}
      </View>
    </Page>
  );
}

/**
 * `content` is used for the area under the bar and again for the spinner and the empty notice, so
 * that both fill it.
 */
const styles = StyleSheet.create({
  content: { flex: 1 },
  picture: { width: getScaleWidth(110), height: getScaleWidth(110) },
  empty: { marginTop: getScaleWidth(12), fontSize: getScaleWidth(14), color: colors.textLabel },
});
