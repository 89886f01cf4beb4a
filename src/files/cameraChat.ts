import { onOwnerGone } from '@/core/personalMemory';
import { useAuthStore } from '@/core/session/authStore';
import { deviceValue } from '@/device/deviceValue';
import { type PhotoOptions, type PhotoPick, photoOfLastRun, takePhoto } from '@/device/photos';

/** The conversation that the open camera is for: Android may end the app behind it. */
type CameraChat = { conversationId: string; openedAt: number };
const cameraChat = deviceValue<CameraChat>('nuvel.camera_chat', JSON.parse, onOwnerGone);

export async function takeChatPhoto(
  conversationId: string,
  options: PhotoOptions,
): Promise<PhotoPick> {
  await cameraChat.write({ conversationId, openedAt: Date.now() });
  try {
    return await takePhoto(options);
  } finally {
    void cameraChat.forget();
  }
}

/** Whoever comes back from the camera to an app that had ended finds the conversation again… */
export async function returnToCameraChat(): Promise<void> {
  const chat = await cameraChat.read();
  if (!chat) return;
  const { conversationId } = chat;
  useAuthStore.getState().setPendingDeepLink({ kind: 'thread', conversationId });
}

/** …and there the photo, once. */
export async function photoFromCamera(
  conversationId: string,
  options: PhotoOptions,
): Promise<PhotoPick> {
  const chat = await cameraChat.read();
  if (chat?.conversationId !== conversationId) return { kind: 'cancelled' };
  await cameraChat.forget();
  return photoOfLastRun(chat.openedAt, options);
}
