import { httpClient } from '@/core/http';
import { or, read, record, text, type Read } from '@/core/read';

/** The cloud compares the name with the card's two sides, which takes it a while. */
const CHECK_MS = 30000;

/** What the cloud reads from an identity card: `valid` is its first and its last day, with one character between. */
const identityCard = record({ idCard: or(text, ''), name: or(text, ''), valid: or(text, '') });
export type IdentityCard = Read<typeof identityCard>;

/** The names cross: the cloud's front is the side with the national emblem, its reverse the one with the portrait. */
export const reqUploadUesrLicense = (idCardFront: string, idCardReverse: string) =>
  read(
    httpClient.post('/app/app-vehicle-manager/v2.0/fleet-info/person/identity', {
      idCardFront,
      idCardReverse,
    }),
    identityCard,
  );

export const approveIdentity = (body: { name: string; idCardFront: string; idCardReverse: string }) =>
  httpClient.post('/app-api/user/approve-identity-V2', body, { timeout: CHECK_MS });
