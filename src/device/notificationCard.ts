import './notificationCard.css';
import { isRtl } from './direction';
import type { PushMessage } from './push';

let shade: HTMLElement | null = null;

/** Browser only. A notification that waits above the app until it is tapped or dismissed. */
export function showNotificationCard(message: PushMessage, onTap: () => void): void {
  if (!shade) {
    shade = document.createElement('section');
    shade.className = 'nuvel-notifications';
    shade.ariaLabel = isRtl ? 'إشعارات الهاتف' : 'Phone notifications';
    document.body.append(shade);
  }
  const card = document.createElement('div');
  card.className = 'nuvel-notification';

  const open = document.createElement('button');
  const title = document.createElement('strong');
  title.textContent = message.title ?? '';
  open.append(title, message.body ?? '');
  open.addEventListener('click', () => {
    card.remove();
    onTap();
  });

  const dismiss = document.createElement('button');
  dismiss.textContent = '×';
  dismiss.ariaLabel = isRtl ? 'تجاهل الإشعار' : 'Dismiss notification';
  dismiss.addEventListener('click', () => card.remove());

  card.append(open, dismiss);
  shade.prepend(card);
}

export function clearNotificationCards(): void {
  shade?.replaceChildren();
}
