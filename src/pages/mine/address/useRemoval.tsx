/*
 * Keeps the address being asked about apart from the deletions under way. `ask` stores it and
 * shows the dialog, and confirming starts `remove`.
 */
import { useState } from 'react';
import { reqAddressRemove, type DeliveryAddress } from '@/api/deliveryAddress';
import { ClearModal } from '@/components/dialogs/ClearModal';
import { accepted } from '@/core/reply';
import { useAction } from '@/core/useAction';

type Removed = Pick<DeliveryAddress, 'id' | 'address'>;

/** Deletes addresses, each once the user has confirmed it; the screen draws `dialog`. */
export function useRemoval(onRemoved: () => void) {
  const [{ id, address }, setChosen] = useState<Partial<Removed>>({});
  const [isAsking, setIsAsking] = useState(false);
  const { isRunning, run } = useAction();
  // Takes `id` and `address` from the render it was made in, so choosing another address doesn't
  // alter a deletion already started. The id also serves as `order`, by which `isRemoving` asks
  // about a single card.
  const remove = () =>
    run(
      async (isHere) => {
        accepted(await reqAddressRemove(id), '删除地址失败');
        if (isHere()) onRemoved();
      },
      { order: id, change: `删除收货地址“${address}”`, failed: '删除地址异常!' },
    );

  return {
    isRemoving: (id: Removed['id'] = '') => isRunning(id),
    ask: (chosen: Removed) => {
      setChosen(chosen);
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
