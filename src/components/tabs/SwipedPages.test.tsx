import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { ScrollView } from 'react-native';
import { Text } from '@/components/Text';
import { useIsInFront } from '@/core/inFront';
import { SwipedPages } from './SwipedPages';
import { TabRow } from './TabRow';

const WIDTH = 300;
const titles = ['推荐', '科普', '品牌'];
const Feed = ({ name }: { name: string }) => <Text>{`${name}${useIsInFront() ? '在前' : '在后'}`}</Text>;

function Discover() {
  const [tab, setTab] = useState(0);
  return (
    <>
      <TabRow titles={titles} selected={tab} onSelect={setTab} />
      <SwipedPages selected={tab} onSelect={setTab}>
        {titles.map((title) => (
          <Feed key={title} name={`${title}页`} />
        ))}
      </SwipedPages>
    </>
  );
}

const strip = () => screen.UNSAFE_getByType(ScrollView);
const moveTo = (...pages: number[]) =>
  pages.forEach((page) =>
    act(() => fireEvent.scroll(strip(), { nativeEvent: { contentOffset: { x: page * WIDTH } } })),
  );
const drawn = () =>
  screen.queryAllByText(/页在/, { includeHiddenElements: true }).map(({ props }) => props.children);
const chosen = () => screen.getByRole('tab', { selected: true });

beforeEach(() => {
  render(<Discover />);
  fireEvent(strip(), 'layout', { nativeEvent: { layout: { width: WIDTH, height: 500 } } });
});

test('a pressed tab draws its page alone, not the one that the strip passes on its way', () => {
  expect(drawn()).toEqual(['推荐页在前']);
  fireEvent.press(screen.getByText('品牌'));
  moveTo(0.4, 1, 1.6, 2);
  expect(drawn()).toEqual(['推荐页在后', '品牌页在前']);
  expect(chosen()).toHaveTextContent('品牌');
});

test('a finger draws the next page as it comes into view, and chooses it where the strip rests', () => {
  fireEvent(strip(), 'touchStart');
  moveTo(0.3);
  expect(drawn()).toEqual(['推荐页在前', '科普页在后']);
  expect(chosen()).toHaveTextContent('推荐');
  moveTo(0.8, 1);
  expect(drawn()).toEqual(['推荐页在后', '科普页在前']);
  expect(chosen()).toHaveTextContent('科普');
});
