type Label = readonly [arabic: string, english: string];
type LabelTable = Readonly<Record<string, Label>>;

/** Stands for every status that its table does not know. */
export const NEUTRAL_LABEL = '—';

export const ORDER_STATUS_LABELS = {
  pending: ['بانتظار الدفع', 'Pending payment'],
  pending_requirements: ['بانتظار المتطلبات', 'Awaiting requirements'],
  in_progress: ['قيد التنفيذ', 'In progress'],
  revision_requested: ['مطلوب تعديل', 'Revision requested'],
  delivered: ['تم التسليم', 'Delivered'],
  completed: ['مكتمل', 'Completed'],
  cancelled: ['ملغى', 'Cancelled'],
  disputed: ['قيد النزاع', 'In dispute'],
} as const satisfies LabelTable;

export const CONTRACT_STATUS_LABELS_BILINGUAL = {
  pending: ['قيد الانتظار', 'Pending'],
  active: ['نشط', 'Active'],
  pending_payment: ['بانتظار الدفع', 'Awaiting payment'],
  awaiting_funding: ['بانتظار التمويل', 'Awaiting funding'],
  paused: ['موقوف مؤقتاً', 'Paused'],
  completed: ['مكتمل', 'Completed'],
  cancelled: ['ملغى', 'Cancelled'],
  disputed: ['قيد النزاع', 'In dispute'],
} as const satisfies LabelTable;

export const MILESTONE_STATUS_LABELS_BILINGUAL = {
  pending: ['بانتظار البدء', 'Pending'],
  in_progress: ['قيد التنفيذ', 'In progress'],
  submitted: ['مُسلَّم للمراجعة', 'Submitted'],
  revision_requested: ['مطلوب تعديل', 'Revision requested'],
  approved: ['مُعتمَد', 'Approved'],
  paid: ['مدفوع', 'Paid'],
  disputed: ['قيد النزاع', 'In dispute'],
} as const satisfies LabelTable;

export const PROPOSAL_STATUS_LABELS = {
  pending: ['بانتظار الرد', 'Awaiting reply'],
  shortlisted: ['مرشّح', 'Shortlisted'],
  accepted: ['مقبول', 'Accepted'],
  rejected: ['مرفوض', 'Rejected'],
  withdrawn: ['مسحوب', 'Withdrawn'],
} as const satisfies LabelTable;

export const PROJECT_STATUS_LABELS = {
  draft: ['مسودة', 'Draft'],
  pending_review: ['قيد المراجعة', 'Under review'],
  open: ['مفتوح', 'Open'],
  in_progress: ['قيد التنفيذ', 'In progress'],
  completed: ['مكتمل', 'Completed'],
  closed: ['مغلق', 'Closed'],
  cancelled: ['ملغى', 'Cancelled'],
} as const satisfies LabelTable;

export const CUSTOM_OFFER_STATUS_LABELS = {
  pending: ['بانتظار ردّ المشتري', 'Waiting for the buyer'],
  awaiting_payment: ['بانتظار الدفع', 'Awaiting payment'],
  accepted: ['مقبول', 'Accepted'],
  declined: ['مرفوض', 'Declined'],
  withdrawn: ['مسحوب', 'Withdrawn'],
  expired: ['منتهي', 'Expired'],
} as const satisfies LabelTable;

// A transaction is feminine in Arabic, hence other endings than above.
export const TRANSACTION_STATUS_LABELS = {
  pending: ['قيد الانتظار', 'Pending'],
  processing: ['قيد المعالجة', 'Processing'],
  completed: ['مكتملة', 'Completed'],
  failed: ['فاشلة', 'Failed'],
  refunded: ['مستردة', 'Refunded'],
  cancelled: ['ملغاة', 'Cancelled'],
} as const satisfies LabelTable;

type StatusLookup = (status: string | null | undefined, ar: boolean) => string;

function lookupIn(table: LabelTable): StatusLookup {
  return (status, ar) => {
    const label = status && Object.hasOwn(table, status) ? table[status] : undefined;
    return label ? label[ar ? 0 : 1] : NEUTRAL_LABEL;
  };
}

export const orderStatusLabel = lookupIn(ORDER_STATUS_LABELS);
export const contractStatusLabel = lookupIn(CONTRACT_STATUS_LABELS_BILINGUAL);
export const milestoneStatusLabel = lookupIn(MILESTONE_STATUS_LABELS_BILINGUAL);
export const proposalStatusLabel = lookupIn(PROPOSAL_STATUS_LABELS);
export const projectStatusLabel = lookupIn(PROJECT_STATUS_LABELS);
export const customOfferStatusLabel = lookupIn(CUSTOM_OFFER_STATUS_LABELS);
export const transactionStatusLabel = lookupIn(TRANSACTION_STATUS_LABELS);
