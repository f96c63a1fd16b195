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

interface PageTabsProps {
  canSwipe?: boolean;
  /** Puts the tabs over the pages, or above them. */
  arrange: (tabs: TabsProps, pages: ReactNode) => ReactNode;
  children: ReactNode;
}

/** Swiped pages that the navigation knows of: the analytics name the open one, and each hears when it comes to the front. */
function PageTabs({ canSwipe, arrange, children }: PageTabsProps) {
  const { state, descriptors, navigation, render } = useNavigationBuilder<
    TabNavigationState<ParamListBase>,
    TabRouterOptions,
    TabActionHelpers<ParamListBase>,
    { title?: string },
    object
  >(TabRouter, { children, backBehavior: 'none' });
  const select = (index: number) => navigation.navigate(state.routes[index].name);

  const titles = state.routes.map(({ key, name }) => descriptors[key].options.title ?? name);
  return render(
    arrange(
      { titles, selected: state.index, onSelect: select },
      <SwipedPages selected={state.index} onSelect={select} canSwipe={canSwipe}>
        {state.routes.map(({ key }) => (
          <Fragment key={key}>{descriptors[key].render()}</Fragment>
        ))}
      </SwipedPages>,
    ),
  );
}

interface PageProps {
  name: string;
  options?: { title: string };
  children: () => ReactNode;
}

export const { Navigator, Screen } = createNavigatorFactory(PageTabs)() as {
  Navigator: typeof PageTabs;
  Screen: ComponentType<PageProps>;
};
