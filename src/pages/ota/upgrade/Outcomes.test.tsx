/*
 * Makes sure that the ring's changing text stays outside the region that a screen reader
 * announces.
 */
import { render, screen, within } from '@testing-library/react-native';
import { Installing } from './Outcomes';

test('a screen reader is told of the installation once, not of each step of its dots', () => {
  render(<Installing progress={0.4} version="V3.2" />);
  // One region may be found more than once, as a component and as its native view, hence the loop.
  const told = screen.root.findAll(({ props }) => props.accessibilityLiveRegion === 'polite');
  expect(told.length).toBeGreaterThan(0);
  for (const region of told) {
    expect(within(region).getByText('正在升级 V3.2')).toBeTruthy();
    // Matches the ring's label or a text of dots alone.
    expect(within(region).queryByText(/升级中|^\.+$/)).toBeNull();
  }
});
