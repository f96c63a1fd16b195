/*
 * Opens the shared address form with blank fields and sends what was typed as a new address, its
 * address text passed through joined first.
 */
import { reqAddressAdd } from '@/api/deliveryAddress';
import type { ScreenProps } from '@/core/navigation';
import { joined } from './address/addressRules';
import { AddressForm } from './address/AddressForm';

const empty = { name: '', phone: '', city: '', address: '', isDefault: false };

export default function AddressAdd({ navigation }: ScreenProps<'AddressAdd'>) {
  return (
    <AddressForm
      navigation={navigation}
      does="添加"
      start={empty}
      save={(typed) => reqAddressAdd({ ...typed, address: joined(typed.address) })}
    />
  );
}
