// A browser's screen reader has a place of its own in the page.
export function moveReaderTo(): void {}

export function catchReaderAt(): void {}

export const readerPresses = () => ({});
