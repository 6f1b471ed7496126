import { bus } from '@/common/bus'
import { onReturn } from '@/common/navigation/onReturn'
import { useLeft } from '@/common/navigation/useLeft'

declare module '@/common/bus' {
  interface BusEvents {
    /** Something was written or changed: in the community, on the board. */
    postWritten: []
    boardWritten: []
  }
}

/** Brings a list up to date once something was written: as soon as the member comes back, or at once where they are back already. */
export function onWritten(event: 'postWritten' | 'boardWritten', load: () => unknown): void {
  const isLeft = useLeft()
  let isOld = false
  bus.on(event, () => {
    isOld = isLeft()
    if (!isOld) void load()
  })
  onReturn(() => {
    if (isOld) void load()
    isOld = false
  })
}
