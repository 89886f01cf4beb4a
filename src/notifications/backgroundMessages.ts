export function registerBackgroundMessageHandler(): void {}
