// What the phone and other apps ask a person outside of this one; the journey answers.

import type { AppPhone } from '../app';
import { NativeError } from '../native/values';
import type { Phone } from '../phone';
import type { PickedFile } from './page';

const NO_PLAY_SERVICES = 'No Google Play services';

type Question = { title: string; message?: string; buttons: string[]; role?: 'dialog' };
export type FileChooser = { setFiles(files: PickedFile | PickedFile[]): Promise<void> };

/** The pressed button, or nothing when the person goes back. */
const ask = (phone: Phone, question: Question) =>
  new Promise<string | undefined>((resolve) => {
    const press = (label?: string) => {
      phone.alert = null;
      resolve(label);
    };
    phone.alert = { message: '', cancelable: true, ...question, press, dismiss: () => press() };
  });

/** `phone`: the one that runs now. */
export function otherApps(phone: () => AppPhone) {
  let refusals = 0;
  let chooser: ((chooser: FileChooser) => void) | undefined;

  /** Without a journey that waits for it, a picker is closed at once. */
  const choose = (folder: string) =>
    new Promise<object[]>((resolve) => {
      const handOver = ({ name, mimeType, buffer }: PickedFile, index: number) => {
        const uri = `${folder}${index}/${encodeURIComponent(name)}`;
        phone().files.set(uri, buffer);
        const { length: size } = buffer;
        const file = { uri, name, fileName: name, type: mimeType, mimeType, size, fileSize: size };
        return { ...file, ...phone().pictures.size(buffer), assetId: null };
      };
      if (!chooser) return resolve([]);
      chooser({
        async setFiles(files) {
          resolve([files].flat().map(handOver));
          await phone().settle();
        },
      });
      chooser = undefined;
    });

  return {
    fileChooser: () =>
      new Promise<FileChooser>((resolve) => {
        chooser = resolve;
      }),
    settings: {
      photos: () => choose('file:///data/user/0/cache/ImagePicker/'),
      documents: () => choose('content://documents/'),
      async answerPermission() {
        const [title, allow, refuse] = phone().rtl
          ? ['هل تسمح لنوفيل بإرسال الإشعارات إليك؟', 'السماح', 'عدم السماح']
          : ['Allow Nuvel to send you notifications?', 'Allow', "Don't allow"];
        const answer = await ask(phone(), { title, buttons: [allow, refuse] });
        if (answer === allow) return 'granted';
        refusals += 1;
        return refusals < 2 ? 'denied' : 'never_ask_again';
      },
      async share({ title = '', message = '' }: { title?: string; message?: string }) {
        const close = phone().rtl ? 'إغلاق' : 'Close';
        await ask(phone(), { title, message, buttons: [close], role: 'dialog' });
      },
      async google() {
        const title = 'Choose a Google account';
        const people = await phone().sandbox<{ email: string }[]>('people');
        const accounts = people.map(({ email }) => email);
        const buttons = [NO_PLAY_SERVICES, 'newcomer@nuvel.test', ...accounts];
        const choice = await ask(phone(), { title, buttons, role: 'dialog' });
        if (choice === NO_PLAY_SERVICES)
          throw new NativeError(choice, 'PLAY_SERVICES_NOT_AVAILABLE');
        return choice ? `google:${choice}` : null;
      },
    },
  };
}
