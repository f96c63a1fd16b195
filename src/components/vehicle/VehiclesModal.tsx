import { useState } from 'react';
import { reqVehicleList, type FleetVehicleRecord } from '@/api/vehicle';
import { useNewest } from '@/core/newest';
import { accepted, Refusal } from '@/core/reply';
import { showToast } from '@/core/toast';
import { approvedOnly, defaultFirst } from '@/services/vehicleList';
import { PreheatMark, PreheatNotice } from './PreheatMark';
import { VehicleSheet } from './VehicleSheet';

/** What `tempAble` says of a vehicle's battery preheat. */
const Preheat = { None: -1, Plain: 0, WithTemperature: 1 } as const;
const preheatOf = ({ tempAble }: FleetVehicleRecord) => tempAble ?? Preheat.None;
const refusesPreheat = ({ tempAble }: FleetVehicleRecord) => tempAble === Preheat.None;

const FAILED = '请求车辆列表失败!';

interface VehiclesModalProps {
  open: boolean;
  onClose: () => void;
  /** The vehicle chosen so far. */
  vin?: string;
  /** The sheet stays until its work is done, and then closes. */
  onSubmit: (vehicle: FleetVehicleRecord) => unknown;
  /** For preheat reservations: what can be preheated best comes first, what can't is refused. */
  showTempAble?: boolean;
}

/** Hands one of the user's vehicles to the screen that asks; the current vehicle stays as it is. */
export function VehiclesModal({ open, onClose, vin, onSubmit, showTempAble = false }: VehiclesModalProps) {
  const [vehicles, setVehicles] = useState<FleetVehicleRecord[]>([]);
  const begin = useNewest();
  const beginWork = useNewest(open);
  const [isWorking, setWorking] = useState(false);
  if (!open && isWorking) setWorking(false);

  const load = async () => {
    const isNewest = begin();
    const all = approvedOnly(accepted(await reqVehicleList(), FAILED));
    if (showTempAble) all.sort((a, b) => preheatOf(b) - preheatOf(a));
    if (isNewest()) setVehicles(defaultFirst(all));
  };

  const pick = async (vehicle: FleetVehicleRecord) => {
    if (showTempAble && refusesPreheat(vehicle)) return showToast('该车辆不支持预约加热');
    const isOpen = beginWork();
    setWorking(true);
    await onSubmit(vehicle);
    if (isOpen()) onClose();
  };

  return (
    <VehicleSheet
      open={open}
      onClose={onClose}
      vehicles={vehicles}
      vin={vin}
      onPick={pick}
      onRefresh={load}
      work={isWorking && '加载中'}
      onFailed={(error) => showToast(error instanceof Refusal ? error.message : FAILED)}
      notice={showTempAble && <PreheatNotice />}
      isDimmed={(vehicle) => showTempAble && refusesPreheat(vehicle)}
      tagOf={(vehicle) =>
        showTempAble &&
        vehicle.tempAble === Preheat.WithTemperature && <PreheatMark label="支持预热温度设置" />
      }
    />
  );
}
