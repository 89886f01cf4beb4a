import AsyncStorage from '@react-native-async-storage/async-storage';
import { AppState } from 'react-native';
import { forgetUnsentWork } from '@/core/personalMemory';
import { uploadMemory } from './interruptedUploads';
import type { UploadItem } from './uploadQueue';

const written = () => jest.advanceTimersByTimeAsync(0);
const upload = (progress: number) =>
  ({ id: 'u1', name: 'a.pdf', status: 'uploading', progress }) as UploadItem;

beforeEach(() => {
  jest.useFakeTimers();
  AppState.currentState = 'background';
});

test('a file on its way is written down once, not with each percent, and goes once it is there', async () => {
  const writes = jest.spyOn(AsyncStorage, 'setItem');
  const memory = uploadMemory('form');
  await memory.recall();
  for (let progress = 0; progress <= 100; progress += 1) memory.note([upload(progress)]);
  await written();
  expect(writes).toHaveBeenCalledTimes(1);
  expect(await uploadMemory('form').recall()).toMatchObject([{ name: 'a.pdf' }]);
  expect(await uploadMemory('other form').recall()).toEqual([]);
  memory.note([]);
  await written();
  expect(await AsyncStorage.getAllKeys()).toEqual([]);
});

test('an upload that ends after its person has left tells the next one nothing', async () => {
  const memory = uploadMemory('form');
  memory.note([upload(0)]);
  await forgetUnsentWork();
  memory.note([{ ...upload(0), status: 'failed' }]);
  await written();
  expect(await uploadMemory('form').recall()).toEqual([]);
  expect(await AsyncStorage.getAllKeys()).toEqual([]);
});
