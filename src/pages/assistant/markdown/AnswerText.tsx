import { lazy, memo, Suspense, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { Text } from '@/components/Text';
import { logError } from '@/core/log';
import { Blocks, textStyles } from './Blocks';

interface AnswerTextProps {
  text: string;
  onLongPress?: () => void;
}

const Plain = ({ text }: AnswerTextProps) => <Text style={[textStyles.body, styles.text]}>{text}</Text>;

// The parser has a script of its own, which only the chat loads. Without it an answer can still be read.
const Parsed = lazy(() =>
  import('./blocksOf').then(
    ({ blocksOf }) => ({
      default: function Parsed({ text, onLongPress }: AnswerTextProps) {
        const blocks = useMemo(() => blocksOf(text), [text]);
        return <Blocks blocks={blocks} onLongPress={onLongPress} />;
      },
    }),
    (error: unknown) => {
      logError('[assistant] no Markdown', error);
      return { default: Plain };
    },
  ),
);

/** An answer's Markdown, laid out. */
export const AnswerText = memo(function AnswerText(props: AnswerTextProps) {
  return (
    <Suspense fallback={<Plain {...props} />}>
      <Parsed {...props} />
    </Suspense>
  );
});

const styles = StyleSheet.create({ text: { flexShrink: 1 } });
