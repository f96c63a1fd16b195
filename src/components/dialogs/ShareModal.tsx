import IconAperture from '@tabler/icons-react-native/IconAperture';
import IconBrandWechat from '@tabler/icons-react-native/IconBrandWechat';
import IconDownload from '@tabler/icons-react-native/IconDownload';
import IconX from '@tabler/icons-react-native/IconX';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { IconButton } from '@/components/forms/IconButton';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { Overlay } from './Overlay';

interface ShareModalProps {
  visible: boolean;
  onClose: () => void;
  /** To a WeChat chat (0) or to Moments (1). The sheet has closed by then. */
  onShare: (scene: 0 | 1) => void;
  /** Offers to save as well. */
  onSave?: () => void;
}

/** Asks where to share something. */
export function ShareModal({ visible, onClose, onShare, onSave }: ShareModalProps) {
  const { bottom } = useSafeAreaInsets();
  const after = (action: () => void) => () => {
    onClose();
    action();
  };
  return (
    <Overlay name="分享至" visible={visible} onClose={onClose} align="flex-end">
      <View style={[styles.sheet, { paddingBottom: bottom + getScaleWidth(20) }]}>
        <View style={styles.head}>
          <Text style={styles.title}>分享至</Text>
          <IconButton label="关闭" size={getScaleWidth(20)} onPress={onClose}>
            <IconX size={getScaleWidth(20)} strokeWidth={1.5} color={colors.textSoft} />
          </IconButton>
        </View>
        <View style={styles.targets}>
          <Target name="微信" Icon={IconBrandWechat} onPress={after(() => onShare(0))} />
          <Target name="朋友圈" Icon={IconAperture} onPress={after(() => onShare(1))} />
          {onSave && <Target name="保存本地" Icon={IconDownload} onPress={after(onSave)} />}
        </View>
      </View>
    </Overlay>
  );
}

interface TargetProps {
  name: string;
  Icon: typeof IconX;
  onPress: () => void;
}

const Target = ({ name, Icon, onPress }: TargetProps) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    style={({ pressed }) => [styles.target, pressed && styles.pressed]}
  >
    <View style={styles.icon}>
      <Icon size={getScaleWidth(28)} strokeWidth={1.5} color={colors.text} />
    </View>
    <Text style={styles.name}>{name}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  sheet: {
    width: '100%',
    paddingTop: getScaleWidth(18),
    paddingHorizontal: getScaleWidth(20),
    borderTopLeftRadius: getScaleWidth(16),
    borderTopRightRadius: getScaleWidth(16),
    backgroundColor: colors.white,
  },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.text },
  targets: { flexDirection: 'row', marginTop: getScaleWidth(20) },
  target: { flex: 1, alignItems: 'center', gap: getScaleWidth(8) },
  pressed: { opacity: 0.6 },
  icon: {
    width: getScaleWidth(52),
    height: getScaleWidth(52),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(26),
    backgroundColor: colors.panel,
  },
  name: { fontSize: getScaleWidth(13), color: colors.textMuted },
});
