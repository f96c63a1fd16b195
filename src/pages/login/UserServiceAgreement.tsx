/*
 * Shows the agreement that reqAgreement gives for "customer", with AgreementPage doing the asking
 * and the drawing.
 */
import { reqAgreement } from '@/api/agreement';
import { AgreementPage } from '@/components/web/AgreementPage';
import type { ScreenProps } from '@/core/navigation';

export default function UserServiceAgreement({ navigation }: ScreenProps<'UserServiceAgreement'>) {
  return <AgreementPage navigation={navigation} ask={() => reqAgreement('customer')} />;
}
