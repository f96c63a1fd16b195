/*
 * Draws the picture of a bottom tab from vector layers stacked in one small box. Each tab name
 * maps to a list of layers, and the order in that list is the order of painting. A tab that is not
 * focused shows its layers at rest in the still colours. A focused one mounts a component that
 * owns one progress value, runs it from 0 to 1 and hands it to each layer's move, so all parts of
 * a picture share one clock.
 */
import { useEffect, useState, type ReactNode } from 'react';
import { Animated, Easing, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { useNativeDriver } from '@/components/motion';
import { colors } from '@/core/colors';
import type { TabName } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';

const TINT = '#CFE0FF';
const PLAY_MS = 560;

/**
 * Turns progress into a style. The value stays at 1 after playing, so the last step of each move
 * has to be the rest pose: no shift, no turn, full opacity.
 */
type Move = (progress: Animated.Value) => Animated.WithAnimatedObject<ViewStyle>;

interface Layer {
  /** What is drawn, on a grid of 24. */
  draw: (colors: { line: string; fill: string; accent: string }) => ReactNode;
  /** How the layer moves while its tab becomes the open one; without it the layer stands still. */
  move?: Move;
}

/**
 * Spreads the steps evenly over progress: [-7, 1.6, -0.6, 0] is reached at 0, 1/3, 2/3 and 1. It
 * needs two steps or more, as a single one would divide 0 by 0.
 */
const path = (progress: Animated.Value, steps: number[] | string[]) =>
  progress.interpolate({
    inputRange: steps.map((_, index) => index / (steps.length - 1)),
    outputRange: steps,
  });
/**
 * A rotation needs its unit, so -180 becomes '-180deg' before it is interpolated.
 */
const turn = (progress: Animated.Value, steps: number[]) =>
  path(
    progress,
    steps.map((step) => `${step}deg`),
  );

const layers: Record<TabName, Layer[]> = {
  // A compass whose needle finds its direction.
  discover: [
    { draw: ({ line, fill }) => <Circle cx={12} cy={12} r={9} fill={fill} stroke={line} /> },
    {
      draw: ({ line, accent }) => <Path d="M16 8l-2.3 5.7L8 16l2.3-5.7z" fill={accent} stroke={line} />,
      // The view turns about its middle, which is 12,12 on the grid and also the needle's own
      // centre, so the needle swings in place.
      move: (progress) => ({ transform: [{ rotate: turn(progress, [-180, 24, -10, 0]) }] }),
    },
  ],
  // A spanner that tightens a nut.
  service: [
    {
      draw: ({ line, fill }) => (
        <Path
          d="M7 10h3V7L6.5 3.5a6 6 0 0 1 8 8l6 6a2 2 0 0 1-3 3l-6-6a6 6 0 0 1-8-8z"
          fill={fill}
          stroke={line}
        />
      ),
      move: (progress) => ({ transform: [{ rotate: turn(progress, [0, -28, 14, -6, 0]) }] }),
    },
  ],
  // A truck that drives up and comes to rest.
  car: [
    {
      // The body is filled without a stroke and outlined by a second, open path that leaves out
      // most of the bottom edge. The wheels come last and so cover the lines behind them.
      draw: ({ line, fill, accent }) => (
        <>
          <Path d="M2 5h11.5v11.5H2z" fill={fill} stroke="none" />
          <Path d="M3.4 16.5H2V5h11.5v11.5" fill="none" stroke={line} />
          <Path
            d="M13.5 7.5h5a1.5 1.5 0 0 1 1.4 1L22 12.3v4.2h-1.5M11.9 16.5h3.8M13.5 12.3H22"
            fill="none"
            stroke={line}
          />
          <Circle cx={5.3} cy={17.2} r={1.8} fill={accent} stroke={line} />
          <Circle cx={10} cy={17.2} r={1.8} fill={accent} stroke={line} />
          <Circle cx={18.1} cy={17.2} r={1.8} fill={accent} stroke={line} />
        </>
      ),
      // Opacity is full from a third of progress on. With the easing out that is after about 103
      // of the 560 ms, so the truck is solid for nearly the whole drive.
      move: (progress) => ({
        transform: [
          { translateX: path(progress, [-7, 1.6, -0.6, 0]) },
          { rotate: turn(progress, [0, 3, -1.5, 0]) },
        ],
        opacity: path(progress, [0.2, 1, 1, 1]),
      }),
    },
  ],
  // A shopping bag that is set down, its handle following.
  buyACar: [
    {
      draw: ({ line, fill }) => (
        <Path
          d="M5.6 8h12.8a1.5 1.5 0 0 1 1.5 1.3l1 9a2 2 0 0 1-2 2.2H5.1a2 2 0 0 1-2-2.2l1-9A1.5 1.5 0 0 1 5.6 8z"
          fill={fill}
          stroke={line}
        />
      ),
      move: (progress) => ({ transform: [{ translateY: path(progress, [-3, 0.8, 0]) }] }),
    },
    {
      draw: ({ line }) => <Path d="M8.5 11V7a3.5 3.5 0 0 1 7 0v4" fill="none" stroke={line} />,
      // Four steps against the bag's three make the handle lag: the bag is lowest at 1/2 of
      // progress, the handle only at 2/3.
      move: (progress) => ({ transform: [{ translateY: path(progress, [-5, -1.5, 1, 0]) }] }),
    },
  ],
  // A person who looks up.
  mine: [
    {
      draw: ({ line, fill }) => (
        <Path d="M4 20.5v-1a5 5 0 0 1 5-5h6a5 5 0 0 1 5 5v1z" fill={fill} stroke={line} />
      ),
      move: (progress) => ({ transform: [{ translateY: path(progress, [2, -0.5, 0]) }] }),
    },
    {
      draw: ({ line, accent }) => <Circle cx={12} cy={7.5} r={4} fill={accent} stroke={line} />,
      move: (progress) => ({ transform: [{ translateY: path(progress, [3, -1.8, 0.5, 0]) }] }),
    },
  ],
};

const still = { line: colors.text, fill: 'none', accent: 'none' };
const open = { line: colors.blue, fill: TINT, accent: '#FFFFFF' };

/** A tab's picture: line work while another tab is open; coloured, and moving once, when its own tab opens. */
export function TabIcon({ tab, focused }: { tab: TabName; focused: boolean }) {
  // The two branches hold different kinds of children, so losing focus unmounts MovingIcon and
  // gaining it mounts a new one with progress at 0.
  return (
    <View style={styles.box}>
      {focused ? (
        <MovingIcon tab={tab} />
      ) : (
        layers[tab].map(({ draw }, index) => <Picture key={index}>{draw(still)}</Picture>)
      )}
    </View>
  );
}

/** Created anew each time its tab opens, so that it plays once each time. */
function MovingIcon({ tab }: { tab: TabName }) {
  // Kept in state so that one value lasts as long as the component; a new one on each render would
  // start the effect below again.
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const play = Animated.timing(progress, {
      toValue: 1,
      duration: PLAY_MS,
      easing: Easing.out(Easing.quad),
      useNativeDriver,
    });
    play.start();
    // Ends the animation when the tab is left before it has finished.
    return () => play.stop();
  }, [progress]);

  return layers[tab].map(({ draw, move }, index) => (
    <Animated.View key={index} style={[StyleSheet.absoluteFill, move?.(progress)]}>
      <Picture>{draw(open)}</Picture>
    </Animated.View>
  ));
}

/**
 * Each layer has an Svg of its own, so its view can move without the others. On a box of 20 a grid
 * unit is 20/24, which makes the stroke of 1.8 come out as 1.5 before scaling.
 */
const Picture = ({ children }: { children: ReactNode }) => (
  <View style={StyleSheet.absoluteFill}>
    <Svg
      width="100%"
      height="100%"
      viewBox="0 0 24 24"
      strokeWidth={1.8}
      strokeLinecap="round"
      strokeLinejoin="round"
    >
      {children}
    </Svg>
  </View>
);

const styles = StyleSheet.create({ box: { width: getScaleWidth(20), height: getScaleWidth(20) } });
