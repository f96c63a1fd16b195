import { Image, StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, Path, Stop, Text as SvgText } from 'react-native-svg';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { MAX_DISTANCE } from './distances';

interface CalibrationSvgProps {
  /** Two distances: beside the left and the right door. One: all around the cab. */
  distances: number[];
}

const WIDTH = 375;
const HEIGHT = 330;
/** Between the doors: the zones reach out from here. */
const CENTRE = { x: WIDTH / 2, y: 140 };
const CAB = { x: CENTRE.x, y: CENTRE.y - 20 };
const INNER = 60;

/** Degrees clockwise from the right-hand direction. */
const sides = [
  { name: 'left', start: 155, end: 205, direction: -1 },
  { name: 'right', start: 335, end: 385, direction: 1 },
] as const;

const outerOf = (distance: number) => INNER + distance * 0.75;

const point = (angle: number, radius: number) => {
  const radians = (angle * Math.PI) / 180;
  return `${CENTRE.x + radius * Math.cos(radians)} ${CENTRE.y + radius * Math.sin(radians)}`;
};

/** The part of a ring between two angles, from the cab's side out to `outer`. */
const sectorPath = (start: number, end: number, outer: number) =>
  `M${point(start, outer)}A${outer} ${outer} 0 0 1 ${point(end, outer)}` +
  `L${point(end, INNER)}A${INNER} ${INNER} 0 0 0 ${point(start, INNER)}Z`;

function Zones({ distances }: CalibrationSvgProps) {
  return (
    <Svg width="100%" height="100%" style={StyleSheet.absoluteFill} viewBox={`0 0 ${WIDTH} ${HEIGHT}`}>
      <Defs>
        {sides.map(({ name, direction }) => (
          <LinearGradient
            key={name}
            id={name}
            x1={direction < 0 ? 0 : 1}
            x2={direction < 0 ? 1 : 0}
            y1={0}
            y2={0}
          >
            <Stop offset={0} stopColor={colors.blue} stopOpacity={0} />
            <Stop offset={1} stopColor={colors.blue} stopOpacity={0.8} />
          </LinearGradient>
        ))}
      </Defs>
      {sides.map(({ name, start, end, direction }, index) => {
        const outer = outerOf(distances[index]);
        return [
          <Path
            key={`${name}-range`}
            d={sectorPath(start, end, outerOf(MAX_DISTANCE))}
            fill="#2468F20A"
            stroke="#99c2e0"
            strokeDasharray="3 4"
          />,
          <Path key={name} d={sectorPath(start, end, outer)} fill={`url(#${name})`} stroke="#99c2e0" />,
          <SvgText
            key={`${name}-distance`}
            x={CENTRE.x + direction * (outerOf(MAX_DISTANCE) + 20)}
            y={CENTRE.y + 5}
            fontSize={15}
            fontWeight="bold"
            fill={colors.blue}
            textAnchor="middle"
          >
            {distances[index]}
          </SvgText>,
        ];
      })}
    </Svg>
  );
}

function Surroundings({ distance }: { distance: number }) {
  return (
    <Svg width="100%" height="100%" style={StyleSheet.absoluteFill} viewBox={`0 0 ${WIDTH} ${HEIGHT}`}>
      <Circle cx={CAB.x} cy={CAB.y} r={MAX_DISTANCE} fill="none" stroke="#99c2e0" strokeDasharray="3 4" />
      <Circle cx={CAB.x} cy={CAB.y} r={distance} fill="#42a5f596" stroke="#42a5f566" />
      <SvgText
        x={CAB.x + MAX_DISTANCE + 20}
        y={CAB.y + 5}
        fontSize={15}
        fontWeight="bold"
        fill={colors.blue}
        textAnchor="middle"
      >
        {distance}
      </SvgText>
    </Svg>
  );
}

/** The truck from above with the distances at which the key acts; dashed lines show how far they can reach. */
export function CalibrationSvg({ distances }: CalibrationSvgProps) {
  const isBesideDoors = distances.length === 2;
  return (
    <View style={styles.drawing}>
      {isBesideDoors && <Zones distances={distances} />}
      <Image
        source={require('@/assets/images/ble/img_calibration.png')}
        style={styles.truck}
        resizeMode="contain"
      />
      {distances.length === 1 && <Surroundings distance={distances[0]} />}
    </View>
  );
}

const styles = StyleSheet.create({
  // On a low phone it leaves the sliders their room.
  drawing: {
    flexGrow: 1,
    minHeight: getScaleWidth(150),
    maxHeight: getScaleWidth(HEIGHT),
    alignItems: 'center',
  },
  truck: {
    position: 'absolute',
    top: `${((CENTRE.y - 60) / HEIGHT) * 100}%`,
    height: `${(240 / HEIGHT) * 100}%`,
    aspectRatio: 100 / 240,
  },
});
