import { httpClient } from '@/core/http';

/** Temporary credentials, asked for anew before each upload and never stored. */
export interface ObsToken {
  securityToken: string;
  access: string;
  secret: string;
}

export const getObsToken = () => httpClient.get<ObsToken | null>('/app-api/obs/token');
