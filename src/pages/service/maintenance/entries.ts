import type { MaintenanceForm } from '@/api/maintenance';
import { phoneReg } from '@/core/phoneNumber';

type Fields = Partial<MaintenanceForm>;

/** Something that fills in fields and takes its time, or the user's own hand. */
export type Writer = object;
const hand: Writer = {};

/** The booking, and who has written or is to write each field: a late answer has no say in what belongs to another. */
export interface Entries {
  form: MaintenanceForm;
  writers: { [field in keyof MaintenanceForm]?: Writer };
  running: Writer[];
}

export const noEntries: Entries = {
  form: {
    vin: '',
    plateNumber: '',
    name: '',
    phone: '',
    type: '1',
    requirementType: '1',
    description: '',
    picture: '',
    lat: '',
    lng: '',
    address: '',
    station: '',
    stationId: '',
    province: '',
    city: '',
  },
  writers: {},
  running: [],
};

const write = (entries: Entries, fields: Fields, writer: Writer): Entries => ({
  ...entries,
  form: { ...entries.form, ...fields },
  writers: {
    ...entries.writers,
    ...Object.fromEntries(Object.keys(fields).map((field) => [field, writer])),
  },
});

/** By the user. */
export const enter = (entries: Entries, fields: Fields) => write(entries, fields, hand);

/**
 * A filling begins: these are its fields, with what is known of them at once. What the screen fills in by itself as
 * it opens (`gently`) leaves alone whatever has been entered already.
 */
export function beginFilling(entries: Entries, writer: Writer, fields: Fields, gently = false): Entries {
  const free = Object.entries(fields).filter(
    ([field]) => !gently || !entries.writers[field as keyof MaintenanceForm],
  );
  const begun = write(entries, Object.fromEntries(free), writer);
  return { ...begun, running: [...entries.running, writer] };
}

export function endFilling(entries: Entries, writer: Writer, fields: Fields): Entries {
  const own = Object.entries(fields).filter(
    ([field]) => entries.writers[field as keyof MaintenanceForm] === writer,
  );
  return {
    ...entries,
    form: { ...entries.form, ...Object.fromEntries(own) },
    running: entries.running.filter((other) => other !== writer),
  };
}

/** Something that will be sent is still to come. */
export const isFilling = ({ running, writers }: Entries) =>
  running.some((writer) => Object.values(writers).includes(writer));

/** Why the booking can't be sent. */
export function bookingFault({ vin, name, phone, lat, lng, address, stationId }: MaintenanceForm) {
  if (vin.length < 8) return '请选择或输入正确的车辆VIN信息';
  if (!name.trim() || !phone.trim()) return '请输入姓名和手机号';
  if (!phoneReg.test(phone)) return '请输入正确的手机号格式';
  if (!lat || !lng || !address) return '请选择车辆位置';
  if (!stationId) return '请选择服务站';
  return undefined;
}

const blanks = /\s/g;
const smileys = /[\u{1F600}-\u{1F64F}]/gu;
export const withoutSmileys = (text: string) => text.replace(smileys, '');
export const withoutBlanks = (text: string) => text.replace(blanks, '');
export const plain = (text: string) => withoutSmileys(withoutBlanks(text));
