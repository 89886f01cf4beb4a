import { onOwnerGone } from '@/core/personalMemory';
import { useAuthStore } from '@/core/session/authStore';
import { getItem, removeItem, setItem } from '@/device/keyValue';
import { type PhotoOptions, type PhotoPick, photoOfLastRun, takePhoto } from '@/device/photos';

const CAMERA_CHAT_KEY = 'nuvel.camera_chat';

/** The conversation that the open camera is for: Android may end the app behind it. */
type CameraChat = { conversationId: string; openedAt: number };

const forget = () => removeItem(CAMERA_CHAT_KEY).catch(() => {});
onOwnerGone(forget);

async function cameraChat(): Promise<CameraChat | null> {
  const stored = await getItem(CAMERA_CHAT_KEY).catch(() => null);
  return stored === null ? null : (JSON.parse(stored) as CameraChat);
}

export async function takeChatPhoto(
  conversationId: string,
  options: PhotoOptions,
): Promise<PhotoPick> {
  const chat: CameraChat = { conversationId, openedAt: Date.now() };
  await setItem(CAMERA_CHAT_KEY, JSON.stringify(chat)).catch(() => {});
  try {
    return await takePhoto(options);
  } finally {
    void forget();
  }
}

/** Whoever comes back from the camera to an app that had ended finds the conversation again… */
export async function returnToCameraChat(): Promise<void> {
  const chat = await cameraChat();
  if (!chat) return;
  const { conversationId } = chat;
  useAuthStore.getState().setPendingDeepLink({ kind: 'thread', conversationId });
}

/** …and there the photo, once. */
export async function photoFromCamera(
  conversationId: string,
  options: PhotoOptions,
): Promise<PhotoPick> {
  const chat = await cameraChat();
  if (chat?.conversationId !== conversationId) return { kind: 'cancelled' };
  await forget();
  return photoOfLastRun(chat.openedAt, options);
}
