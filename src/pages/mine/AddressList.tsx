/*
 * Lists the user's addresses in pages, each card with its own edit and delete. The same screen
 * serves as a picker when the route brings an onChangeAddress callback: a tap then hands the
 * address over and leaves. Deleting goes through useRemoval, which is given the list's reload so
 * that the removed address disappears.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { DeliveryAddress } from '@/api/deliveryAddress';
import { Button } from '@/components/forms/Button';
import { PagedList } from '@/components/lists/PagedList';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { CardItem } from './address/CardItem';
import { useAddresses } from './address/useAddresses';
import { useRemoval } from './address/useRemoval';

/** The user's addresses, to be kept up or, for whoever asks for one, to choose from. */
export default function AddressList({ navigation, route }: ScreenProps<'AddressList'>) {
  const addresses = useAddresses();
  const removal = useRemoval(addresses.reload);
  const { bottom } = useSafeAreaInsets();
  // Without this callback the cards get no onPress, so a tap on one chooses nothing.
  const onChangeAddress = route.params?.onChangeAddress;

  const choose = (address: DeliveryAddress) => {
    // A second tap comes while the screen is already on its way out.
    if (!navigation.isFocused()) return;
    // Called before leaving, so the screen that asked has the address by the time it shows again.
    onChangeAddress?.(address);
    leaveScreen(navigation);
  };

  // The add button waits for the first load and stays away when the whole list has failed. An
  // empty list does show it, since that is where a first address is needed.
  return (
    <Page>
      <TopBar navigation={navigation} text="我的地址" />
      <View style={styles.content}>
        <PagedList
          pages={addresses}
          empty={
            <View style={styles.content}>
              <EmptyCarTip emptyImg={require('@/assets/images/empty/address.png')} tip="暂无地址" />
            </View>
          }
          renderItem={({ item }) => (
            <CardItem
              data={item}
              onPress={typeof onChangeAddress === 'function' ? choose : undefined}
              onEdit={() => navigation.navigate('AddressEdit', { ...item })}
              onDelete={removal.ask}
              isDeleting={removal.isRemoving(item.id)}
            />
          )}
        />
      </View>
      {addresses.running !== 'first' && addresses.failed !== 'all' && (
        <Button
          text="添加地址"
          onPress={() => navigation.navigate('AddressAdd')}
          style={[styles.add, { marginBottom: bottom + getScaleWidth(16) }]}
        />
      )}
      {removal.dialog}
    </Page>
  );
}

/**
 * content serves twice: around the list it takes the height between the bar and the button, and
 * inside it gives the empty tip room to fill.
 */
const styles = StyleSheet.create({
  content: { flex: 1 },
  add: { marginTop: getScaleWidth(12) },
});
