import type { AdsPageData } from '@/core/routeParams';

/**
 * The screens that the start picture's details button leaves on the stack: a web page over Home, or the
 * screens that the picture names, bottom first, over Home as well. Nothing when it names none that this version has.
 */
export function detailStack(data: AdsPageData, known: readonly string[]) {
  const { buttonType, routes, name = '', desc = '' } = data.recommend;
  if (buttonType === 1 && typeof routes === 'string' && routes) {
    const page = { url: routes, data: { name, desc, detail: routes } };
    return [{ name: 'Home' as const }, { name: 'FireInfo' as const, params: page }];
  }
  if (buttonType !== 2 || !Array.isArray(routes)) return undefined;
  const screens = routes.map((route) => route.trim()).filter((route) => known.includes(route));
  if (!screens.length) return undefined;
  const stack = screens.map((screen) => ({ name: screen as 'Ads', params: { data } }));
  // Home is what loads the vehicle and opens the line to it.
  return screens.includes('Home') ? stack : [{ name: 'Home' as const }, ...stack];
}
