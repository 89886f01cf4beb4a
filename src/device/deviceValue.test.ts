import { deviceValue } from './deviceValue';
import * as store from './keyValue';

type Choice = { size: number };
const choice = deviceValue<Choice>('choice', JSON.parse);

test('a value is kept until its time is over; what can’t be read isn’t there', async () => {
  let end: () => unknown = () => {};
  const name = deviceValue('name', String, (forget) => {
    end = forget;
  });
  await name.write('زينب');
  await choice.write({ size: 2 });
  expect([await store.getItem('name'), await choice.read()]).toEqual(['زينب', { size: 2 }]);
  await end();
  await store.setItem('choice', '{"size":');
  expect([await name.read(), await choice.read()]).toEqual([null, null]);
});

test('a device that fails keeps nobody from anything, and says that it did not take the value', async () => {
  const full = new Error('full');
  jest.spyOn(store, 'getItem').mockRejectedValueOnce(full);
  jest.spyOn(store, 'setItem').mockRejectedValueOnce(full);
  expect([await choice.read(), await choice.write({ size: 3 })]).toEqual([null, false]);
});
