import { ChoiceSheet } from '@/components/dialogs/ChoiceSheet';
import type { Period } from './times';

export const periodList: { label: string; value: Period }[] = [
  { label: '仅一次', value: 'once' },
  { label: '每天', value: 'everyDay' },
];

interface PeriodModalProps {
  open: boolean;
  onClose: () => void;
  onChange: (period: Period) => void;
}

export const PeriodModal = ({ open, onClose, onChange }: PeriodModalProps) => (
  <ChoiceSheet
    name="周期"
    visible={open}
    onClose={onClose}
    early
    choices={periodList.map(({ label, value }) => ({
      text: label,
      onPress: () => {
        onChange(value);
        onClose();
      },
    }))}
  />
);
