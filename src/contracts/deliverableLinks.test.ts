import { isAllowedDeliverable, parseDeliverableLinks } from './deliverableLinks';

it.each([
  ['https://drive.google.com/drive/folders/1?usp=sharing', true],
  ['HTTP://github.com/nuvel/shop#readme', true],
  ['https://files.example:8443/a.zip', true],
  ['https://me@files.example/a.zip', true],
  // The letters alone are no domain of theirs.
  ['https://notwa.me/x', true],
  ['https://photos.app.goo.gl/album', true],
  ['/uploads/attachments/work.zip', true],

  ['files.example/a.zip', false],
  ['mailto:me@files.example', false],
  ['https://files.example/a b.zip', false],
  ['https://files.example:port/a', false],
  ['https://WA.me/964770', false],
  ['https://wa.me./964770', false],
  ['https://chat.whatsapp.com/invite', false],
  ['https://wa.me:443/964770', false],
  ['https://drive.google.com@wa.me/964770', false],
  // What a browser opens is not always what is written first.
  ['https://a@b@wa.me/x', false],
  ['https://wa.me\\@drive.google.com/x', false],
  ['https://wa%2Eme/x', false],
  ['https://wa。me/x', false],
  ['https://wa\u200B.me/x', false],
  ['https://wa%C2%AD.me/x', false],
  ['/uploads/../secret', false],
  ['/uploads/%2e%2e/x', false],
  ['/uploads/.\t./x', false],
  ['/uploads/a/..%2fx', false],
])('%s: %s', (line, isAllowed) => {
  expect(isAllowedDeliverable(line)).toBe(isAllowed);
});

it('reads one link a line, and counts what it refuses', () => {
  expect(
    parseDeliverableLinks(' https://a.example \r\n\n   \nhttps://bit.ly/x\nhttps://a.example'),
  ).toEqual({ links: ['https://a.example', 'https://a.example'], rejected: 1 });
});
