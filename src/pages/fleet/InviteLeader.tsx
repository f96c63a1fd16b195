/*
 * Fills InviteForm with the captain's settings: highest is 4, one above the driver's, givesAll is
 * on, and reqInviteCaptain is the request.
 */
import { reqInviteCaptain } from '@/api/fleet';
import type { ScreenProps } from '@/core/navigation';
import { InviteForm } from './invite/InviteForm';

/** Invites a captain to a vehicle. */
export default function InviteLeader({ navigation, route }: ScreenProps<'InviteLeader'>) {
  return (
    <InviteForm
      navigation={navigation}
      vin={route.params?.vin}
      role="车队长"
      highest={4}
      givesAll
      noFleetName="暂无车队名称"
      request={reqInviteCaptain}
      noticeKey="TipSave"
    />
  );
}
