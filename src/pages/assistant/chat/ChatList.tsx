import IconArrowDown from '@tabler/icons-react-native/IconArrowDown';
import { useLayoutEffect, useRef, useState } from 'react';
import {
  ActivityIndicator,
  ScrollView,
  StyleSheet,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';
import { useStore } from 'zustand';
import { raiseTapShield } from '@/components/dialogs/TapShield';
import { IconButton } from '@/components/forms/IconButton';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { Chat } from './createChat';
import { DayLabel, MessageRow } from './MessageRow';
import type { ChatMessage } from './messages';
import { TypingRow } from './TypingRow';
import { usePlaceHeld } from './usePlaceHeld';

/** So near to an end counts as being there. */
const NEAR = getScaleWidth(60);
// The row that says that older messages come is never the one to hold on to.
const HELD = { minIndexForVisible: 1 };

interface ChatListProps {
  chat: Chat;
  onDislike: (message: ChatMessage) => void;
}

/**
 * The conversation. It follows its end while the user is there, and otherwise stays where he reads. All rows are drawn,
 * since only what has a height can hold its place; there are no more of them than he has asked for by scrolling up.
 */
export function ChatList({ chat, onDislike }: ChatListProps) {
  const { messages, isLoadingEarlier, loadEarlier, isTyping } = useStore(chat.store);
  const list = useRef<ScrollView>(null);
  const dots = useRef(0);
  const place = useRef({ offset: 0, height: 0, content: 0, isAtEnd: true, hasAsked: false });
  const [isAway, setIsAway] = useState(false);
  usePlaceHeld(list);

  const follow = (isAtEnd: boolean) => {
    place.current.isAtEnd = isAtEnd;
    setIsAway(!isAtEnd);
  };
  const toEnd = () => list.current?.scrollToEnd({ animated: false });
  const goBack = () => {
    raiseTapShield();
    follow(true);
    toEnd();
  };

  const loadNearTop = () => {
    const { offset, height, content, isAtEnd } = place.current;
    if (height && content && (isAtEnd ? content - height : offset) < NEAR) void chat.loadEarlier();
  };
  const resized = (sizes: { height?: number; content?: number }) => {
    Object.assign(place.current, sizes);
    if (sizes.content) place.current.hasAsked = false;
    if (place.current.isAtEnd) toEnd();
    loadNearTop();
  };
  const scrolled = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    place.current.offset = contentOffset.y;
    // A question on its way into the list can make it shorter for a moment, and the browser moves the user then.
    if (place.current.hasAsked) return;
    // What has just grown at the end, or the keyboard that has just opened, has yet to be followed: neither takes anybody
    // away from there. Nor do older messages take anybody there.
    const { isAtEnd, ...known } = place.current;
    const content = isAtEnd ? Math.min(known.content, contentSize.height) : contentSize.height;
    const height = isAtEnd ? Math.max(known.height, layoutMeasurement.height) : layoutMeasurement.height;
    follow(content - height - contentOffset.y < NEAR);
    loadNearTop();
  };

  // Whoever asks wants to see his question, wherever he was reading.
  const newest = messages.at(-1);
  const question = newest && !newest.isAnswer ? newest.key : undefined;
  useLayoutEffect(() => {
    if (question) Object.assign(place.current, { isAtEnd: true, hasAsked: true });
  }, [question]);

  return (
    <View style={styles.area} role="log">
      <ScrollView
        ref={list}
        maintainVisibleContentPosition={HELD}
        keyboardShouldPersistTaps="handled"
        scrollEventThrottle={16}
        onScroll={scrolled}
        onLayout={({ nativeEvent }) => resized({ height: nativeEvent.layout.height })}
        onContentSizeChange={(_, content) => resized({ content })}
        contentContainerStyle={styles.content}
      >
        <View style={styles.top}>
          {isLoadingEarlier ? (
            <>
              <ActivityIndicator size="small" color={colors.textFaint} />
              <Text style={styles.loading}>加载中...</Text>
            </>
          ) : (
            !loadEarlier && !!messages.length && <DayLabel time={messages[0].createdAt} />
          )}
        </View>
        {messages.map((message, index) => (
          <MessageRow
            key={message.key}
            message={message}
            next={messages[index + 1]?.createdAt}
            onLike={chat.like}
            onDislike={onDislike}
          />
        ))}
        {isTyping && (
          <View style={styles.typing}>
            <TypingRow dots={dots} />
          </View>
        )}
      </ScrollView>
      {isAway && (
        <IconButton label="回到底部" size={getScaleWidth(36)} onPress={goBack} style={styles.down}>
          <View style={styles.downFace}>
            <IconArrowDown size={getScaleWidth(20)} color={colors.textMuted} strokeWidth={1.6} />
          </View>
        </IconButton>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  content: { paddingHorizontal: getScaleWidth(14), paddingBottom: getScaleWidth(16) },
  typing: { marginTop: getScaleWidth(16) },
  top: {
    height: getScaleWidth(28),
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'center',
    gap: getScaleWidth(8),
  },
  loading: { fontSize: getScaleWidth(12), color: colors.textFaint },
  down: { position: 'absolute', right: getScaleWidth(14), bottom: getScaleWidth(14) },
  downFace: {
    width: getScaleWidth(36),
    height: getScaleWidth(36),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(18),
    backgroundColor: colors.white,
    boxShadow: '0 2px 8px rgba(20, 40, 80, .16)',
  },
});
