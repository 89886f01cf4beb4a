/**
 * Draws nothing: the component returns null for every target user.
 */
type ModerationMenuProps = {
  targetUser: { id: string; name: string };
  serviceId?: string;
  onBlocked?: () => void;
};

export function ModerationMenu(_props: ModerationMenuProps) {
  return null;
}
