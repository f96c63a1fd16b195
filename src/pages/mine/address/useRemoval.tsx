import { useState } from 'react';
import { reqAddressRemove, type DeliveryAddress } from '@/api/deliveryAddress';
import { ClearModal } from '@/components/dialogs/ClearModal';
import { accepted } from '@/core/reply';
import { useAction } from '@/core/useAction';
import { addressChangedLate } from './useAddresses';

/** Deletes an address once the user has confirmed it; the screen draws `dialog`. */
export function useRemoval(onRemoved: () => void) {
  const [id, setId] = useState<DeliveryAddress['id']>();
  const [isAsking, setIsAsking] = useState(false);
  const { busy, run } = useAction();
  const remove = () =>
    run(async (isHere) => {
      accepted(await reqAddressRemove(id), '删除地址失败');
      if (isHere()) onRemoved();
      else addressChangedLate.emit();
    }, '删除地址异常!');

  return {
    busy,
    ask: (chosen: DeliveryAddress['id']) => {
      setId(chosen);
      setIsAsking(true);
    },
    dialog: (
      <ClearModal
        visible={isAsking}
        title="是否删除该地址"
        onClose={() => setIsAsking(false)}
        onConfirm={() => void remove()}
      />
    ),
  };
}
