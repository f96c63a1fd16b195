import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import IconEdit from '@tabler/icons-react-native/IconEdit';
import { useRef, useState, type ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ClearModal } from '@/components/dialogs/ClearModal';
import { Button } from '@/components/forms/Button';
import { IconButton } from '@/components/forms/IconButton';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { VehiclePicture } from '@/components/vehicle/VehiclePicture';
import { colors } from '@/core/colors';
import { DRIVER, TEST_RUNNING_OTA } from '@/core/flags';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { mineModel } from '@/store/models/mineModel';
import { vehicleOf } from '@/store/models/vehicleModel';
import { EditCustomNumberingModel, type CustomNumberHandle } from './info/EditCustomNumberingModel';
import { basicFacts, modelNameOf } from './info/facts';
import { useVehicleInfo } from './info/useVehicleInfo';

const NONE = '--';
const FROM_LIST = 2;

/** Another vehicle begins anew. */
export default function VehicleInfo(props: ScreenProps<'VehicleInfo'>) {
  return <Info key={props.route.params?.vin} {...props} />;
}

function Info({ navigation, route }: ScreenProps<'VehicleInfo'>) {
  const { type = 1, deptId } = route.params ?? {};
  const [{ vin, plateNumber }] = useState(() => vehicleOf(route.params));
  const { info, customNumbering, department, ...actions } = useVehicleInfo({
    type,
    vin,
    plateNumber,
    deptId,
  });
  const isDriver = useModel(mineModel, ({ userInfo }) => userInfo.appIdentity === DRIVER);
  const [isAsking, setIsAsking] = useState(false);
  const editor = useRef<CustomNumberHandle>(null);
  const { bottom } = useSafeAreaInsets();
  const record = info ?? {};

  const changeNumber = (ofVin: string, number: string) => {
    editor.current?.showModal(false, number, ofVin);
    void actions.changeNumber(ofVin, number);
  };
  const chooseDepartment = () =>
    navigation.navigate('OrgSelectScreen', {
      type: 'vehicle',
      id: vin,
      deptId: department?.id ?? deptId,
      onRefresh: (choice) => void actions.changeDepartment(choice),
    });
  const unbind = () => actions.unbind(() => leaveScreen(navigation));

  return (
    <Page>
      <TopBar navigation={navigation} text="车辆信息" />
      <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + getScaleWidth(24) }]}>
        <View style={styles.card}>
          <View style={styles.stage}>
            {info && info.img !== '' && <VehiclePicture img={info.img} style={styles.picture} />}
          </View>
          <Row label="车牌号：" value={plateNumber || NONE} />
          <Row label="车辆识别代号：" value={vin || record.vin || NONE} />
          <Row label="自编号：" value={customNumbering || NONE}>
            <IconButton
              label="修改自编号"
              size={getScaleWidth(24)}
              onPress={() => editor.current?.showModal(true, customNumbering, vin || record.vin)}
            >
              <IconEdit size={getScaleWidth(18)} strokeWidth={1.6} color={colors.blue} />
            </IconButton>
          </Row>
          <Pressable
            accessibilityRole="button"
            onPress={chooseDepartment}
            style={({ pressed }) => pressed && styles.pressed}
          >
            <Row label="所属组织：" oneLine value={department?.deptName || department?.label || NONE}>
              <IconChevronRight size={getScaleWidth(18)} strokeWidth={1.5} color={colors.textPlaceholder} />
            </Row>
          </Pressable>
        </View>
        <View style={styles.card}>
          <Text style={styles.title} accessibilityRole="header">
            车辆基础信息
          </Text>
          {basicFacts(record).map(([label, value]) => (
            <Row key={label} label={label} value={value} />
          ))}
          {TEST_RUNNING_OTA && (
            <Pressable
              accessibilityRole="button"
              onPress={() =>
                navigation.navigate('OTAUpgrade', {
                  vin: record.vin || vin,
                  plateNumber: record.plateNumber || plateNumber,
                  vehicleModelName: modelNameOf(record),
                })
              }
            >
              <Row label="车辆软件版本" value={record.ota?.otaVersion || NONE}>
                {record.ota?.hasNewOtaversion && <View style={styles.dot} accessibilityLabel="有新版本" />}
              </Row>
            </Pressable>
          )}
        </View>
        {type === FROM_LIST && isDriver && (
          <Button
            text="解绑车辆"
            loading={actions.isUnbinding}
            onPress={() => setIsAsking(true)}
            style={styles.unbind}
            textStyle={styles.unbindText}
          />
        )}
      </ScrollView>
      <EditCustomNumberingModel shareRef={editor} onConfirm={changeNumber} />
      <ClearModal
        visible={isAsking}
        title="解绑车辆"
        content="确定要解绑车辆吗？"
        onClose={() => setIsAsking(false)}
        onConfirm={unbind}
      />
    </Page>
  );
}

interface RowProps {
  label: string;
  value: string;
  oneLine?: boolean;
  /** Stands behind the value. */
  children?: ReactNode;
}

function Row({ label, value, oneLine, children }: RowProps) {
  return (
    <View style={styles.row}>
      <Text style={styles.label}>{label}</Text>
      <Text style={styles.value} numberOfLines={oneLine ? 1 : undefined}>
        {value}
      </Text>
      {children}
    </View>
  );
}

const MAIN = colors.text;

const styles = StyleSheet.create({
  content: { gap: getScaleWidth(12), padding: getScaleWidth(14) },
  card: {
    paddingHorizontal: getScaleWidth(16),
    paddingVertical: getScaleWidth(8),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  stage: { height: getScaleWidth(150), alignItems: 'center', justifyContent: 'center' },
  picture: { width: getScaleWidth(240), height: getScaleWidth(130) },
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(12),
    paddingVertical: getScaleWidth(4),
  },
  pressed: { opacity: 0.6 },
  label: { fontSize: getScaleWidth(14), color: colors.textSoft },
  value: {
    flex: 1,
    textAlign: 'right',
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    fontVariant: ['tabular-nums'],
    color: MAIN,
  },
  title: {
    marginVertical: getScaleWidth(10),
    fontSize: getScaleWidth(16),
    fontWeight: 'bold',
    color: MAIN,
  },
  dot: {
    width: getScaleWidth(6),
    height: getScaleWidth(6),
    borderRadius: getScaleWidth(3),
    backgroundColor: colors.red,
  },
  unbind: {
    width: '100%',
    marginTop: getScaleWidth(12),
    marginLeft: 0,
    borderWidth: 1,
    borderColor: colors.red,
    backgroundColor: colors.white,
  },
  unbindText: { color: colors.red },
});
