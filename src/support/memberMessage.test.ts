import { messageCounter } from './memberMessage';

test.each([
  ['  \n ', '10 more characters needed', 'بحاجة إلى ١٠ أحرف على الأقل'],
  ['12345678', '2 more characters needed', 'بحاجة إلى حرفين على الأقل'],
  ['  123456789 ', '1 more character needed', 'بحاجة إلى حرف على الأقل'],
  ['1234567890', '10/5,000', '١٠/٥٬٠٠٠'],
])('"%s" reads "%s"', (message, english, arabic) => {
  expect(messageCounter(message, false)).toBe(english);
  expect(messageCounter(message, true)).toBe(arabic);
});
