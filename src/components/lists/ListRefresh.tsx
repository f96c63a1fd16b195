import { RefreshControl, type RefreshControlProps } from 'react-native';
import { colors } from '@/core/colors';

export type ListRefreshProps = Omit<RefreshControlProps, 'title'>;

const MAIN = colors.text;

/** Pull to refresh, the same in every list: `refreshControl={<ListRefresh refreshing={…} onRefresh={…} />}`. */
export function ListRefresh(props: ListRefreshProps) {
  return (
    <RefreshControl
      tintColor={MAIN}
      titleColor={MAIN}
      colors={[colors.white]}
      progressBackgroundColor={MAIN}
      {...props}
      title={props.refreshing ? '刷新中' : '下拉刷新'}
    />
  );
}
