import { createApp } from 'vue'
import Watermark from './Watermark.vue'
import { isOn, readWatermarks } from './watermarks'

export interface WatermarkOverlay {
  /** Whoever mounted it takes it away with the covered element. */
  unmount(): void
}
const overlays = new WeakMap<Element, WatermarkOverlay>()

/** Lays the document watermark into an element from outside a template; one is enough for it. Nothing while the company has it switched off. */
export function mountWatermark(
  options: { el?: string; warp?: string; type?: string },
  element?: Element | null,
): WatermarkOverlay | undefined {
  const config = readWatermarks()
  const mark = config?.fileBookImag
  const host = element ?? (options.el ? document.querySelector(options.el) : null)
  if ((config && !isOn(mark?.open)) || !host) return undefined
  if (host.querySelector('.watemark-wp')) return overlays.get(host)

  const isPicture = Number(mark?.type) === 1
  const app = createApp(Watermark, {
    options,
    path: mark?.file,
    watermarkContent: mark?.type,
    opacity: isPicture ? mark?.opacityImg : mark?.opacityText,
  })
  const place = document.createElement('div')
  app.mount(place)
  const overlay = place.firstElementChild!
  host.prepend(overlay)
  const own = {
    unmount() {
      overlays.delete(host)
      app.unmount()
    },
  }
  overlays.set(host, own)
  return own
}
