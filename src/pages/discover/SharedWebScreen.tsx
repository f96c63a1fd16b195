/*
 * Wraps a web screen with a share button in its bar. The button opens a dialog, and the choice
 * made there sends the link given by the caller, not the page that the reader has moved on to.
 */
import IconShare2 from '@tabler/icons-react-native/IconShare2';
import { useState } from 'react';
import { ShareModal } from '@/components/dialogs/ShareModal';
import { IconButton } from '@/components/forms/IconButton';
import { WebScreen } from '@/components/web/WebScreen';
import { colors } from '@/core/colors';
import { logError } from '@/core/log';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { shareWebPage } from '@/core/share';

interface SharedWebScreenProps {
  navigation: AppNavigation;
  title: string;
  /**
   * Only what is shown; sharing reads its own address from shared.
   */
  url?: string;
  /** What WeChat gets: the same link whatever page is shown now. */
  shared: { url: string; title?: string };
}

/** A web page whose address can be sent to WeChat. */
export function SharedWebScreen({ navigation, title, url, shared }: SharedWebScreenProps) {
  // Whether the dialog is open; the button sets it and onClose clears it.
  const [sharing, setSharing] = useState(false);
  // Nobody waits for the result, so a failure is caught here and goes to the log only.
  const share = (scene: 0 | 1) =>
    void shareWebPage(shared, scene).catch((error) => logError('[分享]', error));
  return (
    <>
      <WebScreen
        navigation={navigation}
        title={title}
        url={url}
        right={
          <IconButton label="分享" size={getScaleWidth(22)} onPress={() => setSharing(true)}>
            <IconShare2 size={getScaleWidth(22)} strokeWidth={1.5} color={colors.text} />
          </IconButton>
        }
      />
      <ShareModal visible={sharing} onClose={() => setSharing(false)} onShare={share} />
    </>
  );
}
