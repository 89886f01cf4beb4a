import { onOwnerGone } from '@/core/personalMemory';
import { removeItem } from '@/device/keyValue';

const CHAT_DRAFTS_KEY = 'chat-drafts.v1';
onOwnerGone(() => removeItem(CHAT_DRAFTS_KEY));
