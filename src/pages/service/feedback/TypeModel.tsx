/*
 * Lets the user pick a complaint type from one wheel in a sheet and hands its text to the parent
 * on confirming.
 */
import { useState } from 'react';
import { OptionWheels, optionsAt, type OptionValues } from '@/components/pickers/OptionWheels';
import { PickerSheet } from '@/components/pickers/PickerSheet';

/**
 * The value of an option is its place in the list, so reordering the texts renumbers them.
 */
const typeList = [
  '整车质量',
  'APP车控',
  '经销商相关',
  '购车相关',
  '售后服务',
  'APP功能',
  '积分商城',
  '其他',
].map((label, value) => ({ label, value }));

interface TypeModelProps {
  open: boolean;
  onClose: () => void;
  /**
   * Gets the label, not the number, so a changed wording changes what the parent receives.
   */
  onSubmit: (type: string) => void;
}

/** What a complaint is about; the wheel stays where it was left. */
export function TypeModel({ open, onClose, onSubmit }: TypeModelProps) {
  // Undefined until the wheel first reports a change; optionsAt turns that into an option as well.
  const [values, setValues] = useState<OptionValues>();
  return (
    <PickerSheet
      open={open}
      title="选择类型"
      onClose={onClose}
      onConfirm={() => onSubmit(optionsAt(typeList, values)[0].label)}
    >
      <OptionWheels options={typeList} labels={['投诉类型']} values={values} onChange={setValues} />
    </PickerSheet>
  );
}
