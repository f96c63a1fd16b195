import type { ScreenProps } from '@/core/navigation';
import { AgreementPage } from './AgreementPage';

export default function PrivacyPolicyAgreement({ navigation }: ScreenProps<'PrivacyPolicyAgreement'>) {
  return <AgreementPage type="privacy" navigation={navigation} />;
}
