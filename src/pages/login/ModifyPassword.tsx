import type { ScreenProps } from '@/core/navigation';
import { NewPassword } from './NewPassword';

/** The new password of a signed-in user. */
export default function ModifyPassword({ navigation, route }: ScreenProps<'ModifyPassword'>) {
  return (
    <NewPassword
      navigation={navigation}
      proof={route.params}
      title="设置新密码"
      subtitle="设置成功之后需要重新登陆"
      placeholder="请输入新密码"
      repeatPlaceholder="请再次输入新密码"
      formatTip="请输入格式的正确密码"
    />
  );
}
