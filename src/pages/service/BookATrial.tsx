/*
 * Collects a vehicle type, city, dealer and phone number, sends them as a booking and then swaps
 * the form for a confirmation. Values come from several sources: the route may name a type, the
 * profile a phone number and the phone's position a city, and in each case the user's own choice
 * wins. One sheet at a time opens over the form, and its answer flows back into the state here.
 * Checks run before anything is sent.
 */
import IconChevronLeft from '@tabler/icons-react-native/IconChevronLeft';
import { useRef, useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { reqBookATrial } from '@/api/testDrive';
import { vehicleBanner } from '@/api/vehicleTypes';
import { Button } from '@/components/forms/Button';
import { FormScroll } from '@/components/forms/FormScroll';
import { sendCode } from '@/components/forms/sendCode';
import { useCountdown } from '@/components/forms/useCountdown';
import { Page } from '@/components/page/Page';
import { useLightStatusBar } from '@/components/page/StatusBarComp';
import { Submitted } from '@/components/page/Submitted';
import { TopBar } from '@/components/page/TopBar';
import type { CitySelection } from '@/components/pickers/cities';
import { CityModal } from '@/components/pickers/CityModal';
import { useCities } from '@/components/pickers/useCities';
import type { Option } from '@/components/pickers/OptionWheels';
import { Image } from '@/components/pictures/Image';
import { colors } from '@/core/colors';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { typedPhone } from '@/core/phoneNumber';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { useAnswer } from '@/core/useAnswer';
import { useModel } from '@/store/createModel';
import { locationModel } from '@/store/models/locationModel';
import { mineModel } from '@/store/models/mineModel';
import { resourceModel } from '@/store/models/resourceModel';
import {
  cityOfPhone,
  MOBILE,
  needsCode,
  shortName,
  trialFault,
  typeAtFirst,
  typeOptions,
} from './trial/booking';
import { ServicesModal } from './trial/ServicesModal';
import { TrialCard, type InputRef } from './trial/TrialCard';
import { useDealer } from './trial/useDealer';
import { usePhonePlace } from './trial/usePhonePlace';
import { VehicleTypeModal } from './trial/VehicleTypeModal';

/**
 * The button shows one second less than is left: 60 reads 59s and 1 reads 0s. At 0 it offers the
 * request again.
 */
const RESEND_AFTER_S = 60;

/** The types that can be tried, and the one that is chosen. */
function useVehicleType(wanted?: Option['value']) {
  const [type, setType] = useState<Option>();
  // An answer sets the type only where none is chosen yet, so a reload after a failure doesn't
  // overturn the user's choice.
  const types = useAnswer(async () => typeOptions(accepted(await vehicleBanner(), '车型加载失败')), '', {
    onAnswer: (found) => setType((chosen) => chosen ?? typeAtFirst(found, wanted)),
  });
  return { types, type, setType };
}

/** Books a test drive at a dealer's. */
export default function BookATrial({ navigation, route }: ScreenProps<'BookATrial'>) {
  const picture = useModel(resourceModel, (pictures) => pictures.R_Discover_BookARrial);
  const ownPhone = useModel(mineModel, ({ userInfo }) => userInfo.phone);
  const phoneNow = useModel(locationModel, (state) => state);
  const { types, type, setType } = useVehicleType(route.params?.data?.vehicleTypeId);
  const regions = useCities();
  const { data: cities = [] } = regions;
  const [chosenCity, setChosenCity] = useState<CitySelection>();
  /** Where the phone was when that was first known: the city doesn't change under the user's eyes. */
  const [located, setLocated] = useState(phoneNow);
  // Setting state while rendering makes React render again at once. It can't loop: the condition
  // demands a city, and once located has one it no longer holds.
  if (!located.city && phoneNow.province && phoneNow.city) setLocated(phoneNow);
  // Derived on each render, so the city found by position appears as soon as both the city list
  // and the place are there, until the user chooses one.
  const city = chosenCity ?? cityOfPhone(cities, located);
  const { dealer, pickDealer, chooseAnew } = useDealer(city);
  const place = usePhonePlace();

  // Undefined means that nothing has been typed, so a profile number that arrives late still fills
  // the field. An emptied field is '' and stays empty, as ?? doesn't pass over it.
  const [typed, setTyped] = useState<string>();
  const phone = typed ?? ownPhone ?? '';
  const [code, setCode] = useState('');
  const [agreed, setAgreed] = useState(false);
  const [sheet, setSheet] = useState<'type' | 'city' | 'dealer'>();
  const [isSubmitted, setSubmitted] = useState(false);
  const codeInput = useRef<InputRef>(null);
  const resend = useCountdown();
  // A separate action from the one for submitting, so that asking for a code doesn't make the
  // submit button busy.
  const { run: runCode } = useAction();
  const { busy, run } = useAction();
  useLightStatusBar(!isSubmitted);

  const open = (next: typeof sheet) => {
    Keyboard.dismiss();
    // Dealers are looked up by city, so that sheet can't open without one.
    if (next === 'dealer' && !city) return showToast('请先选择预约城市');
    // What was refused is asked for again when it is needed.
    const needed = next === 'type' ? types : regions;
    // The sheet for dealers counts on the regions too. A load already under way isn't started
    // twice, and the sheet opens without waiting for it.
    if (needed.failed && !needed.busy) void needed.reload();
    setSheet(next);
  };
  const close = () => setSheet(undefined);

  const requestCode = () => {
    if (!MOBILE.test(phone)) return showToast('请输入正确的手机号！');
    return runCode(
      async (isHere) => {
        // Should this throw, the countdown doesn't start and the user can ask again right away.
        await sendCode(phone);
        // The toast, the countdown and the focus all belong to this screen and are skipped once it
        // has been left.
        if (!isHere()) return;
        showToast('验证码已发送，请注意查收！');
        resend.start(RESEND_AFTER_S);
        codeInput.current?.focus();
      },
      { asks: true },
    );
  };

  const submit = () => {
    Keyboard.dismiss();
    // Values and labels of a city are pairs, with the city itself at index 1. An empty code
    // spreads nothing, so the field is then missing from the booking rather than blank.
    const booking = {
      vehicleTypeId: type?.value,
      cityId: city?.value[1],
      dealerId: dealer?.id,
      phone,
      ...(code && { code }),
    };
    // The booking is checked exactly as it will be sent; the first test that yields a message ends
    // the attempt without a request.
    const fault = trialFault(booking, ownPhone, agreed);
    if (fault) return showToast(fault);
    return run(
      async (isHere) => {
        accepted(await reqBookATrial(booking), '预约试用提交失败，请重试！');
        if (isHere()) setSubmitted(true);
      },
      { change: '预约试用', failed: '预约试用提交异常！' },
    );
  };

  // White stands out against the picture behind the form; the confirmation has no picture and
  // takes a dark tone. The status bar switches on the same flag.
  const headColor = isSubmitted ? '#212529' : colors.white;
  return (
    <Page>
      {!isSubmitted && <Image source={{ uri: picture }} style={styles.picture} contentFit="cover" />}
      <TopBar
        navigation={navigation}
        text="预约试用"
        textColor={headColor}
        backIcon={<IconChevronLeft size={getScaleWidth(24)} strokeWidth={1.8} color={headColor} />}
      />
      {isSubmitted ? (
        <Submitted text="预约试用提交成功，稍后专员会通过电话与您取得联系，请保持电话畅通！">
          <Button text="返回" onPress={() => leaveScreen(navigation)} style={styles.back} />
        </Submitted>
      ) : (
        <FormScroll keepsEnd alwaysBounceVertical={false} contentContainerStyle={styles.form}>
          <TrialCard
            type={type?.label}
            city={shortName(city?.label[1])}
            dealer={dealer?.name}
            onOpen={open}
            onPlace={place.isMissing && !city ? place.askForPlace : undefined}
            phone={phone}
            onPhone={(text) => setTyped(typedPhone(text))}
            code={needsCode(phone, ownPhone) ? code : undefined}
            onCode={setCode}
            codeInput={codeInput}
            codeButton={resend.left ? `${resend.left - 1}s` : '获取验证码'}
            onRequestCode={resend.left ? undefined : requestCode}
            agreed={agreed}
            onAgree={() => setAgreed(!agreed)}
            onPolicy={() => {
              // The keyboard is put away first, so that it doesn't stay up over the next screen.
              Keyboard.dismiss();
              navigation.navigate('PrivacyPolicyAgreement');
            }}
            busy={busy}
            onSubmit={submit}
          />
        </FormScroll>
      )}
      <VehicleTypeModal
        open={sheet === 'type'}
        cityList={types.data ?? []}
        onClose={close}
        onSubmit={(chosen) => {
          setType(chosen);
          close();
        }}
      />
      <CityModal
        open={sheet === 'city'}
        cityList={cities}
        onClose={close}
        onSubmit={(chosen) => {
          // A selection without a city, such as one confirmed before the list has loaded, only
          // closes the sheet and leaves the earlier choice as it was.
          if (chosen.value[1]) {
            setChosenCity(chosen);
            // Goes with each new city, because the dealer depends on it.
            chooseAnew();
          }
          close();
        }}
      />
      <ServicesModal
        open={sheet === 'dealer'}
        city={city}
        onClose={close}
        onSubmit={(chosen) => {
          pickDealer(chosen);
          close();
        }}
      />
      {place.dialog}
    </Page>
  );
}

/**
 * Growing and aligning to the end puts the card at the bottom when it is shorter than the screen.
 * The picture is taken out of the flow and rendered first, so it lies behind the rest.
 */
const styles = StyleSheet.create({
  form: { flexGrow: 1, justifyContent: 'flex-end' },
  picture: { position: 'absolute', top: 0, left: 0, right: 0, height: getScaleWidth(500) },
  back: { marginLeft: 0 },
});
