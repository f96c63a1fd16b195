import { RefreshControl, type RefreshControlProps } from 'react-native';
import { colors } from '@/core/colors';

export interface ListRefreshProps extends Omit<RefreshControlProps, 'title'> {
  /** In a browser the indicator stands over the list, as it does on Android, and the list stays where it is. */
  floats?: boolean;
}

const MAIN = colors.text;

/** Pull to refresh, the same in every list: `refreshControl={<ListRefresh refreshing={…} onRefresh={…} />}`. */
export function ListRefresh({ floats: _, ...props }: ListRefreshProps) {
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
