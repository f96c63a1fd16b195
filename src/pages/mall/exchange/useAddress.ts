import { useState } from 'react';
import { deliveryAddress, reqAddressList, type DeliveryAddress } from '@/api/deliveryAddress';
import { logError } from '@/core/log';
import { useNewest } from '@/core/newest';
import { useOnFocus } from '@/core/useOnFocus';
import { addressNow } from './exchangeRules';

/** Where the gift goes. The user may change or delete the address while he is among the others. */
export function useAddress() {
  const [address, setAddress] = useState<DeliveryAddress>();
  const begin = useNewest();

  useOnFocus(async () => {
    const isNewest = begin();
    try {
      const { code, data } = await reqAddressList();
      if (code === 200 && isNewest()) setAddress((chosen) => addressNow(data, chosen));
    } catch (error) {
      logError('[积分兑换]', error);
    }
  });

  const choose = (chosen: object) => {
    // A list from before may not have it yet.
    begin.cancel();
    setAddress(deliveryAddress(chosen));
  };
  return { address, choose };
}
