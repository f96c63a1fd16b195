import { httpClient } from '@/core/http';

/** The cloud compares the name with the card's two sides, which takes it a while. */
const CHECK_MS = 30000;

/** What the cloud reads from an identity card: `valid` is its first and its last day, with one character between. */
export interface IdentityCard {
  idCard: string;
  name: string;
  valid: string;
}

/** The names cross: the cloud's front is the side with the national emblem, its reverse the one with the portrait. */
export const reqUploadUesrLicense = (idCardFront: string, idCardReverse: string) =>
  httpClient.post<IdentityCard | null>('/app/app-vehicle-manager/v2.0/fleet-info/person/identity', {
    idCardFront,
    idCardReverse,
  });

export const approveIdentity = (body: { name: string; idCardFront: string; idCardReverse: string }) =>
  httpClient.post('/app-api/user/approve-identity-V2', body, { timeout: CHECK_MS });
