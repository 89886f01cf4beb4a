import AsyncStorage from '@react-native-async-storage/async-storage';
import { AppState } from 'react-native';
import { outliveTheApp } from './interruptedUploads';
import type { UploadItem, UploadQueue } from './uploadQueue';

test('a file on its way is written down once, not with each percent, and goes once it is there', async () => {
  AppState.currentState = 'background';
  const written = jest.spyOn(AsyncStorage, 'setItem');
  let items: UploadItem[] = [];
  let tell = () => {};
  const queue = {
    items: () => items,
    bringBack() {},
    subscribe(listener: () => void) {
      tell = listener;
      return () => {};
    },
  } as unknown as UploadQueue;
  const show = (now: UploadItem[]) => {
    items = now;
    tell();
  };
  outliveTheApp('form', queue);
  await new Promise((resolve) => setTimeout(resolve, 50));
  for (let progress = 0; progress <= 100; progress += 1) {
    show([{ id: 'u1', name: 'a.pdf', progress } as UploadItem]);
  }
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(written).toHaveBeenCalledTimes(1);
  expect(await AsyncStorage.getAllKeys()).toHaveLength(1);
  show([]);
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(await AsyncStorage.getAllKeys()).toEqual([]);
});
