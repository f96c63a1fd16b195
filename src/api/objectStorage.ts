import { httpClient } from '@/core/http';
import { or, read, record, text, type Read } from '@/core/read';

/** Temporary credentials, asked for anew before each upload and never stored. */
const obsToken = record({ securityToken: or(text, ''), access: or(text, ''), secret: or(text, '') });
export type ObsToken = Read<typeof obsToken>;

export const getObsToken = () => read(httpClient.get('/app-api/obs/token'), obsToken);
