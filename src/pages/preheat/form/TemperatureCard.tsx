import IconMinus from '@tabler/icons-react-native/IconMinus';
import IconPlus from '@tabler/icons-react-native/IconPlus';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/forms/IconButton';
import { Slider } from '@/components/forms/Slider';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { FormCard } from './FormCard';
import { MAX_TEMPERATURE } from './useTemperature';

interface TemperatureCardProps {
  temperature: number;
  /** The vehicles can take a temperature of the user's own. */
  canSet: boolean;
  onChange: (temperature: number) => void;
}

export const TemperatureCard = ({ temperature, canSet, onChange }: TemperatureCardProps) => (
  <FormCard
    title="加热温度设定"
    right={
      <Text style={styles.current}>
        当前设定温度：<Text style={styles.figure}>{temperature}℃</Text>
      </Text>
    }
  >
    {canSet && (
      <View style={styles.controls}>
        <IconButton
          label="降低温度"
          size={SIZE}
          disabled={temperature <= 0}
          onPress={() => onChange(temperature - 1)}
        >
          <IconMinus size={SIZE} color={temperature > 0 ? colors.text : colors.disabled} />
        </IconButton>
        <View style={styles.scale}>
          <Slider
            label="加热温度"
            max={MAX_TEMPERATURE}
            value={temperature}
            onValueChange={onChange}
            track={<Track />}
          />
          <View style={styles.labels}>
            {['0℃', '6℃', '12℃'].map((text) => (
              <Text key={text} style={styles.label}>
                {text}
              </Text>
            ))}
          </View>
        </View>
        <IconButton
          label="升高温度"
          size={SIZE}
          disabled={temperature >= MAX_TEMPERATURE}
          onPress={() => onChange(temperature + 1)}
        >
          <IconPlus size={SIZE} color={temperature < MAX_TEMPERATURE ? colors.text : colors.disabled} />
        </IconButton>
      </View>
    )}
  </FormCard>
);

/** From cold to warm, with plain ground between. */
const Track = () => (
  <LinearGradient
    colors={[colors.blue, GROUND, GROUND, '#FF8522']}
    locations={[0, 0.2, 0.8, 1]}
    start={[0, 0]}
    end={[1, 0]}
    style={styles.track}
  />
);

const GROUND = '#ECEEF2';
const SIZE = getScaleWidth(22);
const OUTSIDE = (44 - SIZE) / 2;

const styles = StyleSheet.create({
  current: { fontSize: getScaleWidth(13), color: colors.textSoft },
  figure: { fontSize: getScaleWidth(15), fontWeight: 'bold', color: colors.text },
  controls: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: getScaleWidth(12),
    paddingTop: getScaleWidth(8) + OUTSIDE,
    paddingBottom: getScaleWidth(14),
  },
  // As high as a button's touch area, and like that reaching out of the row.
  scale: { flex: 1, marginTop: -OUTSIDE },
  track: { height: getScaleWidth(6), borderRadius: getScaleWidth(3) },
  labels: { flexDirection: 'row', justifyContent: 'space-between' },
  label: { fontSize: getScaleWidth(12), color: colors.textFaint },
});
