import { reqAgreement } from '@/api/agreement';
import { AgreementPage } from '@/components/web/AgreementPage';
import type { ScreenProps } from '@/core/navigation';

/** The terms under which new software is installed. */
export default function OTAUpgradeServiceAgreement({
  navigation,
}: ScreenProps<'OTAUpgradeServiceAgreement'>) {
  return <AgreementPage navigation={navigation} ask={() => reqAgreement('customer', 'ota')} />;
}
