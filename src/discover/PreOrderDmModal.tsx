/**
 * Draws nothing: the component returns null even when visible is true, and calls neither callback.
 */
type PreOrderDmModalProps = {
  visible: boolean;
  freelancerId: string;
  serviceId?: string;
  freelancerName: string;
  serviceTitle?: string;
  onClose: () => void;
  onSent: (conversationId: string) => void;
};

export function PreOrderDmModal(_props: PreOrderDmModalProps) {
  return null;
}
