import { onReturn } from '@/common/navigation/onReturn'

/** Pages on which posts are written and changed. */
const WRITING = /^\/(writeArticl|share\/edit|sendMessage)\b/

/** The member comes back after writing: what stands may be out of date. */
export function onReturnFromWriting(back: () => unknown): void {
  onReturn(() => {
    const { forward } = (history.state ?? {}) as { forward?: string | null }
    if (forward && WRITING.test(forward)) void back()
  })
}
