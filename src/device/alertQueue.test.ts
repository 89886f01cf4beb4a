import { createAlertQueue, type ShownAlert } from './alertQueue';

/** A screen that shows what the queue presents. */
function setUp() {
  const queue = createAlertQueue();
  const onScreen: ShownAlert[] = [];
  const present = (alert: ShownAlert) => {
    onScreen.push(alert);
    return () => {
      onScreen.splice(onScreen.indexOf(alert), 1);
    };
  };
  const press = (text: string) => {
    const [alert] = onScreen;
    const button = alert?.buttons.find((candidate) => candidate.text === text);
    if (!alert || !button) throw new Error(`No button ${text}`);
    alert.answer(button);
  };
  return { queue, onScreen, present, press, titles: () => onScreen.map(({ title }) => title) };
}

test('alerts wait for one another, and each closes before its action runs', () => {
  const { queue, present, press, titles } = setUp();
  queue.startPresenting(present);
  const seenByAction: string[][] = [];
  const buttons = [{ text: 'Delete', onPress: () => seenByAction.push(titles()) }];
  queue.alert({ title: 'First', buttons });
  queue.alert({ title: 'Second', buttons });
  expect(titles()).toEqual(['First']);
  press('Delete');
  expect(titles()).toEqual(['Second']);
  press('Delete');
  expect(titles()).toEqual([]);
  expect(seenByAction).toEqual([['Second'], []]);
});

test('only the first answer counts', () => {
  const { queue, onScreen, present } = setUp();
  queue.startPresenting(present);
  const onPress = jest.fn();
  const onDismiss = jest.fn();
  queue.alert({ title: 'Pay?', buttons: [{ text: 'Pay', onPress }], dismissible: true, onDismiss });
  const alert = onScreen[0]!;
  alert.answer(alert.buttons[0]!);
  alert.answer(alert.buttons[0]!);
  alert.answer(null);
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(onDismiss).not.toHaveBeenCalled();
});

test('once their person is gone, questions count as answered with no; what only tells stays', () => {
  const { queue, onScreen, present, titles } = setUp();
  queue.startPresenting(present);
  const answers: string[] = [];
  const says = (answer: string) => () => void answers.push(answer);
  const yes = { text: 'Yes', onPress: says('yes') };
  const no = { text: 'No', style: 'cancel' as const, onPress: says('no') };
  queue.alert({ title: 'Accept?', buttons: [no, yes], onDismiss: says('dismissed') });
  queue.alert({ title: 'Signed out' });
  queue.alert({ title: 'Open?', buttons: [yes, { text: 'Later' }], onDismiss: says('dismissed') });
  const asked = onScreen[0]!;
  queue.refuseQuestions();
  expect(answers).toEqual(['no', 'dismissed']);
  expect(titles()).toEqual(['Signed out']);
  // A phone's own dialog stays on the screen, and may still be pressed.
  asked.answer(yes);
  expect(answers).toHaveLength(2);
});

test('an alert asked for in an action, or before anything can show it, is not lost', () => {
  const { queue, present, press, titles } = setUp();
  queue.alert({
    title: 'Early',
    buttons: [{ text: 'Go on', onPress: () => queue.alert({ title: 'Next' }) }],
  });
  queue.startPresenting(present);
  press('Go on');
  expect(titles()).toEqual(['Next']);
});

test('an open alert shows again when the window that held it is gone', () => {
  const { queue, onScreen, present, press, titles } = setUp();
  const onPress = jest.fn();
  const onDismiss = jest.fn();
  const stop = queue.startPresenting(present);
  queue.alert({ title: 'Sign out?', buttons: [{ text: 'Yes', onPress }], onDismiss });
  const lost = onScreen[0]!;
  stop();
  expect(titles()).toEqual([]);
  queue.startPresenting(present);
  // The phone reports the dialog of the old window as dismissed.
  lost.answer(null);
  expect(titles()).toEqual(['Sign out?']);
  press('Yes');
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(onDismiss).not.toHaveBeenCalled();
});

test.each([[undefined], [[]]])('an alert with the buttons %p gets the default one', (buttons) => {
  const { queue, onScreen, present } = setUp();
  queue.setDefaultAlertButtons(() => [{ text: 'Fine' }]);
  queue.startPresenting(present);
  queue.alert({ title: 'Saved', buttons });
  expect(onScreen[0]?.buttons.map(({ text }) => text)).toEqual(['Fine']);
});
