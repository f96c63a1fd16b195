import { act, fireEvent, screen } from '@testing-library/react-native';
import { createRef, useEffect, useImperativeHandle } from 'react';
import { InFront } from '@/core/inFront';
import { geolocation } from '@/platform/location';
import { show } from '@/testing/screen';
import type { MapPageProps } from './MapPage';
import { MapView, type MapHandle } from './MapView';
import type { ToPage } from './page/messages';
import { PhoneLayer } from './PhoneLayer';
import { VehicleLayer } from './VehicleLayer';

const page = { props: undefined as MapPageProps | undefined, draws: 0, taken: [] as ToPage[], fails: false };

/** A page that draws nothing and writes down what it is told. */
function MockPage(props: MapPageProps) {
  const { ref, onMessage } = props;
  useImperativeHandle(ref, () => ({ take: (message) => void page.taken.push(message) }), []);
  // Reports once after mounting, as the real page does, provided `onMessage` stays the same
  // function.
  useEffect(() => {
    onMessage(page.fails ? { kind: 'failed', reason: 'WebGL' } : { kind: 'ready' });
  }, [onMessage]);
  // Without a dependency list this runs after each draw, which makes `draws` a true count.
  useEffect(() => {
    page.props = props;
    page.draws++;
  });
  return null;
}
// Jest lifts this call above the imports and lets the factory use an outside name only if it
// begins with `mock`, in any case.
jest.mock('./loadPage', () => ({ loadPage: async () => MockPage }));

beforeEach(() => Object.assign(page, { props: undefined, draws: 0, taken: [], fails: false }));
const settle = () => act(() => new Promise((resolve) => setTimeout(resolve, 20)));
const truck = (longitude: number) => ({ vin: 'A', longitude, latitude: 30.66, icon: 'truck' as const });

test('a driving truck costs one short message, a redraw of the screen none, and a press finds its vehicle', async () => {
  const pressed = jest.fn();
  const map = createRef<MapHandle>();
  const draw = (vehicles: ReturnType<typeof truck>[]) => (
    <MapView ref={map} start={{ longitude: 0, latitude: 31, zoom: 17 }}>
      <VehicleLayer vehicles={vehicles} onPress={pressed} />
    </MapView>
  );
  const first = [truck(104.1)];
  const { rerender } = show(draw(first));
  await settle();
  // The longitude of 0 counts as missing and is replaced by the default centre's; the latitude of
  // 31 stays.
  expect(page.props!.start).toEqual({ longitude: 104.0648, latitude: 31, zoom: 17 });

  page.taken.length = 0;
  // The same array again must send nothing. Only the new list in the next line gives a `vehicles`
  // message, so with the move exactly two are expected below.
  rerender(draw(first));
  rerender(draw([truck(104.2)]));
  act(() => map.current!.moveTo({ longitude: 104.2, latitude: 30.66 }, 100));
  expect(page.draws).toBe(1);
  expect(page.taken).toMatchObject([
    { name: 'vehicles', data: { rows: [['A', 104.2, 30.66, 0, 'truck']] } },
    { kind: 'move', move: { longitude: 104.2, latitude: 30.66, ms: 100 } },
  ]);
  act(() => page.props!.onMessage({ kind: 'press', layer: 'vehicles', id: 'A' }));
  expect(pressed).toHaveBeenCalledWith('A');
});

test('a phone that can’t draw maps says so, and may try again', async () => {
  page.fails = true;
  show(<MapView start={{ zoom: 17 }} />);
  await settle();
  page.fails = false;
  fireEvent.press(screen.getByText('重新加载'));
  await settle();
  expect(screen.queryByText('重新加载')).toBeNull();
  // The page that failed was sent nothing: these two messages went to the second one, after it
  // reported that it was ready.
  expect(page.taken).toMatchObject([{ kind: 'margins' }, { kind: 'move' }]);
});

test('nobody needs to know where the phone is while another screen covers the map', () => {
  const start = jest.spyOn(geolocation, 'start').mockImplementation(() => {});
  const stop = jest.spyOn(geolocation, 'stop').mockImplementation(() => {});
  const draw = (isInFront: boolean) => (
    <InFront.Provider value={isInFront}>
      <MapView start={{ zoom: 17 }}>
        <PhoneLayer />
      </MapView>
    </InFront.Provider>
  );
  const { rerender } = show(draw(true));
  expect([start, stop].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
  // Covering the map ends the layer's hold on the position, hence one stop; uncovering it takes a
  // new hold, hence a second start. Neither waits for the page to load.
  rerender(draw(false));
  expect([start, stop].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
  rerender(draw(true));
  expect([start, stop].map(({ mock }) => mock.calls.length)).toEqual([2, 1]);
});
