import dayjs from 'dayjs';
import { useEffect, useEffectEvent, useState } from 'react';
import { reqRegeoLocation } from '@/api/address';
import { reqEleChargeRecord, type ChargingRecord } from '@/api/chargeRecords';
import { logError } from '@/core/log';
import { useNewest } from '@/core/newest';
import { showToast } from '@/core/toast';

export interface PlacedCharge extends ChargingRecord {
  /** Missing where the vehicle gave no position. */
  address?: string;
}

const UNKNOWN = '未知位置';
const FORM = 'YYYY-MM-DD HH:mm:ss';

/** The day's charges, or nothing when they can't be had. */
async function loadCharges(vin: string, day: string) {
  try {
    const { code, msg, data } = await reqEleChargeRecord({
      vin,
      current: '1',
      pageSize: '100',
      startTime: dayjs(day).startOf('day').format(FORM),
      endTime: dayjs(day).endOf('day').format(FORM),
    });
    if (code === 200 && data?.records) return data.records;
    logError('[ChargeRecord]', code, msg);
  } catch (error) {
    logError('[ChargeRecord]', error);
  }
  return undefined;
}

/** Names the places of all charges with one request; without an answer the charges stay as they are. */
async function placed(charges: ChargingRecord[]): Promise<PlacedCharge[]> {
  const located = charges.filter(({ lng, lat }) => lng && lat);
  if (!located.length) return charges;
  const places = located.map(({ lng, lat }) => ({ longitude: lng!, latitude: lat! }));
  const reply = await reqRegeoLocation(places).catch((error) => logError('[ChargeRecord]', error));
  const addresses = new Map(
    located.map((charge, index) => [charge, reply?.data?.address?.[index] || UNKNOWN]),
  );
  return charges.map((charge) => ({ ...charge, address: addresses.get(charge) }));
}

/** `onArrived` has the charges before their places are known. */
async function loadDay(vin: string, day: string, onArrived: (charges: ChargingRecord[]) => void) {
  const charges = await loadCharges(vin, day);
  if (!charges) return undefined;
  onArrived(charges);
  return placed(charges);
}

/** The charges of one vehicle on one day, loaded at the start and whenever `load` asks for others. */
export function useChargeRecords(vin: string, day: string) {
  /** Missing after a failed load. */
  const [charges, setCharges] = useState<PlacedCharge[]>();
  const [isLoading, setIsLoading] = useState(true);
  const [isRefreshing, setIsRefreshing] = useState(false);
  const begin = useNewest();

  const run = (ofVin: string, ofDay: string, isRefresh = false) => {
    const isNewest = begin();
    const arrived = (loaded: ChargingRecord[]) => void (isNewest() && setCharges(loaded));
    return loadDay(ofVin, ofDay, arrived).then((loaded) => {
      if (!isNewest()) return;
      // A failed refresh leaves what was on screen; otherwise the page itself says that the load has failed.
      if (loaded || !isRefresh) setCharges(loaded);
      else showToast('请求充电记录失败！');
      setIsLoading(false);
      setIsRefreshing(false);
    });
  };

  const loadFirst = useEffectEvent(() => run(vin, day));
  useEffect(() => void loadFirst(), []);

  return {
    charges,
    isLoading,
    isRefreshing,
    load(ofVin: string, ofDay: string) {
      setIsLoading(true);
      void run(ofVin, ofDay);
    },
    refresh() {
      setIsRefreshing(true);
      void run(vin, day, true);
    },
    retry: () => run(vin, day),
  };
}
