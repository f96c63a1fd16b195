import { Children, Component, type ErrorInfo, type ReactNode } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { logError } from '@/core/log';
import { getScaleWidth } from '@/core/scale';

interface BoundaryProps {
  /** Stands in for what broke; `retry` draws it anew. */
  fallback: (retry: () => void) => ReactNode;
  children: ReactNode;
}

/** Keeps a fault where it happens: everything around goes on. */
export class Boundary extends Component<BoundaryProps, { broken: boolean }> {
  state = { broken: false };
  static getDerivedStateFromError = () => ({ broken: true });

  componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    logError('[Boundary]', error, componentStack?.trim().split('\n')[0]);
  }

  render() {
    const { fallback, children } = this.props;
    return this.state.broken ? fallback(() => this.setState({ broken: false })) : children;
  }
}

const notice = (retry: () => void) => (
  <Pressable accessibilityRole="button" onPress={retry} style={styles.notice}>
    <Text style={styles.text}>加载失败，点击重试</Text>
  </Pressable>
);

/** The parts of a screen, each for itself: one that breaks says so in its own place. */
export const Parts = ({ children }: { children: ReactNode }) =>
  Children.map(children, (part) => <Boundary fallback={notice}>{part}</Boundary>);

const styles = StyleSheet.create({
  notice: {
    minHeight: getScaleWidth(44),
    padding: getScaleWidth(12),
    justifyContent: 'center',
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  text: { textAlign: 'center', fontSize: getScaleWidth(13), color: colors.textLabel },
});
