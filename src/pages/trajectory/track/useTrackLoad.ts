import { useEffect, useRef, useState } from 'react';
import { reqRegeoLocation } from '@/api/address';
import { reqChargeData, reqDrivingTrack, reqParkingData, untilNow } from '@/api/locus';
import { logError, logInfo } from '@/core/log';
import { useNewest } from '@/core/newest';
import { isPlace, type Place } from '@/core/place';
import { cloudReturns, useCloudReturn, type Loss } from '@/core/reachability';
import { accepted, Refusal } from '@/core/reply';
import { removeToast, showToast } from '@/core/toast';
import { wait } from '@/core/wait';
import {
  convertChargeDataToChargingInfo,
  convertParkingDataToParkingInfo,
  convertTrajectoryApiResponse,
  defaultBasicInfo,
  type ChargingInfo,
  type ParkingInfo,
  type StopKind,
  type TrackEnd,
  type TrajectoryBasicInfo,
  type TrajectoryPoint,
} from './convert';
import { optimizeTrajectoryData } from './optimize';
import type { TimeRange } from './periods';
import { segmentTrajectoryByRoundTrips, type TrajectorySegment } from './segments';

interface LoadedTrack {
  track: TrajectoryPoint[];
  /** Of a very long track; it is drawn whole while it stands, and one of them at a time while it plays. */
  segments: TrajectorySegment[];
  summary: TrajectoryBasicInfo;
  /** Missing until the cloud has answered. */
  parking?: ParkingInfo[];
  charging?: ChargingInfo[];
  /** What could not be loaded, with the reason for the user. */
  failed: Partial<Record<'track' | StopKind, string>>;
}

const nothing: LoadedTrack = {
  track: [],
  segments: [],
  summary: { ...defaultBasicInfo, totalMileage: '--' },
  failed: {},
};

const WATCHDOG_MS = 60000;
const VERY_LONG = 10000;
const REFUSED = '获取数据失败，请重试';
const NO_ANSWER = '网络请求失败，请检查网络连接';

/** Street addresses in the order of the places; empty where there is none. Nothing waits for them. */
async function addressesOf(places: Partial<Place>[]) {
  const known = places.filter(isPlace);
  if (!known.length) return places.map(() => '');
  const { data } = await reqRegeoLocation(known.map(({ latitude, longitude }) => ({ latitude, longitude })));
  const found = data?.address ?? [];
  return places.map((place) => (isPlace(place) && found[known.indexOf(place)]) || '');
}

function toTrack(reply: Parameters<typeof convertTrajectoryApiResponse>[0]) {
  const { trajectoryPoints, basicInfo } = convertTrajectoryApiResponse(reply);
  const track = optimizeTrajectoryData(trajectoryPoints);
  const segments = track.length > VERY_LONG ? segmentTrajectoryByRoundTrips(track) : [];
  if (segments.length) logInfo(`✅ 分段完成：${segments.length}个段`);
  return { track, segments, summary: basicInfo };
}

/** Loads what a vehicle did in a period. Only the newest load counts, and what was there before goes at once. */
export function useTrackLoad(isExpected: boolean) {
  const [loaded, setLoaded] = useState(nothing);
  const [isLoading, setLoading] = useState(isExpected);
  /** A track that could not be had. */
  const [lost, setLost] = useState<Loss & { again: () => void }>();
  useCloudReturn(lost, () => lost?.again());
  const begin = useNewest();
  const watchdog = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(watchdog.current), []);

  const load = async (vin: string, range: TimeRange) => {
    const isNewest = begin();
    const at = cloudReturns();
    const [startTime, endTime] = range;
    const query = untilNow({ vin, startTime, endTime });
    const take = (part: (known: LoadedTrack) => Partial<LoadedTrack>) => {
      if (isNewest()) setLoaded((known) => ({ ...known, ...part(known) }));
    };
    const attempt = async (kind: keyof LoadedTrack['failed'], what: string, work: () => Promise<void>) => {
      try {
        await work();
      } catch (error) {
        logError(`${what}数据获取失败:`, error);
        const reason = error instanceof Refusal ? REFUSED : NO_ANSWER;
        take(({ failed }) => ({ failed: { ...failed, [kind]: reason } }));
        if (kind === 'track') setLost({ at, isNewest, again: () => void load(vin, range) });
      }
    };

    removeToast();
    setLoaded(nothing);
    setLoading(true);
    clearTimeout(watchdog.current);
    watchdog.current = setTimeout(() => {
      logError('[轨迹回放]', '数据加载超时');
      setLoading(false);
      showToast('数据加载超时，请检查网络连接后重试', { place: 'top' });
    }, WATCHDOG_MS);

    const loadTrack = attempt('track', '轨迹', async () => {
      const reply = await reqDrivingTrack(query);
      accepted(reply, REFUSED);
      // Between reading a week's answer and making a track of it, a phone sees to its user's finger.
      await wait(0);
      if (!isNewest()) return;
      const found = toTrack(reply);
      take(() => found);
      const { startPoint, endPoint } = found.summary;
      if (startPoint && endPoint) void nameEnds([startPoint, endPoint]);
    }).then(() => isNewest() && setLoading(false));

    const nameEnds = async (ends: [TrackEnd, TrackEnd]) => {
      const [start, end] = await addressesOf(ends).catch((error) => {
        logError('[轨迹回放] 地址', error);
        return ['', ''];
      });
      take(({ summary }) => ({
        summary: {
          ...summary,
          startPoint: { ...ends[0], address: start },
          endPoint: { ...ends[1], address: end },
        },
      }));
    };

    const loadStops = (kind: StopKind, what: string, request: () => Promise<ParkingInfo[]>) =>
      attempt(kind, what, async () => {
        const stops = await request();
        take(() => ({ [kind]: stops }));
        addressesOf(stops).then(
          (addresses) =>
            take(() => ({ [kind]: stops.map((stop, index) => ({ ...stop, address: addresses[index] })) })),
          (error) => logError('[轨迹回放] 地址', error),
        );
      });

    await Promise.all([
      loadTrack,
      loadStops('parking', '停车', async () =>
        convertParkingDataToParkingInfo(accepted(await reqParkingData(query), REFUSED) ?? []),
      ),
      loadStops('charging', '充电', async () =>
        convertChargeDataToChargingInfo(accepted(await reqChargeData(query), REFUSED) ?? []),
      ),
    ]);
    if (isNewest()) clearTimeout(watchdog.current);
  };
  return { ...loaded, isLoading, load };
}
