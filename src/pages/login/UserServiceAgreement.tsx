import type { ScreenProps } from '@/core/navigation';
import { AgreementPage } from './AgreementPage';

export default function UserServiceAgreement({ navigation }: ScreenProps<'UserServiceAgreement'>) {
  return <AgreementPage type="customer" navigation={navigation} />;
}
