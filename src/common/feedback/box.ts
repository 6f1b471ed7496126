import { effectScope, ref } from 'vue'
import { useBackToClose } from '@/common/navigation/backToClose'

export interface BoxOptions {
  title?: string
  message: string
  confirmButtonText?: string
  cancelButtonText?: string
  messageAlign?: 'left' | 'center' | 'right'
  className?: string
  /** The message is markup from the server; it is sanitised. */
  isMarkup?: boolean
}

const cleaned = (markup: string) => import('@/common/html/xssFilter').then(({ xssFilter }) => xssFilter(markup, 'content'))
const withoutMarkup = (markup: string) => new DOMParser().parseFromString(markup, 'text/html').body.textContent ?? ''

async function ask({ isMarkup = false, ...options }: BoxOptions, canCancel: boolean): Promise<boolean> {
  let kit: typeof import('./dialogKit')
  let message = options.message
  try {
    kit = await import('./dialogKit')
    if (isMarkup) message = await cleaned(message)
  } catch (error) {
    console.warn('dialog', error)
    // Without a network the kit can't be loaded, but the question still wants its answer.
    const plain = [options.title, isMarkup ? withoutMarkup(message) : message].filter(Boolean).join('\n\n')
    return canCancel ? window.confirm(plain) : (window.alert(plain), true)
  }
  const scope = effectScope()
  const answer = new Promise<boolean>((resolve) => {
    scope.run(() => useBackToClose(ref(true), () => {
      kit.closeDialog()
      resolve(false)
    }))
    kit.showDialog({ ...options, message, allowHtml: isMarkup, showCancelButton: canCancel, closeOnPopstate: false }).then(() => resolve(true), () => resolve(false))
  })
  return answer.finally(() => scope.stop())
}

let last: Promise<unknown> = Promise.resolve()

/** The kit has one dialog: a second question waits until the first is answered. */
export function askInBox(options: BoxOptions, canCancel: boolean): Promise<boolean> {
  const own = last.then(() => ask(options, canCancel))
  last = own.catch(() => undefined)
  return own
}
