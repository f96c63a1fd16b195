/*
 * Requests the figures of the chosen day, stores each answer in fleetModel, and reads them back
 * from there only when the stored date matches.
 */
import { useEffect, useState } from 'react';
import { reqFleetInfoByDate, type FleetDayFigures } from '@/api/fleet';
import { today } from '@/components/pickers/days';
import { accepted } from '@/core/reply';
import { useAnswer } from '@/core/useAnswer';
import { dispatchFleetBaseInfo } from '@/services/fleetPositions';
import { useModel } from '@/store/createModel';
import { fleetModel } from '@/store/models/fleetModel';

/** The fleet's figures of one day, today's first. They never stand under another day; without an answer there are none. */
export function useDayFigures() {
  const [day, setDay] = useState(today);
  const known = useModel(fleetModel, ({ baseInfo }) => baseInfo);
  const { data, to, reload } = useAnswer(
    async () => accepted(await reqFleetInfoByDate(day), '加载失败'),
    day,
    { atReturn: true },
  );
  useEffect(() => {
    // Stored under the day the answer belongs to, which may no longer be the chosen one.
    if (data) void dispatchFleetBaseInfo({ ...data, date: to });
  }, [data, to]);

  const figures: FleetDayFigures = known.date === day ? known : {};
  return {
    day,
    figures,
    choose(date: string) {
      setDay(date);
      // Choosing the same day again changes no state, so a missing answer has to be requested
      // explicitly.
      if (date === day && known.date !== date) void reload();
    },
  };
}
