export async function uploadOfflineInfo(): Promise<void> {}
export function sendWhenOnline(): void {}
