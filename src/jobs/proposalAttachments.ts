/** Work samples that a proposal takes along. */
export const PROPOSAL_ATTACHMENT_CAP = 5;
