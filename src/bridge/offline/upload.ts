export async function uploadOfflineInfo(): Promise<void> {}
