import * as Clipboard from 'expo-clipboard';
import IconCopy from '@tabler/icons-react-native/IconCopy';
import IconThumbDown from '@tabler/icons-react-native/IconThumbDown';
import IconThumbDownFilled from '@tabler/icons-react-native/IconThumbDownFilled';
import IconThumbUp from '@tabler/icons-react-native/IconThumbUp';
import IconThumbUpFilled from '@tabler/icons-react-native/IconThumbUpFilled';
import { LinearGradient } from 'expo-linear-gradient';
import { memo, type ReactNode } from 'react';
import { Image, Keyboard, StyleSheet, View, type ViewStyle } from 'react-native';
import { IconButton } from '@/components/forms/IconButton';
import { TouchArea } from '@/components/forms/TouchArea';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { fullTime } from '@/core/fullTime';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useToday } from '@/core/useToday';
import { AnswerText } from '../markdown/AnswerText';
import { dayLabel, type ChatMessage } from './messages';

interface MessageRowProps {
  message: ChatMessage;
  /** The time of the message below, which may begin another day. */
  next?: string;
  onLike: (key: string) => void;
  onDislike: (message: ChatMessage) => void;
}

async function copy(text: string) {
  const isCopied = await Clipboard.setStringAsync(text).catch(() => false);
  showToast(isCopied ? '复制成功' : '复制失败');
}

/** One message. The day that begins after it belongs to it: so it never changes when older ones join above. */
export const MessageRow = memo(function MessageRow({ message, next, onLike, onDislike }: MessageRowProps) {
  const { isAnswer, text, createdAt } = message;
  return (
    <View style={[styles.row, apart]}>
      {isAnswer ? (
        <Answer message={message} onLike={onLike} onDislike={onDislike} />
      ) : (
        <View style={styles.question}>
          <LinearGradient
            colors={['#DCE8FB', '#CBDcf6']}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 0 }}
            style={styles.asked}
          >
            <Text selectable style={styles.askedText}>
              {text}
            </Text>
          </LinearGradient>
          <Text style={styles.time}>{fullTime(createdAt)}</Text>
        </View>
      )}
      {!!next && <DayLabel time={next} before={createdAt} />}
    </View>
  );
});

export function DayLabel({ time, before }: { time: string; before?: string }) {
  useToday();
  const label = dayLabel(time, before);
  return !!label && <Text style={[styles.day, !!before && styles.laterDay]}>{label}</Text>;
}

/** The assistant's face, and what it says. */
export const Said = ({ children, isWide }: { children: ReactNode; isWide?: boolean }) => (
  <View style={[styles.answer, isWide && styles.wide]}>
    <Image source={require('@/assets/images/assistant/icon_ai_center.png')} style={styles.face} />
    <View style={[styles.bubble, isWide && styles.filling]}>{children}</View>
  </View>
);

/** A longer answer takes all the width there is from its first line on: it doesn't widen as it grows. */
const SHORT = 20;

function Answer({ message, onLike, onDislike }: Omit<MessageRowProps, 'next'>) {
  const { key, text, createdAt, id, like, comments } = message;
  const copyAll = () => copy(text);
  return (
    <View>
      <TouchArea onPress={Keyboard.dismiss} onLongPress={copyAll} delayLongPress={300}>
        <Said isWide={text.length > SHORT}>
          <AnswerText text={text} onLongPress={copyAll} />
          {id !== undefined && (
            <View style={styles.buttons}>
              <IconButton label="复制" size={ICON} onPress={copyAll}>
                <IconCopy size={ICON} color={IDLE} strokeWidth={1.6} />
              </IconButton>
              <IconButton label={like ? '已点赞' : '点赞'} size={ICON} onPress={() => onLike(key)}>
                {like ? (
                  <IconThumbUpFilled size={ICON} color={colors.blue} />
                ) : (
                  <IconThumbUp size={ICON} color={IDLE} strokeWidth={1.6} />
                )}
              </IconButton>
              <IconButton
                label={comments?.text ? '已反馈' : '没有帮助'}
                size={ICON}
                onPress={() => onDislike(message)}
              >
                {comments?.text ? (
                  <IconThumbDownFilled size={ICON} color={colors.blue} />
                ) : (
                  <IconThumbDown size={ICON} color={IDLE} strokeWidth={1.6} />
                )}
              </IconButton>
            </View>
          )}
        </Said>
      </TouchArea>
      <Text style={styles.time}>{fullTime(createdAt)}</Text>
    </View>
  );
}

const ICON = getScaleWidth(16);
const IDLE = '#8A96A6';
/** 85% of the screen, within the list's edges. */
const WIDEST = '92%';
const ROUND = getScaleWidth(10);

/** A browser then lays out and paints the row that grows, not hundreds of others with it. */
const apart = { contain: 'content' } as ViewStyle;

const styles = StyleSheet.create({
  row: { marginTop: getScaleWidth(16) },
  question: { maxWidth: WIDEST, alignSelf: 'flex-end', alignItems: 'flex-end' },
  asked: {
    paddingVertical: getScaleWidth(12),
    paddingHorizontal: getScaleWidth(14),
    borderRadius: ROUND,
    borderTopRightRadius: 0,
  },
  askedText: { fontSize: getScaleWidth(15), lineHeight: getScaleWidth(22), color: colors.text },
  time: {
    marginTop: getScaleWidth(6),
    marginLeft: getScaleWidth(48),
    fontSize: getScaleWidth(12),
    color: colors.textSoft,
    fontVariant: ['tabular-nums'],
  },
  laterDay: { marginTop: getScaleWidth(16) },
  day: {
    fontSize: getScaleWidth(12),
    textAlign: 'center',
    color: colors.textSoft,
  },
  answer: {
    flexDirection: 'row',
    alignSelf: 'flex-start',
    maxWidth: WIDEST,
    gap: getScaleWidth(12),
  },
  wide: { width: WIDEST },
  face: { width: getScaleWidth(36), height: getScaleWidth(36) },
  bubble: {
    flexShrink: 1,
    minHeight: getScaleWidth(46),
    justifyContent: 'center',
    paddingVertical: getScaleWidth(12),
    paddingHorizontal: getScaleWidth(12),
    borderRadius: ROUND,
    borderTopLeftRadius: 0,
    backgroundColor: colors.white,
  },
  filling: { flex: 1 },
  buttons: { flexDirection: 'row', gap: getScaleWidth(28), marginTop: getScaleWidth(14) },
});
