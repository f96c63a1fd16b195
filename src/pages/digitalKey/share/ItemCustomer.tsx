import IconAddressBook from '@tabler/icons-react-native/IconAddressBook';
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';
import { FormRow } from '@/components/forms/FormRow';
import { IconButton } from '@/components/forms/IconButton';
import { colors } from '@/core/colors';
import { logError } from '@/core/log';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { permissions } from '@/platform/permissions';
import { contactSelected } from '../keyEvents';
import { Section } from './Section';
import { cleanPhone } from './shareRequest';

interface Holder {
  name: string;
  phone: string;
}

interface ItemCustomerProps {
  data: Holder;
  changeData: (fields: Partial<Holder>) => void;
}

async function mayReadContacts() {
  try {
    if ((await permissions.check('contacts')) === 'granted') return true;
    const { contacts } = await permissions.request(['contacts'], {
      title: '通讯录权限',
      message: '需要访问您的通讯录以选择联系人',
      buttonPositive: '允许',
      buttonNegative: '拒绝',
    });
    if (contacts === 'granted') return true;
    showToast('需要通讯录权限才能选择联系人，请在设置中开启');
  } catch (error) {
    logError('[ItemCustomer] 检查通讯录权限失败:', error);
    showToast('检查通讯录权限失败');
  }
  return false;
}

/** Who gets the key: typed, or picked from the phone's contacts. */
export function ItemCustomer({ data: { name, phone }, changeData }: ItemCustomerProps) {
  const navigation = useNavigation<AppNavigation>();
  const { run } = useAction();

  const pick = useEffectEvent((contact: Holder) =>
    changeData({ name: contact.name, phone: cleanPhone(contact.phone) }),
  );
  useEffect(() => contactSelected.on((contact) => pick(contact)), []);

  const openContacts = () =>
    run(
      async () => {
        if ((await mayReadContacts()) && navigation.isFocused()) navigation.navigate('ContactPickerScreen');
      },
      { asks: true },
    );

  return (
    <Section title="分享对象">
      <FormRow
        label="姓名"
        placeholder="请输入姓名"
        value={name}
        maxLength={12}
        tooLong="昵称最多输入12个字符"
        onChangeText={(text) => changeData({ name: text })}
        style={styles.entry}
        button={
          <IconButton
            label="从通讯录选择"
            size={getScaleWidth(20)}
            onPress={openContacts}
            style={styles.icon}
          >
            <IconAddressBook size={getScaleWidth(20)} strokeWidth={1.7} color={colors.blue} />
          </IconButton>
        }
      />
      <FormRow
        label="手机号"
        placeholder="请输入手机号"
        keyboardType="numeric"
        divided
        value={phone}
        onChangeText={(text) => changeData({ phone: cleanPhone(text) })}
        style={styles.entry}
      />
    </Section>
  );
}

const styles = StyleSheet.create({
  entry: { textAlign: 'right' },
  icon: { left: getScaleWidth(4) },
});
