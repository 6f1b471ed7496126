import { onReturn } from '@/common/navigation/onReturn'

/** The member comes back from that page: what they have made there belongs into the list. */
export function onReturnFrom(path: string, back: () => unknown): void {
  onReturn(() => {
    const { forward } = (history.state ?? {}) as { forward?: string | null }
    if (forward?.startsWith(path)) void back()
  })
}
