/*
 * Shows a box as a small Vue app of its own and resolves to yes or no. Calls are chained through
 * `last`, so a box opens only after the one before has faded and been taken down.
 */
import { createApp, h, reactive } from 'vue'
import type { Actions } from '@/common/dispatch'
import type { BoxOptions } from '@/common/feedback/box'
import AskBox from './AskBox.vue'

/** Time for the dialog to fade. */
const LEAVING = 300

/**
 * If the sanitiser can't be loaded this rejects before anything is put on the page, so raw markup
 * is not shown instead.
 */
const cleaned = async ({ isMarkup, message }: BoxOptions) =>
  isMarkup && typeof message === 'string'
    ? (await import('@/common/html/xssFilter')).xssFilter(message, 'members')
    : undefined

interface Box {
  answer: Promise<boolean>
  gone: Promise<void>
}

async function open(options: BoxOptions, canCancel: boolean): Promise<Box> {
  const markup = await cleaned(options)
  const place = document.body.appendChild(document.createElement('div'))
  const state = reactive({ visible: true })
  let settle!: (isYes: boolean) => void
  const answer = new Promise<boolean>((resolve) => (settle = resolve))
  // May be called twice, by a tap and by `until`; the first answer counts, as a promise settles
  // once.
  const end = (isYes: boolean) => {
    state.visible = false
    settle(isYes)
  }
  const app = createApp({
    render: () => h(AskBox, { options, canCancel, markup, visible: state.visible, onAnswer: end }),
  })
  app.mount(place)
  options.until?.then(
    () => end(false),
    () => end(false),
  )
  const gone = answer.then(
    () =>
      new Promise<void>((resolve) =>
        setTimeout(() => {
          app.unmount()
          place.remove()
          resolve()
        }, LEAVING),
      ),
  )
  return { answer, gone }
}

let last: Promise<unknown> = Promise.resolve()

/** A second question waits until the first is answered. */
export const showBox: Actions['showBox'] = (options, canCancel) => {
  const box = last.then(() => open(options, canCancel))
  // A box that failed to open must not block the queue; its own caller still gets the failure.
  last = box.then(
    ({ gone }) => gone,
    () => undefined,
  )
  return box.then(({ answer }) => answer)
}
