import { StyleSheet } from 'react-native';
import { getScaleWidth } from '@/core/scale';
import { momentIn, placesOf, turnWheel, units, wheelsOf, type MomentRange } from './moments';
import { Wheel } from './Wheel';
import { Wheels } from './Wheels';

interface DateTimeWheelsProps {
  /** The moment in the bands; one outside the range shows as its nearest end. */
  value?: string;
  /** How precise it is written decides which wheels there are: "YYYY-MM" has two, "YYYY-MM-DD HH:mm:ss" six. */
  range: MomentRange;
  /** Gets the change as a state's setter takes it, since two wheels may come to rest together. */
  onChange: (turned: (value?: string) => string) => void;
}

/**
 * Chooses a month, a day or a time within bounds.
 *
 *     const [time, setTime] = useAtOpening(open, '2026-03-01 08:30');
 *     <DateTimeWheels value={time} range={{ first: '2026-03-01 08:00', last: '2106-01-01 00:00' }} onChange={setTime} />
 */
export function DateTimeWheels({ value, range, onChange }: DateTimeWheelsProps) {
  const moment = momentIn(range, value);
  const wheels = wheelsOf(moment, range);
  const places = placesOf(moment, wheels);
  const isNarrow = wheels.length > 4;
  const textOf = (number: number, wheel: number) =>
    (wheel > 2 ? String(number).padStart(2, '0') : number) + units[wheel];

  return (
    <Wheels>
      {wheels.map((numbers, wheel) => (
        <Wheel
          key={units[wheel]}
          label={units[wheel]}
          texts={numbers.map((number) => textOf(number, wheel))}
          index={places[wheel]}
          onChange={(place) =>
            onChange((current) => turnWheel(momentIn(range, current), wheel, numbers[place], range))
          }
          style={isNarrow && wheel === 0 && styles.year}
          textStyle={isNarrow && styles.narrow}
          selectedStyle={isNarrow && styles.narrowSelected}
        />
      ))}
    </Wheels>
  );
}

const styles = StyleSheet.create({
  year: { flex: 1.5 },
  narrow: { fontSize: getScaleWidth(14) },
  narrowSelected: { fontSize: getScaleWidth(16) },
});
