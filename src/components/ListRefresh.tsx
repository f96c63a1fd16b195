/*
 * Gives lists one pull-to-refresh control in the app's main colour.
 */
import { RefreshControl, type RefreshControlProps } from 'react-native';
import { colorStyles } from '@/core/styles';

export type ListRefreshProps = Omit<RefreshControlProps, 'title'>;

const MAIN = colorStyles.__color_main_.color;

/** Pull to refresh, the same in every list: `refreshControl={<ListRefresh refreshing={…} onRefresh={…} />}`. */
export function ListRefresh(props: ListRefreshProps) {
  // Order counts: the props may replace the colours above them, while the title comes last and
  // follows `refreshing` alone.
  return (
    <RefreshControl
      tintColor={MAIN}
      titleColor={MAIN}
      colors={['#FFF']}
      progressBackgroundColor={MAIN}
      {...props}
      title={props.refreshing ? '刷新中' : '下拉刷新'}
    />
  );
}
