/*
 * Renders the gauge for several pairs of charges and checks its text and its bar's width: 82.5
 * percent fills 0.825 of 16, a charge above 100 fills nothing.
 */
import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { getScaleWidth } from '@/core/scale';
import { BatteryGauge } from './BatteryGauge';

test.each([
  [{ vcuSoc: 82.5, soc: 10 }, '82.5%', 0.825],
  [{ vcuSoc: 0, soc: 56 }, '56%', 0.56],
  [{ soc: 0 }, '0%', 0],
  [{ vcuSoc: 101, soc: 50 }, '--', 0],
  [{}, '--', 0],
])('%o shows %s', (charge, text, share) => {
  render(<BatteryGauge {...charge} />);
  expect(screen.getByText(text)).toBeTruthy();
  expect(StyleSheet.flatten(screen.getByTestId('charge').props.style).width).toBeCloseTo(
    getScaleWidth(16 * share),
  );
});
