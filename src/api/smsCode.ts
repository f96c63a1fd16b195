import { httpClient } from '@/core/http';

/** Whether a text-message code is right for that number. */
export const reqCheckEcode = (mobile: string, smsCode: string) =>
  httpClient.post<{ result?: boolean } | null>(
    '/api/v1.0/authorization/app/check-smscode',
    {},
    { params: { mobile, smsCode } },
  );
