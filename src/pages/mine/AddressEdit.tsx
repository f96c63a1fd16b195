/*
 * Opens the shared address form on an existing address, with a delete button in its bar. Saving
 * puts the id back beside the typed fields; deleting goes through useRemoval, whose dialog is
 * drawn next to the form.
 */
import IconTrash from '@tabler/icons-react-native/IconTrash';
import { useState } from 'react';
import {
  deliveryAddress,
  reqAddressEdit,
  type DeliveryAddress,
  type NewAddress,
} from '@/api/deliveryAddress';
import { IconButton } from '@/components/forms/IconButton';
import { colors } from '@/core/colors';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { spaced } from './address/addressRules';
import { AddressForm } from './address/AddressForm';
import { useRemoval } from './address/useRemoval';

export default function AddressEdit({ navigation, route }: ScreenProps<'AddressEdit'>) {
  // Read once, so the starting values stay the same through later renders. The id is split off
  // because the form does not edit it.
  const [{ id, ...start }] = useState(() => deliveryAddress(route.params ?? {})!);
  const removal = useRemoval(() => leaveScreen(navigation));
  // Field by field: the record also holds whatever else the cloud has sent.
  const save = ({ name, phone, city, address, isDefault }: NewAddress) => {
    const edited = { id, name, phone, city, address: spaced(address), isDefault };
    // A field added to DeliveryAddress stops this from compiling until it is sent here too.
    return reqAddressEdit(edited satisfies Record<keyof DeliveryAddress, unknown>);
  };
  return (
    <>
      <AddressForm
        navigation={navigation}
        does="编辑"
        right={
          <IconButton
            label="删除地址"
            size={getScaleWidth(24)}
            busy={removal.isRemoving(id)}
            onPress={() => removal.ask({ id, address: start.address })}
          >
            <IconTrash size={getScaleWidth(20)} strokeWidth={1.5} color={colors.text} />
          </IconButton>
        }
        start={start}
        save={save}
      />
      {removal.dialog}
    </>
  );
}
