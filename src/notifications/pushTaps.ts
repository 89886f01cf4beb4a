export async function routeColdStartTap(): Promise<void> {}
