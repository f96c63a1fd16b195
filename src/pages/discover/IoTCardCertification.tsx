/*
 * Opens the certification service's page for a SIM card, passing on the token from the route. The
 * host from the settings yields both the address and the origin that goes along with a browser's
 * user agent.
 */
import { originOf } from '@/components/web/isFrom';
import { WebScreen } from '@/components/web/WebScreen';
import type { ScreenProps } from '@/core/navigation';
import { isAndroid } from '@/core/phone';
import { or, text } from '@/core/read';
import { settings } from '@/platform/settings';

const host = settings.certificationHost;
const origin = originOf(host);
/**
 * Stays undefined when no origin can be read from the host.
 */
const filming = origin
  ? {
      origin,
      userAgent: isAndroid
        ? 'Mozilla/5.0 (Linux; Android 10) AppleWebKit/537.36'
        : 'Mozilla/5.0 (iPhone; CPU iPhone OS 14_0 like Mac OS X) AppleWebKit/605.1.15',
    }
  : undefined;

/** Verifies who holds the SIM card of a vehicle's terminal, on the pages of a service that photographs him. */
export default function IoTCardCertification({ navigation, route }: ScreenProps<'IoTCardCertification'>) {
  // A missing token, or one that is not text, becomes an empty string.
  const token = or(text, '')(route.params?.token);
  return (
    <WebScreen
      navigation={navigation}
      title="物联网卡实名认证"
      url={host && `${host}/certification-type?token=${token}`}
      filming={filming}
    />
  );
}
