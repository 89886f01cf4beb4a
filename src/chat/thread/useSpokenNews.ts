import { useEffect, useRef } from 'react';
import { AccessibilityInfo } from 'react-native';
import type { Message } from '@/core/records/messages';
import { useTabVisible } from '@/core/tabPlace';
import { conversationPreview, isSystemMessage } from '../messages/messageKinds';
import { writerOf } from './headerRules';

/** Tells a screen reader what others write while the conversation is open; `rows` end with the newest. */
export function useSpokenNews(rows: Message[], viewerId: string, staffSide?: boolean): void {
  const visible = useTabVisible();
  const lastId = useRef(rows.at(-1)?.id);
  useEffect(() => {
    const known = rows.findIndex(({ id }) => id === lastId.current);
    lastId.current = rows.at(-1)?.id;
    // A message of one's own gets another id once it is sent.
    const news = known < 0 ? rows.slice(-1) : rows.slice(known + 1);
    if (!visible) return;
    for (const message of news) {
      if (message.sender?.id === viewerId || isSystemMessage(message)) continue;
      const words = conversationPreview(message.content, 1);
      AccessibilityInfo.announceForAccessibility(
        `${writerOf(message, viewerId, staffSide)}: ${words}`,
      );
    }
  }, [rows, viewerId, staffSide, visible]);
}
