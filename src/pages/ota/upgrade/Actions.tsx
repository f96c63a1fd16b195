/*
 * Draws the foot of the upgrade screen, with the buttons, the consent line or the notice that fit
 * the current page. It holds no state and starts nothing by itself except the call to the service
 * centre; other presses go to the owner, who changes page, busy or agreed in return. A page with
 * nothing to offer gets no foot at all.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/components/forms/Button';
import { Tick } from '@/components/forms/Tick';
import { TouchArea } from '@/components/forms/TouchArea';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { callService } from '@/core/systemSettings';
import { PageType, UPGRADING_MESSAGES, type TipType } from './pageStates';

interface ActionsProps {
  page: PageType;
  /** There is a version to install. */
  isOffered: boolean;
  /** A command is under way. */
  busy: boolean;
  agreed: boolean;
  /**
   * Gets the new value, not a toggle signal.
   */
  onAgree: (agreed: boolean) => void;
  onOpenTerms: () => void;
  /**
   * Tells which way of installing is wanted. It is called whether or not agreed is set, so the
   * owner has to look at agreed itself.
   */
  onAsk: (wish: TipType) => void;
  /**
   * Called from the confirming page only; "立即安装" on the default page goes through onAsk first.
   */
  onInstall: () => void;
  onCancel: () => void;
  /**
   * Acknowledges a success as well as conditions that weren't met, so the owner has to tell them
   * apart by page.
   */
  onKnow: () => void;
}

/** What can be done on each page, at its foot. */
export function Actions(props: ActionsProps) {
  // Read before it is known whether there is a foot, as a hook has to run at every render.
  const { bottom } = useSafeAreaInsets();
  // Called as a function, not used as an element: an element would count as content even if it
  // drew nothing, and leave an empty padded bar.
  const content = actionsOf(props);
  return (
    content && <View style={[styles.foot, { paddingBottom: bottom + getScaleWidth(12) }]}>{content}</View>
  );
}

/**
 * The rest holds agreed, onAgree and onOpenTerms for Terms. A prop added to ActionsProps goes
 * along to Terms too unless it is named here.
 */
function actionsOf({ page, isOffered, busy, onAsk, onInstall, onCancel, onKnow, ...terms }: ActionsProps) {
  // Without a version to install, DEFAULT and IMMEDIATE give false; a page that has no case gives
  // undefined. Either way the foot is left out.
  switch (page) {
    case PageType.DEFAULT:
      return (
        isOffered && (
          <>
            <Terms {...terms} />
            <View style={styles.row}>
              <Outlined text="预约安装" disabled={busy} onPress={() => onAsk('SCHEDULE')} />
              <Button
                text="立即安装"
                disabled={busy}
                onPress={() => onAsk('IMMEDIATE')}
                style={styles.button}
              />
            </View>
          </>
        )
      );
    // Doesn't depend on isOffered: a scheduled installation can be cancelled even if no version is
    // on offer.
    case PageType.SCHEDULED:
      return (
        <View style={styles.row}>
          <Outlined text="取消预约" disabled={busy} onPress={onCancel} />
        </View>
      );
    case PageType.IMMEDIATE:
      return isOffered && <Button text="确认" disabled={busy} onPress={onInstall} style={styles.wide} />;
    // No button here, so nothing can be pressed in the foot during the installation.
    case PageType.INSTALLING:
      return <Text style={styles.notice}>{UPGRADING_MESSAGES.notice}</Text>;
    case PageType.SUCCESS:
    case PageType.CONDITIONS_NOT_MET:
      return <Button text="知道了" onPress={onKnow} style={styles.wide} />;
    case PageType.FAILED:
      return <Button text="联系售后服务中心" onPress={callService} style={styles.wide} />;
  }
}

/**
 * Its idle style comes last in the list and adds the fading when disabled.
 */
const Outlined = (props: { text: string; disabled: boolean; onPress: () => void }) => (
  <Button
    {...props}
    style={[styles.button, styles.outlined, props.disabled && styles.idle]}
    textStyle={styles.dark}
  />
);

/**
 * The box, the link and the empty rest are siblings, not nested, so opening the terms doesn't
 * change the tick.
 */
const Terms = ({
  agreed,
  onAgree,
  onOpenTerms,
}: Pick<ActionsProps, 'agreed' | 'onAgree' | 'onOpenTerms'>) => (
  <View style={styles.terms}>
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel="我已阅读并同意升级服务条款"
      aria-checked={agreed}
      onPress={() => onAgree(!agreed)}
      style={styles.agree}
    >
      <Tick checked={agreed} size={getScaleWidth(18)} />
      <Text style={styles.text}>我已阅读并同意</Text>
    </Pressable>
    <Pressable accessibilityRole="link" onPress={onOpenTerms} style={styles.link}>
      <Text style={[styles.text, styles.blue]}>《升级服务条款》</Text>
    </Pressable>
    {/* The rest of the line is the box's too. */}
    <TouchArea onPress={() => onAgree(!agreed)} style={styles.rest} />
  </View>
);

/**
 * With flex 1 and an automatic width, two buttons share a row evenly and a single one fills it.
 */
const styles = StyleSheet.create({
  foot: { paddingTop: getScaleWidth(8), paddingHorizontal: getScaleWidth(14), backgroundColor: colors.page },
  row: { flexDirection: 'row', gap: getScaleWidth(12) },
  button: { flex: 1, width: 'auto', marginLeft: 0 },
  wide: { width: '100%', marginLeft: 0 },
  outlined: { borderWidth: 1, borderColor: colors.text, backgroundColor: colors.clear },
  idle: { opacity: 0.4 },
  dark: { color: colors.text },
  notice: {
    paddingVertical: getScaleWidth(12),
    fontSize: getScaleWidth(13),
    lineHeight: getScaleWidth(20),
    textAlign: 'center',
    color: colors.textSoft,
  },
  terms: { flexDirection: 'row' },
  agree: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(6) },
  link: { minHeight: 44, justifyContent: 'center' },
  rest: { flex: 1 },
  text: { fontSize: getScaleWidth(13), color: colors.textSoft },
  blue: { color: colors.blue },
});
