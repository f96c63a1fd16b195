import { useEffect, useState, type RefObject } from 'react';
import { StyleSheet } from 'react-native';
import { Text } from '@/components/Text';
import { textStyles } from '../markdown/Blocks';
import { Said } from './MessageRow';

const DOTS_MS = 800;

/** Stands for the answer until its first words. The dots go on where they were at the question before. */
export function TypingRow({ dots }: { dots: RefObject<number> }) {
  const [count, setCount] = useState(dots);
  useEffect(() => {
    const timer = setInterval(() => {
      dots.current = (dots.current % 3) + 1;
      setCount({ current: dots.current });
    }, DOTS_MS);
    return () => clearInterval(timer);
  }, [dots]);
  return (
    <Said>
      <Text style={[textStyles.body, styles.text]}>正在思考中{'.'.repeat(count.current)}</Text>
    </Said>
  );
}

const styles = StyleSheet.create({ text: { minWidth: '100%' } });
