import { clientMsgIdFor, noteReplyArrived } from './replyTries';

test('a reply keeps its id from try to try, until its words change or it has arrived', () => {
  const first = clientMsgIdFor('t1', 'It is on its way.');
  expect(clientMsgIdFor('t1', 'It is on its way.')).toBe(first);
  expect(clientMsgIdFor('t2', 'It is on its way.')).not.toBe(first);
  const changed = clientMsgIdFor('t1', 'It arrives today.');
  expect(changed).not.toBe(first);
  noteReplyArrived('t1');
  expect(clientMsgIdFor('t1', 'It arrives today.')).not.toBe(changed);
});
