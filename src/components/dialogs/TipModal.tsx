import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/forms/Button';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { Overlay } from './Overlay';

interface TipModalProps {
  open: boolean;
  onClose: () => void;
}

const tips = [
  {
    heading: '数据更新不及时原因',
    lines: ['1. 车辆休眠后，车辆数据将停止上传；', '2. 车辆所处环境弱网或无网。'],
  },
  { heading: '解决方法', lines: ['1. 重新启动车辆；', '2. 驾驶车辆到信号较好的场所。'] },
];

/** Why the vehicle's data may be old, and what helps. */
export function TipModal({ open, onClose }: TipModalProps) {
  return (
    <Overlay visible={open} onClose={onClose}>
      <View style={styles.panel}>
        {tips.map(({ heading, lines }) => (
          <View key={heading} style={styles.part}>
            <Text style={styles.heading}>{heading}</Text>
            {lines.map((line) => (
              <Text key={line} style={styles.line}>
                {line}
              </Text>
            ))}
          </View>
        ))}
        <Button text="知道了" onPress={onClose} style={styles.button} />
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
  heading: {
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
