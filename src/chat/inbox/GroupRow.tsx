import { memo } from 'react';
import { View } from 'react-native';
import { ConversationRow } from './ConversationRow';
import { type ConversationGroup, groupPreview, groupRowConversation } from './conversationGroups';
import { openRow } from './openRow';
import { ThreadLinks } from './ThreadLinks';

type GroupRowProps = {
  g: ConversationGroup;
  isOnline: boolean;
};

/** Groups are made anew with each message that comes in; those that it doesn't touch stay drawn. */
function isSame(one: GroupRowProps, other: GroupRowProps): boolean {
  return (
    one.isOnline === other.isOnline &&
    one.g.primary === other.g.primary &&
    one.g.others.length === other.g.others.length &&
    one.g.others.every((thread, index) => thread === other.g.others[index])
  );
}

/** All that is written with one person. */
export const GroupRow = memo(function GroupRow({ g, isOnline }: GroupRowProps) {
  const hasLinks = g.others.length > 0;
  return (
    <View>
      <ConversationRow
        conversation={groupRowConversation(g)}
        previewLabel={groupPreview(g).label}
        isOnline={isOnline}
        hasThreadLinks={hasLinks}
        onPress={() => openRow(g.primary)}
      />
      {hasLinks && <ThreadLinks threads={g.others} onOpen={openRow} />}
    </View>
  );
}, isSame);
