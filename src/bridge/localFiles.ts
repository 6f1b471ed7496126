import { onScopeDispose } from 'vue'

/**
 * Files on the phone keep their "file:///…" paths everywhere; an element or viewer that loads one asks here for an
 * address that the page may load. Other addresses come back unchanged. What was opened is released with the component.
 */
export function useLocalFiles(): (path: string) => Promise<string> {
  const opened: string[] = []
  onScopeDispose(() => opened.forEach((address) => URL.revokeObjectURL(address)))
  return async (path) => {
    const { mrlContainer: container } = window
    // HarmonyOS names its files without "file:".
    const isLocal = path.startsWith('file:') || (Boolean(window.harmony) && !/^[a-z]+:|^\//i.test(path))
    if (!isLocal || !container?.addressOf) return path
    const address = await container.addressOf(path)
    opened.push(address)
    return address
  }
}
