import { useEffect, useState } from 'react';

export type Stage = 'entry' | 'loading' | 'report';

const TICK_MS = 200;
const STEP = 8;
const FULL = 100;
/** The full bar is seen for a moment. */
const REST_MS = 320;

/** A report's way from its cover over the progress bar, which takes just under three seconds, to its pages. */
export function useStages() {
  const [stage, setStage] = useState<Stage>('entry');
  const [progress, setProgress] = useState(0);
  const isFull = progress >= FULL;

  useEffect(() => {
    if (stage !== 'loading') return;
    if (isFull) {
      const timer = setTimeout(() => setStage('report'), REST_MS);
      return () => clearTimeout(timer);
    }
    const timer = setInterval(() => setProgress((done) => Math.min(FULL, done + STEP)), TICK_MS);
    return () => clearInterval(timer);
  }, [stage, isFull]);

  const begin = () => {
    setProgress(0);
    setStage('loading');
  };
  return { stage, progress, begin };
}
