import { useState } from 'react';
import { deliveryAddress, reqAddressList, type DeliveryAddress } from '@/api/deliveryAddress';
import { logError } from '@/core/log';
import { useNewest } from '@/core/newest';
import { cloudReturns, useCloudReturn, type Loss } from '@/core/reachability';
import { useOnFocus } from '@/core/useOnFocus';
import { addressNow } from './exchangeRules';

/** Where the gift goes. The user may change or delete the address while he is among the others. */
export function useAddress() {
  const [address, setAddress] = useState<DeliveryAddress>();
  /** Until the first answer nobody can say that there is none. */
  const [isAsked, setAsked] = useState(false);
  const [loss, setLoss] = useState<Loss>();
  const begin = useNewest();

  const load = async () => {
    const isNewest = begin();
    const at = cloudReturns();
    try {
      const { code, data } = await reqAddressList();
      if (code === 200 && isNewest()) setAddress((chosen) => addressNow(data, chosen));
    } catch (error) {
      logError('[积分兑换]', error);
      if (isNewest()) setLoss({ at, isNewest });
    }
    if (isNewest()) setAsked(true);
  };
  useOnFocus(load);
  useCloudReturn(loss, load);

  const choose = (chosen: object) => {
    // A list from before may not have it yet.
    begin.cancel();
    setAddress(deliveryAddress(chosen));
  };
  return { address, isAsked, choose };
}
