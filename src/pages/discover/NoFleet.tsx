import { WebScreen } from '@/components/web/WebScreen';
import { publicBaseObsPath } from '@/core/config';
import type { ScreenProps } from '@/core/navigation';

/** What a fleet can do in the app, for a user who has none. */
export default function NoFleet({ navigation }: ScreenProps<'NoFleet'>) {
  return (
    <WebScreen
      navigation={navigation}
      title="栎澄汽车智慧车队"
      url={`${publicBaseObsPath}/home/no-fleet/fleet-auth.html`}
    />
  );
}
