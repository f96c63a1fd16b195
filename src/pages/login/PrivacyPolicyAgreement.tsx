import { reqAgreement } from '@/api/agreement';
import { AgreementPage } from '@/components/web/AgreementPage';
import type { ScreenProps } from '@/core/navigation';

export default function PrivacyPolicyAgreement({ navigation }: ScreenProps<'PrivacyPolicyAgreement'>) {
  return <AgreementPage navigation={navigation} ask={() => reqAgreement('privacy')} />;
}
