/*
 * Connects swiped pages and a tab bar drawn by the caller to React Navigation's tab router. The
 * router's state alone decides which page is open: a swipe and a press in the bar both go through
 * `select`, and the new index then reaches pages and bar together.
 */
import {
  createNavigatorFactory,
  TabRouter,
  useNavigationBuilder,
  type ParamListBase,
  type TabActionHelpers,
  type TabNavigationState,
  type TabRouterOptions,
} from '@react-navigation/native';
import { Fragment, type ComponentType, type ReactNode } from 'react';
import { SwipedPages } from '@/components/tabs/SwipedPages';
import type { TabsProps } from '@/components/tabs/TabStrip';

interface FeedTabsProps {
  canSwipe: boolean;
  renderBar: (tabs: TabsProps) => ReactNode;
  children: ReactNode;
}

/** Swiped pages that the navigation knows of: the analytics name the open one, and each hears when it comes to the front. */
function FeedTabs({ canSwipe, renderBar, children }: FeedTabsProps) {
  // With `backBehavior` at none, going back doesn't step through the tabs opened before.
  const { state, descriptors, navigation, render } = useNavigationBuilder<
    TabNavigationState<ParamListBase>,
    TabRouterOptions,
    TabActionHelpers<ParamListBase>,
    { title?: string },
    object
  >(TabRouter, { children, backBehavior: 'none' });
  // The index counts in `state.routes`, the order in which pages and titles are drawn as well.
  const select = (index: number) => navigation.navigate(state.routes[index].name);

  return render(
    <>
      <SwipedPages selected={state.index} onSelect={select} canSwipe={canSwipe}>
        {state.routes.map(({ key }) => (
          <Fragment key={key}>{descriptors[key].render()}</Fragment>
        ))}
      </SwipedPages>
      {renderBar({
        titles: state.routes.map(({ key, name }) => descriptors[key].options.title ?? name),
        selected: state.index,
        onSelect: select,
      })}
    </>,
  );
}

interface FeedProps {
  name: string;
  options: { title: string };
  children: () => ReactNode;
}

/**
 * The cast narrows the library's types to what is used here: a screen must have a title and draws
 * its content by a function.
 */
export const { Navigator, Screen } = createNavigatorFactory(FeedTabs)() as {
  Navigator: typeof FeedTabs;
  Screen: ComponentType<FeedProps>;
};
