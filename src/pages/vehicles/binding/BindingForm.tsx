import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { useRef, useState } from 'react';
import { Keyboard, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { reqVehicleAdd, type VehicleBaseRecord } from '@/api/vehicleBinding';
import { Button } from '@/components/forms/Button';
import { FormRow } from '@/components/forms/FormRow';
import { FormScroll } from '@/components/forms/FormScroll';
import { SectionHeading } from '@/components/page/SectionHeading';
import { CameraModal, type CameraModalHandle } from '@/components/pictures/CameraModal';
import { PhotoTile } from '@/components/pictures/PhotoTile';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { vehicleListSizeChange } from '@/core/vehicleEvents';
import { useModel } from '@/store/createModel';
import { resourceModel } from '@/store/models/resourceModel';
import {
  bindingFault,
  bindingRequest,
  capitalsAndDigits,
  type BindingIdentity,
  type LicencePhotoKind,
  type VehicleBindingForm,
  withLicence,
} from './bindingRules';
import { identityNames } from './RuleModal';
import { licenceNames, useLicences } from './useLicences';

interface BindingFormProps {
  vehicle: VehicleBaseRecord;
  identity: BindingIdentity;
  onChangeIdentity: () => void;
  onSubmitted: () => void;
}

interface Entry {
  field: keyof VehicleBindingForm;
  label: string;
  placeholder: string;
  maxLength: number;
  /** Only the user with this identity is asked for it. */
  identity?: BindingIdentity;
  isNumber?: boolean;
}

const entries: Entry[] = [
  { field: 'vin', label: 'VIN码', placeholder: '请输入车辆VIN码', maxLength: 17 },
  { field: 'plateNumber', label: '车牌号', placeholder: '请输入车辆车牌号', maxLength: 8 },
  {
    field: 'engineNo',
    label: '发动机号',
    placeholder: '请输入车辆发动机号',
    maxLength: 20,
    identity: 'admin',
    isNumber: true,
  },
  { field: 'owner', label: '所有人', placeholder: '请输入车辆所有人', maxLength: 20, identity: 'admin' },
  { field: 'name', label: '姓名', placeholder: '请输入姓名', maxLength: 10, identity: 'driver' },
  {
    field: 'idCardNumber',
    label: '身份证',
    placeholder: '请输入身份证号',
    maxLength: 18,
    identity: 'driver',
    isNumber: true,
  },
];

/** The application for one vehicle: photos of the licences, and what is read off them. */
export function BindingForm({ vehicle, identity, onChangeIdentity, onSubmitted }: BindingFormProps) {
  const [form, setForm] = useState<VehicleBindingForm>({});
  const fill = (fields: VehicleBindingForm) => setForm((current) => ({ ...current, ...fields }));
  // The form is the one of the moment at which the picture was chosen.
  const licences = useLicences((read) => setForm((current) => withLicence(form, read, current)));
  const { previews, addresses, uploading, setUploading } = licences;
  const [kind, setKind] = useState<LicencePhotoKind>('driving');
  const { busy, run } = useAction();
  const sheet = useRef<CameraModalHandle>(null);
  const samples = useModel(resourceModel, (state) => state);
  const { bottom } = useSafeAreaInsets();
  const isDriver = identity === 'driver';
  const licenceName = licenceNames[kind];

  const take = (chosen: LicencePhotoKind) => {
    if (uploading === chosen) return;
    if (uploading) return showToast(`请等待${licenceNames[uploading]}上传完成！`);
    setKind(chosen);
    void sheet.current?.show();
  };

  const submit = () => {
    Keyboard.dismiss();
    const fault = bindingFault(form, addresses, identity, vehicle.vin);
    if (fault) return showToast(fault);
    return run(
      async (isHere) => {
        accepted(await reqVehicleAdd(bindingRequest(form, addresses, identity)), '提交失败！');
        vehicleListSizeChange.emit();
        if (!isHere()) return;
        showToast('提交成功！');
        onSubmitted();
      },
      { change: `绑定${form.plateNumber}`, failed: '提交失败！' },
    );
  };

  const tile = (own: LicencePhotoKind, sample: string) => (
    <>
      <SectionHeading text={`上传${licenceNames[own]}`} />
      <PhotoTile
        text={`请用手机横屏拍摄，将${licenceNames[own]}正页与副页一同拍摄上传`}
        sample={{ uri: sample }}
        picture={previews[own]}
        busy={uploading === own}
        onPress={() => take(own)}
        style={styles.tile}
      />
    </>
  );

  return (
    <>
      <FormScroll contentContainerStyle={[styles.content, { paddingBottom: bottom + getScaleWidth(24) }]}>
        <Pressable
          accessibilityRole="button"
          onPress={onChangeIdentity}
          style={({ pressed }) => [styles.panel, styles.identity, pressed && styles.pressed]}
        >
          <Text style={styles.label}>
            <Text style={styles.mark}>*</Text>请选择人车关系
          </Text>
          <Text style={styles.value}>{identityNames[identity]}</Text>
          <IconChevronRight size={getScaleWidth(18)} strokeWidth={1.5} color={colors.textPlaceholder} />
        </Pressable>
        {tile('driving', samples.R_Fleet_DrivingCard)}
        {isDriver && tile('driver', samples.R_Fleet_DriverCard)}
        <SectionHeading text={isDriver ? '认证数据' : '行驶证数据'} />
        <View style={styles.panel}>
          {entries
            .filter((entry) => !entry.identity || entry.identity === identity)
            .map(({ field, label, placeholder, maxLength, isNumber }, index) => (
              <FormRow
                key={field}
                label={label}
                required
                divided={index > 0}
                placeholder={placeholder}
                maxLength={maxLength}
                value={form[field] ?? ''}
                onChangeText={(text) => fill({ [field]: isNumber ? capitalsAndDigits(text) : text })}
              />
            ))}
        </View>
        <View style={styles.notes}>
          <Text style={styles.note}>*说明</Text>
          <Text style={styles.note}>1.证件信息仅做添加车辆使用，栎澄汽车不会另做他用；</Text>
          <Text style={styles.note}>
            2.请确保拍摄上传清晰的照片，否则将无法审核通过，以免影响您的正常使用
          </Text>
        </View>
        <Button text="提交" disabled={busy} onPress={submit} style={styles.submit} />
      </FormScroll>
      <CameraModal
        sharedRef={sheet}
        tipModelKey="vehiclePModalType"
        tipTitle="我们将获取摄像头和相册读取权限"
        tipContent={`开启后，可拍照或选择相册图片上传${licenceName}识别`}
        cameraText={`拍摄${licenceName}`}
        albumText="从手机相册选择"
        onBeforeUpload={() => setUploading(kind)}
        onUploadError={(error) => {
          showToast(error.message || `上传${licenceName}失败！`);
          setUploading(undefined);
        }}
        onUploadSuccess={(photo, image) => void licences.add(kind, photo, image.path)}
      />
    </>
  );
}

const MAIN = colors.text;

const styles = StyleSheet.create({
  content: { alignItems: 'center', paddingTop: getScaleWidth(12) },
  panel: {
    width: getScaleWidth(347),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  identity: {
    minHeight: getScaleWidth(52),
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: getScaleWidth(14),
    paddingRight: getScaleWidth(8),
    gap: getScaleWidth(4),
  },
  pressed: { backgroundColor: colors.panel },
  label: { flex: 1, fontSize: getScaleWidth(15), color: MAIN },
  mark: { color: colors.blue },
  value: { fontSize: getScaleWidth(15), fontWeight: '500', color: MAIN },
  tile: { height: getScaleWidth(180), marginBottom: 0 },
  notes: { width: getScaleWidth(347), marginTop: getScaleWidth(14), paddingHorizontal: getScaleWidth(4) },
  note: {
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(19),
    color: colors.textSoft,
  },
  submit: { marginTop: getScaleWidth(24), marginLeft: 0 },
});
