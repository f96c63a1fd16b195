/*
 * Shows a contest's rules, given as HTML, in a titled panel laid over the page. It keeps no state
 * about being open: the parent owns visible and has to turn it off in onClose, which the overlay,
 * the HTML view and the close button all receive. The column has a set height, so the title and
 * the button keep their sizes while the panel takes what is left and its text scrolls inside.
 */
import IconX from '@tabler/icons-react-native/IconX';
import { LinearGradient } from 'expo-linear-gradient';
import { Image, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Overlay } from '@/components/dialogs/Overlay';
import { IconButton } from '@/components/forms/IconButton';
import { HtmlView } from '@/components/web/HtmlView';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface RulesModalProps {
  visible: boolean;
  /**
   * While this is undefined the HTML view gets an empty string, along with the text for having no
   * rules.
   */
  html?: string;
  onClose: () => void;
}

/** The rules of a contest. */
export function RulesModal({ visible, html, onClose }: RulesModalProps) {
  // Read through the hook, so a rotated or resized window gives a new height: 800 points make a
  // column of 560.
  const { height } = useWindowDimensions();
  return (
    <Overlay name="比赛规则" visible={visible} onClose={onClose}>
      <View style={[styles.column, { height: height * 0.7 }]}>
        <Image
          source={require('@/assets/images/mall/title_rules.png')}
          style={styles.title}
          accessibilityLabel="比赛规则"
        />
        <View style={styles.panel}>
          <HtmlView html={html ?? ''} emptyText="暂无规则说明" scrolls onLeave={onClose} />
          <LinearGradient colors={['#FFFFFF00', colors.white]} style={styles.fade} pointerEvents="none" />
        </View>
        <IconButton label="关闭" onPress={onClose} size={getScaleWidth(36)} style={styles.close}>
          <IconX size={getScaleWidth(20)} strokeWidth={1.8} color={colors.white} />
        </IconButton>
      </View>
    </Overlay>
  );
}

/**
 * The title's negative margin draws the panel 14 up beneath it and zIndex keeps the title on top;
 * the panel's upper padding of 28 leaves the text 14 clear of it.
 */
const styles = StyleSheet.create({
  column: { width: getScaleWidth(315), alignItems: 'center' },
  title: {
    width: getScaleWidth(190),
    height: getScaleWidth(44),
    marginBottom: getScaleWidth(-14),
    zIndex: 1,
  },
  panel: {
    flex: 1,
    width: '100%',
    marginBottom: getScaleWidth(18),
    paddingTop: getScaleWidth(28),
    paddingHorizontal: getScaleWidth(18),
    borderRadius: getScaleWidth(16),
    overflow: 'hidden',
    backgroundColor: colors.white,
  },
  fade: { position: 'absolute', left: 0, right: 0, bottom: 0, height: getScaleWidth(40) },
  close: { borderWidth: 1.5, borderColor: colors.white, borderRadius: 22 },
});
