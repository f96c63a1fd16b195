import { nativeModule } from '../nativeModule';
import type { ShareModule } from './types';

/** Missing on iOS and in builds without it; `core/share` then goes through WeChat's own door. */
export const shareModule: ShareModule = nativeModule<ShareModule>('Share') ?? {};
