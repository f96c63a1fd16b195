export type PermissionName =
  | 'camera'
  | 'readPictures'
  | 'writeFiles'
  | 'fineLocation'
  | 'coarseLocation'
  | 'notifications'
  | 'contacts'
  | 'bluetooth';

export type PermissionAnswer = 'granted' | 'denied' | 'never_ask_again' | 'undetermined';

export interface Permissions {
  /** Never asks the user. */
  check(name: PermissionName): Promise<PermissionAnswer>;
  /** Asks where the system still allows it; several names are asked in one go. */
  request(
    names: PermissionName[],
    reason?: { title: string; message: string; buttonPositive: string; buttonNegative?: string },
  ): Promise<Partial<Record<PermissionName, PermissionAnswer>>>;
}
