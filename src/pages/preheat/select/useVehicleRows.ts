import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { reqVehicleList } from '@/api/vehicle';
import { logError } from '@/core/log';
import { useNewest } from '@/core/newest';
import { accepted, Refusal } from '@/core/reply';
import { showToast } from '@/core/toast';
import { isSelectable, stillSelectable, toRows, type VehicleSelectRow } from './rows';

/** The user's vehicles to tick, and which of them are. Each load ticks again what the screen was opened with. */
export function useVehicleRows(chosenBefore: string[]) {
  const [rows, setRows] = useState<VehicleSelectRow[]>([]);
  const [selectedVehicles, setSelected] = useState<ReadonlySet<string>>(new Set());
  const [state, setState] = useState<'loading' | 'failed' | 'loaded'>('loading');
  const begin = useNewest();

  const load = async () => {
    const isNewest = begin();
    setState('loading');
    try {
      const loaded = toRows(accepted(await reqVehicleList(), '获取车辆列表失败'));
      if (!isNewest()) return;
      setRows(loaded);
      setSelected((ticked) => stillSelectable(chosenBefore.length ? chosenBefore : ticked, loaded));
      setState('loaded');
    } catch (error) {
      if (!isNewest()) return;
      logError('[VehicleSelect]', error);
      showToast(error instanceof Refusal ? error.message : '获取车辆列表异常，请稍后重试');
      setState('failed');
    }
  };
  const loadFirst = useEffectEvent(load);
  useEffect(() => {
    // eslint-disable-next-line react-hooks/set-state-in-effect -- it loads from the start
    void loadFirst();
  }, []);

  const selectable = useMemo(() => rows.filter(isSelectable).map(({ id }) => id), [rows]);
  const isAllSelect = selectable.length > 0 && selectedVehicles.size === selectable.length;
  const [toggleVehicle] = useState(
    () => (id: string) =>
      setSelected((ticked) => {
        const next = new Set(ticked);
        if (!next.delete(id)) next.add(id);
        return next;
      }),
  );

  return {
    rows,
    state,
    load,
    selectedVehicles,
    isAllSelect,
    toggleVehicle,
    toggleAll: () => setSelected(new Set(isAllSelect ? [] : selectable)),
  };
}
