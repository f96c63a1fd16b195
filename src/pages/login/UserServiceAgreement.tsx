import { AgreementPage } from '@/components/web/AgreementPage';
import type { ScreenProps } from '@/core/navigation';

export default function UserServiceAgreement({ navigation }: ScreenProps<'UserServiceAgreement'>) {
  return <AgreementPage type="customer" navigation={navigation} />;
}
