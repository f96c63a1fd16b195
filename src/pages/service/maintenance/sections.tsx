/*
 * Draws the parts of the maintenance booking form: vehicle, customer, kind of service, its
 * details, and pictures with place and station. The sections keep no state of their own: values
 * come in through `data`, and an edited field goes out through `changeData`, cleaned first where
 * its row has a cleaner. The VIN, the pin on the map and the station can't be typed here; their
 * rows only call back, and the new values return through `data`.
 */
import IconMapPin from '@tabler/icons-react-native/IconMapPin';
import { Pressable, StyleSheet, View } from 'react-native';
import type { MaintenanceForm } from '@/api/maintenance';
import { LinkRow } from '@/components/forms/LinkRow';
import { PictureTiles } from '@/components/pictures/PictureTiles';
import type { usePictureUploads } from '@/components/pictures/usePictureUploads';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { typedPhone } from '@/core/phoneNumber';
import { getScaleWidth } from '@/core/scale';
import { Section } from '../Section';
import { TextBox } from '../TextBox';
import { Choice } from './Choice';
import { CleanedRow } from './CleanedRow';
import { plain, withoutBlanks, withoutSmileys } from './entries';

/**
 * `changeData` gets just the fields that an edit touches, so whoever passes it must merge them
 * into the form and not replace the form with them.
 */
interface SectionProps {
  data: MaintenanceForm;
  changeData: (fields: Partial<MaintenanceForm>) => void;
}

/**
 * The order counts: typedPhone sees the raw text, and plain works on what it gives back.
 */
const plainPhone = (text: string) => plain(typedPhone(text));

interface ItemVehicleProps extends SectionProps {
  /**
   * Shows the VIN row as busy; the plate number can still be edited meanwhile.
   */
  loading: boolean;
  onPress: () => void;
}

/**
 * Editing the plate number leaves the VIN as it is, so the two can differ from what the vehicle
 * list says.
 */
export const ItemVehicle = ({ data, changeData, loading, onPress }: ItemVehicleProps) => (
  <Section title="车辆信息">
    <LinkRow
      text="车辆VIN"
      required
      value={data.vin}
      placeholder="请选择维修车辆"
      busy={loading}
      onPress={onPress}
    />
    <CleanedRow
      label="车牌号"
      divided
      placeholder="请输入车辆车牌号"
      maxLength={8}
      value={data.plateNumber}
      clean={plain}
      onChange={(plateNumber) => changeData({ plateNumber })}
    />
  </Section>
);

/**
 * Both rows clean what is entered before it reaches the form. The phone needs this in spite of its
 * numeric keyboard, since a keyboard type doesn't keep pasted text out.
 */
export const ItemCustomer = ({ data, changeData }: SectionProps) => (
  <Section title="客户信息">
    <CleanedRow
      label="姓名"
      required
      placeholder="请输入姓名"
      autoComplete="name"
      maxLength={12}
      value={data.name}
      clean={withoutBlanks}
      onChange={(name) => changeData({ name })}
    />
    <CleanedRow
      label="手机号"
      required
      divided
      placeholder="请输入手机号"
      keyboardType="numeric"
      autoComplete="tel"
      textContentType="telephoneNumber"
      value={data.phone}
      clean={plainPhone}
      onChange={(phone) => changeData({ phone })}
    />
  </Section>
);

/**
 * Type 2 alone is upkeep. Any other value, a missing one included, counts as a fault report.
 */
export const isUpkeep = ({ type }: MaintenanceForm) => type === 2;

/**
 * The numbers given to and by Choice are the form's own `type`: 1 for a fault report, 2 for
 * upkeep. With no type in the form, 1 is shown as chosen, but nothing is written until Choice
 * reports a change.
 */
export const ItemServiceType = ({ data, changeData }: SectionProps) => (
  <Section title="服务项目">
    <View style={styles.line}>
      <Text style={styles.label}>服务类型</Text>
      <Choice
        label="服务类型"
        texts={['故障报修', '车辆保养']}
        chosen={isUpkeep(data) ? 2 : 1}
        onChange={(type) => changeData({ type })}
      />
    </View>
  </Section>
);

/** Both kinds of order send the same text. */
const Description = ({ data, changeData, about }: SectionProps & { about: string }) => (
  <TextBox
    label={`${about}描述`}
    lines={6}
    placeholder={`请详细描述您的车辆${about}，以便我们安排合适的工作人员为您服务`}
    value={data.description}
    onChangeText={(description) => changeData({ description })}
  />
);

/**
 * Shares `description` with ItemService, so text written under one kind of order is still there
 * under the other.
 */
export const ItemFault = (props: SectionProps) => (
  <Section title="故障现象">
    <Description {...props} about="故障信息" />
  </Section>
);

/**
 * As with the service type, everything but 2 shows as the first choice, and showing it doesn't
 * write `requirementType` into the form.
 */
export const ItemService = ({ data, changeData }: SectionProps) => (
  <Section title="需求类型">
    <View style={styles.chips}>
      <Choice
        label="需求类型"
        texts={['首保', '定保']}
        filled
        chosen={data.requirementType === 2 ? 2 : 1}
        onChange={(requirementType) => changeData({ requirementType })}
      />
    </View>
    <Description data={data} changeData={changeData} about="信息" />
  </Section>
);

interface ItemPictureLocationProps extends SectionProps {
  /**
   * The uploads live with the caller, not in `data`, so pictures don't pass through `changeData`.
   */
  pictures: ReturnType<typeof usePictureUploads>;
  /** The address and the station are on their way. */
  filling: boolean;
  onMap: () => void;
  onStation: () => void;
}

/**
 * Typing an address changes only the text: the coordinates and the station stay those of the last
 * place. The station row is busy only while there is no name to show, so with `filling` true and a
 * station already known, the name stays on view. The limit of six pictures stands twice, as `most`
 * and in the hint's text, and both must change together.
 */
export const ItemPictureLocation = ({
  data,
  changeData,
  pictures,
  filling,
  onMap,
  onStation,
}: ItemPictureLocationProps) => (
  <Section title="图片">
    <View style={styles.pictures}>
      <PictureTiles
        pictures={pictures}
        most={6}
        noticeKey="maintenanceModalType"
        oneByOne
        size={100}
        radius={12}
        gap={7}
      />
      <Text style={styles.hint}>支持上传六张图片，格式为png、jpg的图片，大小10M以内</Text>
    </View>
    <View style={[styles.line, styles.divided]}>
      <Text style={styles.label}>
        <Text style={styles.mark}>*</Text>当前位置
      </Text>
      <Pressable
        accessibilityRole="button"
        onPress={onMap}
        style={({ pressed }) => [styles.map, pressed && styles.pressed]}
      >
        <Text style={styles.mapText}>手动定位</Text>
        <IconMapPin size={getScaleWidth(18)} strokeWidth={1.6} color={colors.blue} />
      </Pressable>
    </View>
    <TextBox
      label="当前位置"
      lines={4}
      placeholder="点击获取当前车辆位置信息"
      value={data.address}
      onChangeText={(address) => changeData({ address: withoutSmileys(address) })}
    />
    <LinkRow
      text="服务站"
      required
      divided
      value={data.station}
      placeholder="请选择"
      busy={filling && !data.station}
      disabled={false}
      onPress={onStation}
    />
  </Section>
);

/**
 * Sizes go through getScaleWidth, except the hairline and the map button's minimum height of 44,
 * which stays the same however small the scale.
 */
const styles = StyleSheet.create({
  line: {
    minHeight: getScaleWidth(50),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: getScaleWidth(14),
  },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.shadow },
  label: { fontSize: getScaleWidth(15), color: colors.text },
  mark: { color: colors.blue },
  chips: { paddingHorizontal: getScaleWidth(14), paddingBottom: getScaleWidth(10) },
  pictures: { paddingHorizontal: getScaleWidth(14), paddingBottom: getScaleWidth(14) },
  hint: {
    marginTop: getScaleWidth(10),
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(18),
    color: colors.textFaint,
  },
  map: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(4) },
  pressed: { opacity: 0.6 },
  mapText: { fontSize: getScaleWidth(14), color: colors.blue },
});
