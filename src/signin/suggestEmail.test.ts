import { suggestEmail } from './suggestEmail';

it.each([
  ['two letters swapped', 'Ali@gmial.com', 'Ali@gmail.com'],
  ['a letter missing', 'ali@hotmil.com', 'ali@hotmail.com'],
  ['two mistakes', 'ali@yaho.con', 'ali@yahoo.com'],
  ['the first of two equally close', 'ali@mail.com', 'ali@gmail.com'],
  ['the last "@" counts', 'a@b@gmaill.com', 'a@b@gmail.com'],
  ['three mistakes are another domain', 'ali@gm.co', null],
  ['upper case, spaces and dots are no mistake', 'ali@ GMail.com.. ', null],
  ['nothing before the "@"', '@gmial.com', null],
  ['nothing after it', 'ali@', null],
  ['no "@"', 'ali.gmial.com', null],
])('%s', (_case, typed, suggestion) => {
  expect(suggestEmail(typed)).toBe(suggestion);
});
