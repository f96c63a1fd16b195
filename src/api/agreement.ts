import { httpClient } from '@/core/http';

/** The user agreement or the privacy policy. */
export type AgreementType = 'customer' | 'privacy';

/** The document's version of today, as an HTML text: the app's own, or that of one of its functions ("ota"). */
export const reqAgreement = (type: AgreementType, applicationType = 'app') =>
  httpClient.get<{ content: string } | null>('/app-api/privacy/last', { type, applicationType });
