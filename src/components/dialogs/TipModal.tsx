import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/forms/Button';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { Overlay } from './Overlay';

interface Tip {
  heading: string;
  /** Stands before the heading. */
  icon?: ReactNode;
  lines: string[];
}

interface TipModalProps {
  open: boolean;
  onClose: () => void;
  tips: Tip[];
  buttonText?: string;
}

/** Explains something in a few headed lines. */
export function TipModal({ open, onClose, tips, buttonText = '知道了' }: TipModalProps) {
  return (
    <Overlay name={tips[0].heading} visible={open} onClose={onClose}>
      <View style={styles.panel}>
        {tips.map(({ heading, icon, lines }) => (
          <View key={heading} style={styles.part}>
            <View style={styles.head}>
              {icon}
              <Text style={styles.heading}>{heading}</Text>
            </View>
            {lines.map((line) => (
              <Text key={line} style={styles.line}>
                {line}
              </Text>
            ))}
          </View>
        ))}
        <Button text={buttonText} onPress={onClose} style={styles.button} />
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  panel: {
    width: getScaleWidth(321),
    padding: getScaleWidth(20),
    gap: getScaleWidth(16),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.panel,
  },
  part: { gap: getScaleWidth(6) },
  head: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(6) },
  heading: {
    flexShrink: 1,
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(22),
    fontWeight: 'bold',
    color: colors.text,
  },
  line: {
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(22),
    color: colors.textFaint,
  },
  button: { width: '100%', height: getScaleWidth(46), marginLeft: 0, marginTop: getScaleWidth(4) },
});
