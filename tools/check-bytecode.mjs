// Proves that the phone's own compiler takes the code on which the journeys run.
import { readFileSync } from 'node:fs';
import { buildHermesBundleAsync } from '@expo/metro-config/build/serializer/exportHermes.js';
import { PHONE_BUNDLE, ROOT } from './setup.mjs';

const code = readFileSync(PHONE_BUNDLE, 'utf8');
const { hbc } = await buildHermesBundleAsync({ projectRoot: ROOT, filename: PHONE_BUNDLE, code });
console.log(`${(hbc.length / 1e6).toFixed(1)} MB of bytecode`);
