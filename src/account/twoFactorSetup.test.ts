import { forgetSession, forgetUnsentWork } from '@/core/personalMemory';
import { forgetSetup, keepSetup, recallLostCodes, useTwoFactorSetup } from './twoFactorSetup';

const phaseLater = async () => {
  await forgetSession();
  await recallLostCodes();
  return useTwoFactorSetup.getState().setup.phase;
};

test.each([
  ['were on the screen', () => keepSetup({ phase: 'recovery_codes', codes: ['A'] }), 'codes_lost'],
  ['never came', () => keepSetup({ phase: 'codes_lost' }), 'codes_lost'],
  ['were saved', forgetSetup, 'none'],
])('codes that %s when the session died', async (_what, end, phase) => {
  keepSetup({ phase: 'enrolling', secret: 's', uri: 'u' });
  end();
  expect(await phaseLater()).toBe(phase);
  await forgetUnsentWork();
  expect(await phaseLater()).toBe('none');
});
