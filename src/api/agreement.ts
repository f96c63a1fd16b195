import { httpClient } from '@/core/http';
import { read, record, text } from '@/core/read';

/** The user agreement or the privacy policy. */
export type AgreementType = 'customer' | 'privacy';

/** The document's version of today, as an HTML text: the app's own, or that of one of its functions ("ota"). */
export const reqAgreement = (type: AgreementType, applicationType = 'app') =>
  read(httpClient.get('/app-api/privacy/last', { type, applicationType }), record({ content: text }));
