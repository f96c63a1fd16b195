import IconShare2 from '@tabler/icons-react-native/IconShare2';
import { useState } from 'react';
import { ShareModal } from '@/components/dialogs/ShareModal';
import { IconButton } from '@/components/forms/IconButton';
import { WebScreen } from '@/components/web/WebScreen';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { shareWebPage } from '@/core/share';

/** One web page: an activity, a truck in 3D, or what a link in a text leads to. */
export default function FireInfo({ navigation, route }: ScreenProps<'FireInfo'>) {
  const { url = '', data } = route.params ?? {};
  const [sharing, setSharing] = useState(false);
  return (
    <>
      <WebScreen
        navigation={navigation}
        title={data?.desc || '详情信息'}
        url={url}
        right={
          <IconButton label="分享" size={getScaleWidth(22)} onPress={() => setSharing(true)}>
            <IconShare2 size={getScaleWidth(22)} strokeWidth={1.5} color={colors.text} />
          </IconButton>
        }
      />
      <ShareModal
        visible={sharing}
        onClose={() => setSharing(false)}
        onShare={(scene) => void shareWebPage({ url: data?.detail || url, title: data?.name }, scene)}
      />
    </>
  );
}
