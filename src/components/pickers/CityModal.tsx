import { selectionAt, type CityOption, type CitySelection } from './cities';
import { OptionWheels, type OptionValues } from './OptionWheels';
import { PickerSheet } from './PickerSheet';
import { useAtOpening } from './useAtOpening';

interface CityModalProps {
  open: boolean;
  /** May come after the sheet has opened. */
  cityList: readonly CityOption[];
  /** The ids of the province and the city to begin with; else the first ones. */
  defaultValue?: OptionValues;
  onClose: () => void;
  /** Gets what stands in the bands. The owner then closes the sheet. */
  onSubmit: (selection: CitySelection) => void;
}

/** Chooses a province and one of its cities. */
export function CityModal({ open, cityList, defaultValue, onClose, onSubmit }: CityModalProps) {
  const [ids, setIds] = useAtOpening(open, defaultValue);
  return (
    <PickerSheet
      open={open}
      title="选择地区"
      onClose={onClose}
      onConfirm={() => onSubmit(selectionAt(cityList, ids))}
    >
      <OptionWheels options={cityList} labels={['省份', '城市']} values={ids} onChange={setIds} />
    </PickerSheet>
  );
}
