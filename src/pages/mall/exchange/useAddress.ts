import { useState } from 'react';
import { deliveryAddress, reqAddressList, type DeliveryAddress } from '@/api/deliveryAddress';
import { accepted } from '@/core/reply';
import { useAnswer } from '@/core/useAnswer';
import { addressNow } from './exchangeRules';

/** Where the gift goes. The user may change or delete the address while he is among the others. */
export function useAddress() {
  const [address, setAddress] = useState<DeliveryAddress>();
  const { data, failed } = useAnswer(async () => accepted(await reqAddressList(), '请求地址列表失败!'), '', {
    atReturn: true,
    onAnswer: (addresses) => setAddress((chosen) => addressNow(addresses, chosen)),
  });
  return {
    address,
    /** Until the first answer nobody can say that there is none. */
    isAsked: !!data || failed,
    choose: (chosen: object) => setAddress(deliveryAddress(chosen)),
  };
}
