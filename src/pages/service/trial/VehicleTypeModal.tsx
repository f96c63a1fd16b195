import { OptionWheels, optionsAt, type Option, type OptionValues } from '@/components/pickers/OptionWheels';
import { PickerSheet } from '@/components/pickers/PickerSheet';
import { useAtOpening } from '@/components/pickers/useAtOpening';

interface VehicleTypeModalProps {
  open: boolean;
  /** The series, each with its types. */
  cityList: readonly Option[];
  defaultValue?: OptionValues;
  onClose: () => void;
  onSubmit: (type?: Option) => void;
}

/** Chooses a vehicle type by its series. */
export function VehicleTypeModal({ open, cityList, defaultValue, onClose, onSubmit }: VehicleTypeModalProps) {
  const [values, setValues] = useAtOpening(open, defaultValue);
  return (
    <PickerSheet
      open={open}
      title="选择车型"
      onClose={onClose}
      onConfirm={() => onSubmit(optionsAt(cityList, values, 2)[1])}
    >
      <OptionWheels options={cityList} labels={['车系', '车型']} values={values} onChange={setValues} />
    </PickerSheet>
  );
}
