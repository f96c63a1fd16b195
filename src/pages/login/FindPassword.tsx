import type { ScreenProps } from '@/core/navigation';
import { NewPassword } from './NewPassword';

/** The new password of a user who has forgotten the old one. */
export default function FindPassword({ navigation, route }: ScreenProps<'FindPassword'>) {
  return (
    <NewPassword
      navigation={navigation}
      proof={route.params}
      title="确认密码"
      placeholder="请输入密码"
      repeatPlaceholder="请确认密码"
      formatTip="请输入正确密码"
    />
  );
}
