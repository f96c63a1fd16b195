import type { AppNavigationState } from '@/core/navigation';
import { routes } from './routes';
import { routeHome } from './tabs/routeHome';

const tabTitles: Record<string, string> = {
  ...Object.fromEntries(routeHome.map(({ name, title }) => [name, title])),
  Recommend: '推荐',
  PopSci: '科普',
  Brands: '品牌',
};
const pageTitles: Record<string, { title?: string }> = routes;

/** The open pages from the outermost navigator to the innermost focused tab, with the titles that the analytics show. */
export function pagePathOf(state: AppNavigationState | undefined) {
  const path: { pageKeys: string[]; pageTitles: string[] } = { pageKeys: [], pageTitles: [] };
  for (let level = state; level;) {
    const route = level.routes[level.index ?? level.routes.length - 1];
    if (!route) break;
    const title = level.type === 'tab' ? tabTitles[route.name] : pageTitles[route.name]?.title;
    path.pageKeys.push(route.name);
    path.pageTitles.push(title ?? route.name);
    level = route.state;
  }
  return path;
}
