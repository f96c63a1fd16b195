import { getMinerMsg, getSDKMsg, getThridMsg } from '@/api/agreement';
import { AgreementPage } from '@/components/web/AgreementPage';
import type { ScreenProps } from '@/core/navigation';
import { oneOf, or } from '@/core/read';

const lists = { personal: getMinerMsg, information: getThridMsg, sdk: getSDKMsg };
const listType = or(oneOf('personal', 'information', 'sdk'), 'sdk');

/** One of the lists that say what becomes of the user's data. */
export default function ThirdPartyAgreement({ navigation, route }: ScreenProps<'ThirdPartyAgreement'>) {
  return <AgreementPage navigation={navigation} ask={lists[listType(route.params?.type)]} />;
}
