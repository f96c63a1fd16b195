/*
 * Fills InviteForm with the driver's settings: highest is 3, in line with InviteAuth, which shows
 * drivers no row for level 4, and reqInviteDriver is the request.
 */
import { reqInviteDriver } from '@/api/fleet';
import type { ScreenProps } from '@/core/navigation';
import { InviteForm } from './invite/InviteForm';

/** Invites a driver to a vehicle. */
export default function InviteDriver({ navigation, route }: ScreenProps<'InviteDriver'>) {
  return (
    <InviteForm
      navigation={navigation}
      vin={route.params?.vin}
      role="司机"
      highest={3}
      givesAll={false}
      noFleetName=""
      request={reqInviteDriver}
      noticeKey="TipSaveDriver"
    />
  );
}
