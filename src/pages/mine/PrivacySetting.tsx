/*
 * Shows for each permission whether it is granted and sends the user to the system's settings to
 * change it. The states come from usePermissionStates, so the screen itself keeps none.
 */
import { LinkRow } from '@/components/forms/LinkRow';
import { RowCard } from '@/components/forms/RowCard';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import type { ScreenProps } from '@/core/navigation';
import { noteLeaving, openNotificationSetting, openSetting } from '@/core/systemSettings';
import { usePermissionStates } from './settings/usePermissionStates';

/**
 * The name is both the key of the row and what isGranted is asked for. Notifications have their
 * own opener; the others share one.
 */
const rows = [
  { text: '位置', name: 'location', open: openSetting },
  { text: '蓝牙', name: 'bluetooth', open: openSetting },
  { text: '存储', name: 'storage', open: openSetting },
  { text: '相机', name: 'camera', open: openSetting },
  { text: '通知', name: 'notifications', open: openNotificationSetting },
];

/** What the phone lets the app do; only the system's settings change it. */
export default function PrivacySetting({ navigation }: ScreenProps<'PrivacySetting'>) {
  const isGranted = usePermissionStates();
  // Leaving is noted before the settings open, and the opener waits for that. A granted row can be
  // pressed too, since a permission is also withdrawn there. The last row's 已同意 is fixed text, not
  // a state that is looked up.
  return (
    <Page>
      <TopBar navigation={navigation} text="权限管理" />
      <RowCard>
        {rows.map(({ text, name, open }, index) => (
          <LinkRow
            key={name}
            text={text}
            value={isGranted(name) ? '已授权' : '去设置'}
            divided={index > 0}
            onPress={() => void noteLeaving().then(open)}
          />
        ))}
        <LinkRow
          text="隐私协议"
          value="已同意"
          divided
          onPress={() => navigation.navigate('PrivacyPolicyAgreement')}
        />
      </RowCard>
    </Page>
  );
}
