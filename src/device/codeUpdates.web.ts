import { type ComponentType, createElement, useEffect } from 'react';
import type { CodeUpdateOptions, CodeUpdateSource } from './codeUpdates';
import { deviceSwitch } from './sandboxBuild';

const BUILT_IN = 'built-in';
const ROLLED_BACK = 'rolled-back';
let rolledBack = deviceSwitch().codeUpdate === 'rollback' ? [ROLLED_BACK] : [];

/** A page always has the newest code, except to try out what phones go through. */
export const codeUpdatesPossible: boolean = deviceSwitch().codeUpdate !== undefined;

export function defaultCodeUpdateSource(_baseUrl: string): CodeUpdateSource {
  return { checkUpdate: async () => null };
}

async function run({ source, onReady, onCompleted, onError }: CodeUpdateOptions): Promise<void> {
  const state = deviceSwitch().codeUpdate;
  onReady(
    state === 'rollback'
      ? { status: 'RECOVERED', crashedBundleId: ROLLED_BACK }
      : { status: 'STABLE' },
  );
  try {
    await source.checkUpdate?.({
      platform: 'android',
      appVersion: '',
      bundleId: BUILT_IN,
      minBundleId: BUILT_IN,
      channel: codeChannel(),
      cohort: '',
      updateStrategy: 'fingerprint',
      fingerprintHash: null,
    });
    onCompleted({ forced: state === 'forced' });
  } catch (error) {
    onError(error);
  }
}

export function wrapWithCodeUpdates<P extends object>(
  Root: ComponentType<P>,
  options: CodeUpdateOptions,
): ComponentType<P> {
  return function WithCodeUpdates(props: P) {
    useEffect(() => {
      void run(options);
    }, []);
    return createElement(Root, props);
  };
}

export async function reloadCode(): Promise<void> {
  location.reload();
}

export function runningBundleId(): string {
  return BUILT_IN;
}

export function builtInBundleId(): string {
  return BUILT_IN;
}

export function codeFingerprint(): string | null {
  return null;
}

export function codeChannel(): string {
  return 'production';
}

export function crashHistory(): string[] {
  return rolledBack;
}

export function clearCrashHistory(): boolean {
  rolledBack = [];
  return true;
}
