import { httpClient } from '@/core/http';
import { flag, read, record } from '@/core/read';

/** Whether a text-message code is right for that number. */
export const reqCheckEcode = (mobile: string, smsCode: string) =>
  read(
    httpClient.post('/api/v1.0/authorization/app/check-smscode', {}, { params: { mobile, smsCode } }),
    record({ result: flag }),
  );
