import { httpClient } from '@/core/http';

/** The user agreement or the privacy policy. */
export type AgreementType = 'customer' | 'privacy';

/** The document's version of today, as an HTML text. */
export const reqAgreement = (type: AgreementType) =>
  httpClient.get<{ content: string } | null>('/app-api/privacy/last', { type, applicationType: 'app' });
