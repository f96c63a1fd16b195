import { useEffect, useEffectEvent, useState } from 'react';
import { reqFleetInfoByDate, type FleetDayInfo } from '@/api/fleet';
import { today } from '@/components/pickers/days';
import { logError } from '@/core/log';
import { useNewest } from '@/core/newest';
import { dispatchFleetBaseInfo } from '@/services/fleetPositions';
import { useModel } from '@/store/createModel';
import { fleetModel } from '@/store/models/fleetModel';

/** The fleet's figures of one day, today's first. They never stand under another day; without an answer there are none. */
export function useDayFigures() {
  const [day, setDay] = useState(today);
  const known = useModel(fleetModel, ({ baseInfo }) => baseInfo);
  const begin = useNewest();

  const load = async (date: string) => {
    const isNewest = begin();
    try {
      const { code, data } = await reqFleetInfoByDate(date);
      if (isNewest() && code === 200) await dispatchFleetBaseInfo({ ...data, date });
    } catch (error) {
      logError('[FleetManager]', error);
    }
  };
  const loadFirst = useEffectEvent(() => load(day));
  useEffect(() => void loadFirst(), []);

  const figures: FleetDayInfo = known.date === day ? known : {};
  return {
    day,
    figures,
    choose(date: string) {
      setDay(date);
      if (date !== day || known.date !== date) void load(date);
    },
  };
}
