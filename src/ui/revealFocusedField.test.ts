import { keyboardOverlap } from './KeyboardAvoidingBody';
import { offsetToReveal } from './revealFocusedField';

test.each([
  // what, field top, field height, viewport, offset, target
  ['below the view', 600, 50, 400, 0, 274],
  ['above the view', 100, 50, 400, 300, 76],
  ['in view', 200, 50, 400, 100, undefined],
  ['near the top', 10, 50, 400, 40, 0],
  ['taller than the view', 300, 600, 400, 0, 276],
  ['in a view of no height', 600, 50, 0, 0, undefined],
  ['not measured', Number.NaN, 50, 400, 0, undefined],
])('a field %s', (_what, top, height, viewport, offset, target) => {
  expect(offsetToReveal(top, height, viewport, offset)).toBe(target);
});

test('the keyboard covers a body by what of it lies below the keyboard’s top edge', () => {
  expect(keyboardOverlap(800, 520)).toBe(280);
  expect(keyboardOverlap(400, 520)).toBe(0);
  expect(keyboardOverlap(undefined, 520)).toBe(0);
});
