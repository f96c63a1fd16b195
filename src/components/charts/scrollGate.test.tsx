import { fireEvent, render, screen } from '@testing-library/react-native';
import { useRef } from 'react';
import { ActivityIndicator, ScrollView, View } from 'react-native';
import { Text } from '@/components/Text';
import { DataBus, DataBusType } from '@/core/bus';
import { pass } from '@/testing/screen';
import { ChartArea } from './ChartArea';
import { useScrollGate } from './useScrollGate';
import { useScrollSignal } from './useScrollSignal';

let top = 0;
const measured = { measureInWindow: (tell: (...at: number[]) => void) => tell(0, top, 300, 200) };

function Card({ load }: { load?: object }) {
  const area = useRef(measured as unknown as View);
  return <Text>{useScrollGate(area, load) ? 'drawn' : 'waits'}</Text>;
}

function ReportPage({ load }: { load?: object }) {
  const { page } = useScrollSignal();
  return (
    <ScrollView {...page}>
      <Card load={load} />
    </ScrollView>
  );
}
const scroll = (event: string) => fireEvent(screen.UNSAFE_getByType(ScrollView), event);

const isDrawn = () => !!screen.queryByText('drawn');
const published: boolean[] = [];

beforeEach(() => {
  jest.useFakeTimers();
  DataBus.destroy(DataBusType.ON_ECHART_SCROLL);
  DataBus.subscribe({
    type: DataBusType.ON_ECHART_SCROLL,
    callback: ({ value }) => published.push(value),
  });
  published.length = 0;
  top = 0;
});
afterEach(() => jest.useRealTimers());

test('a chart in view is drawn 300 ms after the last scroll event', async () => {
  const page = render(<ReportPage />);
  // Browsers report no beginning of a drag.
  scroll('scroll');
  page.rerender(<ReportPage load={{}} />);
  await pass(250);
  scroll('scroll');
  await pass(250);
  expect([isDrawn(), published]).toEqual([false, [true]]);
  await pass(60);
  expect([isDrawn(), published]).toEqual([true, [true, false]]);
});

test('one out of view waits until the page rests with it in view, and each load waits anew', async () => {
  top = 5000;
  const page = render(<ReportPage load={{}} />);
  expect(isDrawn()).toBe(false);
  top = 100;
  scroll('scrollBeginDrag');
  scroll('scrollEndDrag');
  await pass(310);
  expect(isDrawn()).toBe(true);

  top = 5000;
  page.rerender(<ReportPage load={{}} />);
  expect(isDrawn()).toBe(false);
});

test('a page that closes while it moves leaves the next one free to draw', () => {
  const page = render(<ReportPage />);
  scroll('scrollBeginDrag');
  page.unmount();
  render(<Card load={{}} />);
  expect(isDrawn()).toBe(true);
});

test('where a chart waits to be seen, nothing turns', () => {
  const area = (load?: object) => <ChartArea height={200} load={load} option={{}} isEmpty={false} />;
  const turns = () => screen.UNSAFE_getByType(ActivityIndicator).props.animating;
  const page = render(area());
  expect(turns()).toBe(true);
  page.rerender(area({}));
  expect(turns()).toBe(false);
});
