import type { UserInfo } from '@/api/user';

const shortened = (text: string, most: number) => (text.length > most ? `${text.slice(0, most)}...` : text);

/** The department as the tab has room for it. */
export const departmentText = (deptName?: string) => shortened(deptName ?? '', 12);

/** Whether the user has said who he is, and with which name; nobody knows before his record is there. */
export function realNameText({ id, authStatus, name }: Partial<UserInfo>) {
  if (id === undefined) return '--';
  if (authStatus !== 1) return '未认证';
  return name ? `${name.slice(0, 4)}—已认证` : '已认证';
}
