module.exports = {
  preset: 'jest-expo/android',
  testMatch: ['<rootDir>/{src,sandbox,tools}/**/*.test.{ts,tsx}'],
  moduleNameMapper: {
    '^@/(.*)$': '<rootDir>/src/$1',
    // Jest can't load the ES modules that the icon package offers first.
    '^lucide-react-native/icons/(.*)$':
      '<rootDir>/node_modules/lucide-react-native/dist/cjs/icons/$1.js',
  },
  // The first drawing of a file loads half the toolkit, which a busy machine does slowly.
  testTimeout: 60_000,
  setupFiles: ['<rootDir>/tools/jestSetup.ts'],
  testRunner: '<rootDir>/tools/jestRunner.js',
};
