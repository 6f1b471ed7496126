import { createApp, nextTick, watch } from 'vue'
import IframeView, { type IframeAction } from './IframeView.vue'

interface IframeOptions {
  url: string
  title?: string
}

/** Shows an outside address over the app, on an element of its own; resolves as soon as the member closes it. */
export function openIframe({ url, title = '' }: IframeOptions): Promise<IframeAction> {
  const place = document.body.appendChild(document.createElement('div'))
  const app = createApp(IframeView)
  const layer = app.mount(place) as InstanceType<typeof IframeView>
  return new Promise((resolve) => {
    Object.assign(layer, { url, title, callback: resolve, value: true })
    const stop = watch(
      () => layer.value,
      async (isShown) => {
        if (isShown) return
        stop()
        await nextTick()
        app.unmount()
        place.remove()
      },
    )
  })
}
