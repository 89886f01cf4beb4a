import { resolvePurposeGate } from '../audienceRules';
import { useViewer } from '../useViewer';

/** Whether to ask first what somebody wants who is about to post a project. */
export const usePurposeGate = () => resolvePurposeGate(useViewer());
