import { reqAddressAdd } from '@/api/deliveryAddress';
import type { ScreenProps } from '@/core/navigation';
import { joined } from './address/addressRules';
import { AddressForm } from './address/AddressForm';

const empty = { name: '', phone: '', city: '', address: '', isDefault: false };

export default function AddressAdd({ navigation }: ScreenProps<'AddressAdd'>) {
  return (
    <AddressForm
      navigation={navigation}
      title="添加收货地址"
      start={empty}
      save={(typed) => reqAddressAdd({ ...typed, address: joined(typed.address) })}
      failed="添加地址失败！"
    />
  );
}
