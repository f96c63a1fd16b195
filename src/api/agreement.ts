import { httpClient } from '@/core/http';
import { read, record, text } from '@/core/read';

/** The user agreement or the privacy policy. */
type AgreementType = 'customer' | 'privacy';

/** The document's version of today, as an HTML text: the app's own, or that of one of its functions ("ota"). */
export const reqAgreement = (type: AgreementType, applicationType = 'app') =>
  read(httpClient.get('/app-api/privacy/last', { type, applicationType }), record({ content: text }));

const reqList = (name: string) => read(httpClient.get(`/app/app-foundation/v1.0/privacy/${name}`), text);

/** What the app knows of its user, as an HTML text. */
export const getMinerMsg = () => reqList('personal-checklist');
/** What it hands to others. */
export const getThridMsg = () => reqList('information-list');
/** Whose software is built into it. */
export const getSDKMsg = () => reqList('sdk');
