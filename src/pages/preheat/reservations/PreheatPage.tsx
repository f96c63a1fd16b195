import IconInfoCircle from '@tabler/icons-react-native/IconInfoCircle';
import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/components/forms/Button';
import { IconButton } from '@/components/forms/IconButton';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { PreheatTipModal } from './PreheatTipModal';

interface PreheatPageProps {
  navigation: AppNavigation;
  title: string;
  /** The button along the bottom edge. */
  button: { text: string; onPress: () => void; disabled?: boolean; loading?: boolean };
  children: ReactNode;
}

/** What lists and forms of preheats have in common: the title with its explanation, and one button below. */
export function PreheatPage({ navigation, title, button, children }: PreheatPageProps) {
  const [isExplaining, setExplaining] = useState(false);
  const { bottom } = useSafeAreaInsets();
  return (
    <Page>
      <TopBar
        navigation={navigation}
        text={title}
        right={
          <IconButton label="功能说明" size={getScaleWidth(22)} onPress={() => setExplaining(true)}>
            <IconInfoCircle size={getScaleWidth(20)} strokeWidth={1.6} color={colors.text} />
          </IconButton>
        }
      />
      <View style={styles.content}>{children}</View>
      <View style={[styles.bar, { paddingBottom: bottom + getScaleWidth(bottom ? 10 : 12) }]}>
        <Button {...button} style={styles.button} />
      </View>
      <PreheatTipModal open={isExplaining} onClose={() => setExplaining(false)} />
    </Page>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1 },
  bar: {
    alignItems: 'center',
    paddingTop: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  button: { marginLeft: 0 },
});
