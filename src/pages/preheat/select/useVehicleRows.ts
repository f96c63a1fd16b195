/*
 * Loads the vehicles and keeps the set of ticked ids beside them. Each answer passes through
 * toRows for order and through stillSelectable for the ticks, so an id that has gone or can't be
 * ticked drops out. The rows, the ticks and the two toggles go to the screen together.
 */
import { useMemo, useState } from 'react';
import { reqVehicleList } from '@/api/vehicle';
import { accepted, Refusal } from '@/core/reply';
import { showToast } from '@/core/toast';
import { useAnswer } from '@/core/useAnswer';
import { isSelectable, stillSelectable, toRows, type VehicleSelectRow } from './rows';

/**
 * One shared array, so that the memo below isn't computed anew on each render before data arrives.
 */
const NONE: VehicleSelectRow[] = [];

/** The user's vehicles to tick, and which of them are. Each load ticks again what the screen was opened with. */
export function useVehicleRows(chosenBefore: string[]) {
  const [selectedVehicles, setSelected] = useState<ReadonlySet<string>>(new Set());
  const { data, failed, busy, reload } = useAnswer(
    async () => toRows(accepted(await reqVehicleList(), '获取车辆列表失败')),
    '',
    {
      // With A and B chosen before and only A still selectable, A alone is ticked. Without an
      // earlier choice the current ticks are kept as far as possible.
      onAnswer: (loaded) =>
        setSelected((ticked) => stillSelectable(chosenBefore.length ? chosenBefore : ticked, loaded)),
      onFailed: (error) =>
        showToast(error instanceof Refusal ? error.message : '获取车辆列表异常，请稍后重试'),
    },
  );
  const rows = data ?? NONE;

  const selectable = useMemo(() => rows.filter(isSelectable).map(({ id }) => id), [rows]);
  // Comparing sizes is enough as long as only selectable ids get ticked. An empty list doesn't
  // count as all selected.
  const isAllSelect = selectable.length > 0 && selectedVehicles.size === selectable.length;
  // React calls the outer function once and keeps the inner one, so the rows' memo holds.
  const [toggleVehicle] = useState(
    () => (id: string) =>
      setSelected((ticked) => {
        // A copy, because React would take the same Set for no change.
        const next = new Set(ticked);
        if (!next.delete(id)) next.add(id);
        return next;
      }),
  );

  return {
    rows,
    busy,
    failed,
    reload,
    selectedVehicles,
    isAllSelect,
    toggleVehicle,
    toggleAll: () => setSelected(new Set(isAllSelect ? [] : selectable)),
  };
}
