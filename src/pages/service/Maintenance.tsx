import { useIsFocused } from '@react-navigation/native';
import IconHistory from '@tabler/icons-react-native/IconHistory';
import { useEffect, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { maintenanceAdd } from '@/api/maintenance';
import { LocationPrompt } from '@/components/dialogs/LocationPrompt';
import { Button } from '@/components/forms/Button';
import { FormScroll } from '@/components/forms/FormScroll';
import { IconButton } from '@/components/forms/IconButton';
import { LoadingPage } from '@/components/page/LoadingPage';
import { Page } from '@/components/page/Page';
import { Submitted } from '@/components/page/Submitted';
import { TopBar } from '@/components/page/TopBar';
import { usePictureUploads } from '@/components/pictures/usePictureUploads';
import { VehiclesModal } from '@/components/vehicle/VehiclesModal';
import { colors } from '@/core/colors';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { bookingFault } from './maintenance/entries';
import { MaintenanceConfirmModal } from './maintenance/MaintenanceConfirmModal';
import {
  isUpkeep,
  ItemCustomer,
  ItemFault,
  ItemPictureLocation,
  ItemService,
  ItemServiceType,
  ItemVehicle,
} from './maintenance/sections';
import { ServicesModal } from './maintenance/ServicesModal';
import { useBooking } from './maintenance/useBooking';
import { cityIdOf } from './outlets/regions';

/** The screen settles before anything is asked. */
const PROMPT_AFTER_MS = 500;

/** Books a repair or an upkeep of one of the user's vehicles. */
export default function Maintenance({ navigation, route }: ScreenProps<'Maintenance'>) {
  const booking = useBooking(route.params?.vin);
  const { form, vehicles, change } = booking;
  const pictures = usePictureUploads('maintenance/');
  const [sheet, setSheet] = useState<'vehicles' | 'stations' | 'binding'>();
  const [isSubmitted, setSubmitted] = useState(false);
  const { busy, run } = useAction();
  const { bottom } = useSafeAreaInsets();
  const hasNone = vehicles?.length === 0;
  const [isPrompted, setPrompted] = useState(false);
  const close = () => setSheet(undefined);

  const isFocused = useIsFocused();
  useEffect(() => {
    if (!hasNone || isPrompted || !isFocused) return;
    const timer = setTimeout(() => {
      setSheet('binding');
      setPrompted(true);
    }, PROMPT_AFTER_MS);
    return () => clearTimeout(timer);
  }, [hasNone, isPrompted, isFocused]);

  const chooseVehicle = async () => {
    Keyboard.dismiss();
    if (vehicles) return setSheet(vehicles.length ? 'vehicles' : 'binding');
    const found = await booking.loadVehicles();
    if (found.length && navigation.isFocused()) setSheet((other) => other ?? 'vehicles');
  };
  const chooseStation = () => {
    Keyboard.dismiss();
    if (form.vin.length < 8) showToast('请选择车辆或填写车辆vin号');
    else setSheet('stations');
  };
  const openMap = () =>
    navigation.navigate('MaintenanceMap', {
      latitude: form.lat,
      longitude: form.lng,
      address: form.address,
      onMapAddress: ({ address, ...place }) => void booking.moveTo(place, address[0] ?? ''),
    });

  const submit = () => {
    Keyboard.dismiss();
    if (pictures.uploading) return showToast('图片上传中，请稍候');
    const fault = bookingFault(form);
    if (fault) return showToast(fault);
    return run(
      async (isHere) => {
        const picture = pictures.addresses.join(',');
        accepted(await maintenanceAdd({ ...form, picture, location: form.address }), '提交失败！');
        if (isHere()) setSubmitted(true);
      },
      { change: `预约${form.plateNumber || form.vin}的维保`, failed: '提交异常！' },
    );
  };

  const openHistory = () => navigation.navigate('MaintenanceHistory');
  const parts = { data: form, changeData: change };
  return (
    <Page>
      <TopBar
        navigation={navigation}
        text="预约维保"
        right={
          <IconButton label="维保记录" size={getScaleWidth(22)} onPress={openHistory}>
            <IconHistory size={getScaleWidth(22)} strokeWidth={1.5} color={colors.text} />
          </IconButton>
        }
      />
      {isSubmitted ? (
        <Submitted text="您的维保申请已成功提交，稍后会有专业服务人员与您取得联系进行车辆维保，请您耐心等待！">
          <Button
            text="查看维保记录"
            onPress={openHistory}
            style={[styles.plain, styles.outlined]}
            textStyle={styles.outlinedText}
          />
          <Button text="返回" onPress={() => leaveScreen(navigation)} style={styles.plain} />
        </Submitted>
      ) : (
        <FormScroll contentContainerStyle={[styles.content, { paddingBottom: bottom + getScaleWidth(24) }]}>
          <ItemVehicle {...parts} loading={booking.isLoading} onPress={chooseVehicle} />
          <ItemCustomer {...parts} />
          <ItemServiceType {...parts} />
          {isUpkeep(form) ? <ItemService {...parts} /> : <ItemFault {...parts} />}
          <ItemPictureLocation
            {...parts}
            pictures={pictures}
            filling={booking.filling}
            onMap={openMap}
            onStation={chooseStation}
          />
          <Button text="提交" disabled={!booking.canSubmit} onPress={submit} style={styles.submit} />
        </FormScroll>
      )}
      {busy && (
        <View style={styles.busy}>
          <LoadingPage background={false} />
        </View>
      )}
      <VehiclesModal
        open={sheet === 'vehicles'}
        vin={form.vin}
        onClose={close}
        onSubmit={(vehicle) => booking.choose(vehicle)}
      />
      <ServicesModal
        open={sheet === 'stations'}
        data={form}
        onClose={close}
        onSubmit={({ name = '', id = '' }, region) => {
          const [province = '', city = ''] = cityIdOf(region) ? region.label : [];
          change({ station: name, stationId: id, province, city });
          close();
        }}
      />
      <MaintenanceConfirmModal
        visible={sheet === 'binding'}
        onClose={close}
        onConfirm={() => navigation.navigate('VehicleAdd')}
      />
      <LocationPrompt
        content="开启后，可通过定位信息，自动定位到您所在城市，检索周边服务网点"
        waits={booking.isLoading || (hasNone && !isPrompted) || !!sheet}
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  content: { gap: getScaleWidth(12), padding: getScaleWidth(14) },
  submit: { alignSelf: 'center', marginTop: getScaleWidth(12), marginLeft: 0 },
  plain: { marginLeft: 0 },
  outlined: { borderWidth: 1, borderColor: colors.text, backgroundColor: colors.white },
  outlinedText: { color: colors.text },
  busy: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.3)', zIndex: 2 },
});
