import { RefreshControl, type RefreshControlProps } from 'react-native';
import { useTapShield } from '@/components/dialogs/TapShield';
import { colors } from '@/core/colors';
import { isIos } from '@/core/phone';

export interface ListRefreshProps extends Omit<RefreshControlProps, 'title'> {
  /** In a browser the indicator stands over the list, as it does on Android, and the list stays where it is. */
  floats?: boolean;
}

const MAIN = colors.text;

/** Pull to refresh, the same in every list: `refreshControl={<ListRefresh refreshing={…} onRefresh={…} />}`. */
export function ListRefresh({ floats: _, ...props }: ListRefreshProps) {
  // An iPhone moves the list down for it.
  useTapShield(isIos && props.refreshing);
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
