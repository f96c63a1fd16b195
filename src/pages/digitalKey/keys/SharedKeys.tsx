import IconShare3 from '@tabler/icons-react-native/IconShare3';
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, View } from 'react-native';
import { useRowsInPlace } from '@/components/lists/useRowsInPlace';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { DigitalKeyRecord } from '@/store/models/bleKeyModel';
import { KeyShareCard } from './KeyShareCard';

interface SharedKeysProps {
  shares: DigitalKeyRecord[];
  isRepealing: (dkId: string) => boolean;
  onRepeal: (key: DigitalKeyRecord) => void;
  /** Missing while no further key may be shared. */
  onShare?: () => void;
}

/** Whom the owner has given keys, and the way to one more. */
export function SharedKeys({ shares, isRepealing, onRepeal, onShare }: SharedKeysProps) {
  useRowsInPlace(shares, { keyOf: ({ dkId }) => dkId });
  return (
    <View style={styles.section}>
      {onShare && (
        <Pressable
          accessibilityRole="button"
          onPress={onShare}
          style={({ pressed }) => [styles.share, pressed && styles.pressed]}
        >
          <LinearGradient colors={[colors.white, colors.blueTint]} style={styles.ground}>
            <IconShare3 size={getScaleWidth(20)} strokeWidth={1.7} color={colors.blue} />
            <Text style={styles.text}>分享钥匙</Text>
          </LinearGradient>
        </Pressable>
      )}
      <View style={styles.cards}>
        {shares.map((share, index) => (
          <View key={share.dkId} style={index > 0 && styles.divided}>
            <KeyShareCard data={share} isRepealing={isRepealing(share.dkId)} onRepeal={onRepeal} />
          </View>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: getScaleWidth(12) },
  share: { borderRadius: getScaleWidth(12), overflow: 'hidden' },
  pressed: { opacity: 0.7 },
  ground: {
    height: getScaleWidth(56),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(8),
  },
  text: { fontSize: getScaleWidth(14), fontWeight: '500', color: colors.blue },
  cards: { borderRadius: getScaleWidth(12), backgroundColor: colors.white, overflow: 'hidden' },
  divided: { borderTopWidth: 1, borderTopColor: '#EEE6' },
});
