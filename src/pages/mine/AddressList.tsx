import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { DeliveryAddress } from '@/api/deliveryAddress';
import { Button } from '@/components/forms/Button';
import { ListRefresh } from '@/components/lists/ListRefresh';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import { LoadingPage } from '@/components/page/LoadingPage';
import { NetworkError } from '@/components/page/NetworkError';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { CardItem } from './address/CardItem';
import { useAddresses } from './address/useAddresses';
import { useRemoval } from './address/useRemoval';

/** The user's addresses, to be kept up or, for whoever asks for one, to choose from. */
export default function AddressList({ navigation, route }: ScreenProps<'AddressList'>) {
  const { records, running, failed, load, retry, pull } = useAddresses();
  const removal = useRemoval(load);
  const { bottom } = useSafeAreaInsets();
  const onChangeAddress = route.params?.onChangeAddress;

  const choose = (address: DeliveryAddress) => {
    // A second tap comes while the screen is already on its way out.
    if (!navigation.isFocused()) return;
    onChangeAddress?.(address);
    leaveScreen(navigation);
  };

  return (
    <Page>
      <TopBar navigation={navigation} text="我的地址" />
      {failed ? (
        <NetworkError onLoad={retry} style={styles.content} />
      ) : running === 'load' ? (
        <LoadingPage style={styles.content} />
      ) : (
        <>
          {records.length ? (
            <ScrollView refreshControl={<ListRefresh refreshing={running === 'pull'} onRefresh={pull} />}>
              {records.map((address) => (
                <CardItem
                  key={address.id}
                  data={address}
                  onPress={typeof onChangeAddress === 'function' ? choose : undefined}
                  onEdit={() => navigation.navigate('AddressEdit', { ...address })}
                  onDelete={removal.ask}
                  isDeleting={removal.isRemoving(address.id)}
                />
              ))}
            </ScrollView>
          ) : (
            <View style={styles.content}>
              <EmptyCarTip emptyImg={require('@/assets/images/empty/address.png')} tip="暂无地址" />
            </View>
          )}
          <Button
            text="添加地址"
            onPress={() => navigation.navigate('AddressAdd')}
            style={[styles.add, { marginBottom: bottom + getScaleWidth(16) }]}
          />
        </>
      )}
      {removal.dialog}
    </Page>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1 },
  add: { marginTop: getScaleWidth(12) },
});
