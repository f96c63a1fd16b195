import { RuleStyle, type AppIdentity } from '@/core/flags';
import { asSent, number, record, text, type Read } from '@/core/read';
import { settings } from '@/platform/settings';
import type { UserInfo } from '@/store/models/mineModel';
import { CrypTo } from './crypTo';

/** What a code that invites to an enterprise says. */
const businessJoinPayload = record({
  /** The user who invites. */
  id: asSent,
  name: text,
  appIdentity: number,
  deptId: asSent,
  deptName: text,
  type: number,
});
export type BusinessJoinPayload = Read<typeof businessJoinPayload>;

const LONGEST = 12;

/** A build without the key can neither write nor read invitations. */
const cipher = () =>
  settings.businessJoinSecretKey ? new CrypTo({ secretKey: settings.businessJoinSecretKey }) : undefined;

/** The user's invitation as a code holds it; nothing when there can't be one. */
export function invitationOf({ id, nickName, appIdentity, deptId, deptName }: Partial<UserInfo>) {
  const payload = { id, name: nickName, appIdentity, deptId, deptName, type: 1 };
  return cipher()?.encrypt(JSON.stringify(payload));
}

/** What a scanned text invites to; nothing for any other code. */
export function readInvitation(code: string): BusinessJoinPayload | undefined {
  const plain = cipher()?.decrypt(code);
  if (!plain) return undefined;
  try {
    const payload = businessJoinPayload(JSON.parse(plain));
    return payload?.id || payload?.deptId ? payload : undefined;
  } catch {
    return undefined;
  }
}

export const companyText = (name?: string | null) =>
  !name ? '暂无企业信息' : name.length > LONGEST ? `${name.slice(0, LONGEST)}...` : name;

export const roleText = (appIdentity = 0) => RuleStyle[appIdentity as AppIdentity]?.label ?? '未知';
