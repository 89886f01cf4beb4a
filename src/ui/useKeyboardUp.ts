import { useEffect, useState } from 'react';
import { onKeyboardHidden, onKeyboardShown } from '@/device/keyboard';

/** For what may give way while somebody types. */
export function useKeyboardUp(): boolean {
  const [isUp, setIsUp] = useState(false);
  useEffect(() => {
    const stopListening = [
      onKeyboardShown(() => setIsUp(true)),
      onKeyboardHidden(() => setIsUp(false)),
    ];
    return () => {
      for (const stop of stopListening) stop();
    };
  }, []);
  return isUp;
}
