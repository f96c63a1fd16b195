import { StyleSheet } from 'react-native';
import { getScaleWidth } from '@/core/scale';
import { Wheel } from './Wheel';
import { Wheels } from './Wheels';

export interface Option {
  label: string;
  value: string | number;
  children?: this[];
}

export type OptionValues = readonly Option['value'][];

interface OptionWheelsProps {
  /** May come, or come anew, while the wheels show. */
  options: readonly Option[];
  /** One wheel a level, named for screen readers: ['省份', '城市']. */
  labels: string[];
  /** What the options count, where their texts don't say so. */
  units?: readonly (string | undefined)[];
  /** The values to show, one a level. */
  values?: OptionValues;
  /** Gets the change as a state's setter takes it, since two wheels may come to rest together. */
  onChange: (turned: (values?: OptionValues) => OptionValues) => void;
}

/** More characters than this need smaller ones: "黔西南布依族苗族自治州" stands whole in half a sheet. */
const LONG = 9;

/**
 * The options that stand in the bands: on each level the one with the asked value (numbers and their texts are alike),
 * else the first. It ends where a level has none.
 */
export function optionsAt<O extends Option>(options: readonly O[], values: OptionValues = [], levels = 1) {
  const path: O[] = [];
  let level: readonly O[] | undefined = options;
  while (path.length < levels && level?.length) {
    const wanted = String(values[path.length]);
    const found: O = level.find(({ value }) => String(value) === wanted) ?? level[0];
    path.push(found);
    level = found.children;
  }
  return path;
}

/** Chooses one of some options, or one of those beneath it, and so on. */
export function OptionWheels({ options, labels, units, values, onChange }: OptionWheelsProps) {
  const path = optionsAt(options, values, labels.length);
  return (
    <Wheels>
      {labels.map((label, level) => {
        const rows = (level ? path[level - 1]?.children : options) ?? [];
        const isLong = rows.some((row) => row.label.length > LONG);
        return (
          <Wheel
            key={label}
            label={label}
            texts={rows.map((row) => row.label)}
            unit={units?.[level]}
            index={rows.indexOf(path[level])}
            onChange={(row) =>
              onChange((current) => [
                ...optionsAt(options, current, level).map(({ value }) => value),
                rows[row].value,
              ])
            }
            textStyle={isLong && styles.long}
            selectedStyle={isLong && styles.longSelected}
          />
        );
      })}
    </Wheels>
  );
}

const styles = StyleSheet.create({
  long: { fontSize: getScaleWidth(14) },
  longSelected: { fontSize: getScaleWidth(15) },
});
