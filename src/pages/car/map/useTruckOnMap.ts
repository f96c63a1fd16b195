import { useEffect, useState } from 'react';
import { logInfo } from '@/core/log';
import { isPlace, type Place } from '@/core/place';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { noFigures, todayFigures } from './truckFigures';

/**
 * The current truck as a map shows it. A message may lack its position, its heading or today's figures: what was known
 * last stands until the next one.
 */
export function useTruckOnMap() {
  const state = useModel(vehicleModel, (whole) => whole);
  const information = state.mock ? state.mockInformation : state.information;
  const location = state.mock ? state.mockLocation : state.location;
  const { longitude, latitude, gpsAngle = 0 } = location;

  const [place, setPlace] = useState<Place>();
  const now = { longitude, latitude };
  if (isPlace(now) && (now.longitude !== place?.longitude || now.latitude !== place.latitude)) setPlace(now);

  // A standing truck reports 0 and has not turned north.
  const [heading, setHeading] = useState(0);
  if (gpsAngle && gpsAngle !== heading) setHeading(gpsAngle);
  useEffect(() => {
    const held = gpsAngle || heading;
    const degrees = (angle: number) => `${angle.toFixed(1)}°`;
    const difference = degrees(Math.abs(gpsAngle - held));
    logInfo(`GPS角度滤波: 原始角度=${degrees(gpsAngle)}, 滤波后=${degrees(held)}, 差值=${difference}`);
    // eslint-disable-next-line react-hooks/exhaustive-deps -- a line for each new angle that came
  }, [gpsAngle]);

  const [today, setToday] = useState(noFigures);
  const newest = todayFigures(today, information);
  if (newest !== today) setToday(newest);

  return { mock: state.mock, information, location, place, heading, today };
}

export type TruckOnMap = ReturnType<typeof useTruckOnMap>;
