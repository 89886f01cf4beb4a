export function preloadSavedContent(): void {}
export function clearSavedContent(): void {}
