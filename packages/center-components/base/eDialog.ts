import { askInBox } from '@/common/feedback/box'

type Action = 'confirm' | 'cancel'
interface DialogOptions {
  title?: string
  message?: string
  okText?: string
  /** Hears how it ended; the promise then stays open. */ callback?: (action: Action) => void
}

let defaults: DialogOptions = {}
const given = (options: DialogOptions) =>
  Object.fromEntries(Object.entries(options).filter(([, value]) => value !== undefined)) as DialogOptions

let closing = new AbortController()
/** A notice with one button; the next one waits until it is closed. Resolves by the button, rejects with "cancel" when it is left otherwise. */
export function EDialog(options: DialogOptions, callback?: (action: Action) => void): Promise<'confirm'> {
  const { title = '提示', message = '', okText, callback: own } = { ...given(defaults), ...given(options) }
  const { signal } = closing
  const until = new Promise((end) => signal.addEventListener('abort', end))
  return new Promise((resolve, reject) => {
    void askInBox({ title, message, confirmButtonText: okText, until }, false).then((isYes) => {
      if (signal.aborted) return
      const action = isYes ? 'confirm' : 'cancel'
      ;(own ?? callback)?.(action)
      if (own) return
      if (isYes) resolve('confirm')
      else reject(action)
    })
  })
}

// No page needs these yet.
/** For all dialogs that follow. */
export const setDefaults = (options: DialogOptions): void => void (defaults = options)

/** Closes what stands and forgets what waits. */
export function close(): void {
  closing.abort()
  closing = new AbortController()
}
