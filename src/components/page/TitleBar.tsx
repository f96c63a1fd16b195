import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Text } from '@/components/Text';
import { StatusBarHeight } from '@/core/statusBar';

interface TitleBarProps {
  titleBarHeight: number;
  titleOpacity: number;
  title: string;
}

/** The navigator's header: a strip over the top of the screen. */
export function TitleBar({ titleBarHeight, titleOpacity, title }: TitleBarProps) {
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { height: titleBarHeight + top }]}>
      <View style={[StyleSheet.absoluteFill, { opacity: titleOpacity }]} />
      <View style={[styles.title, { top: StatusBarHeight, height: titleBarHeight }]}>
        <Text>{title}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { position: 'absolute', top: 0, width: '100%', zIndex: 1 },
  title: { position: 'absolute', width: '100%', alignItems: 'center', justifyContent: 'center' },
});
