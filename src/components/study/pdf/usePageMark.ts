import { onBeforeUnmount } from 'vue'
import { mountWatermark, type WatermarkOverlay } from '@/bridge/watermark/mountWatermark'

/** Lays the company's watermark over pages while it is wanted, and takes it away with the viewer. */
export function usePageMark(isOpen: () => boolean): (page: Element | null) => void {
  const marks = new Set<WatermarkOverlay>()
  onBeforeUnmount(() => marks.forEach((mark) => mark.unmount()))
  return (page) => {
    const mark = isOpen() && page ? mountWatermark({ warp: '.page-pdf', type: 'pdf' }, page) : undefined
    if (mark) marks.add(mark)
  }
}
