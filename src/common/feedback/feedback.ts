import { t } from '@/common/i18n/i18n'
import { errorMessage } from '@/common/feedback/errorCodes'
import { askInBox, type BoxOptions } from './box'

export type { BoxOptions } from './box'

export interface ToastOptions {
  position?: 'top' | 'middle' | 'bottom'
  /** Milliseconds; 0 leaves it until the next one. */
  duration?: number
}

/** It stands in the page from the start: readers only notice what comes into a place that they know. */
const note = document.createElement('div')
note.setAttribute('role', 'status')
document.body.append(note)
let hiding: ReturnType<typeof setTimeout> | undefined

function hide(): void {
  note.className = ''
  note.textContent = ''
}

/** A short notice over the page; an empty text shows nothing. Not the kit's: it must come without a network too. */
export function toast(message: string, { position = 'bottom', duration = 2000 }: ToastOptions = {}): void {
  if (!message) return
  clearTimeout(hiding)
  // What fills the screen hides everything beside it.
  const place = document.fullscreenElement ?? document.body
  if (note.parentElement !== place) place.append(note)
  note.className = `ui-toast ${position}`
  note.textContent = message
  if (duration) hiding = setTimeout(hide, duration)
}

/** Stands for as long as something takes: until the function that comes back is called. */
export function toastUntil(message: string): () => void {
  toast(message, { duration: 0 })
  return () => {
    if (note.textContent === message) hide()
  }
}

/** Resolves with true when the member confirms, with false when they cancel or go back. */
export const confirmBox = (options: BoxOptions): Promise<boolean> =>
  askInBox(
    {
      ...options,
      confirmButtonText: options.confirmButtonText ?? t('mrl.105044'),
      cancelButtonText: options.cancelButtonText ?? t('mrl.105041'),
    },
    true,
  )

/** A notice that stays until the member has read it. */
export async function alertBox(options: Omit<BoxOptions, 'cancelButtonText' | 'danger'>): Promise<void> {
  await askInBox({ ...options, confirmButtonText: options.confirmButtonText ?? t('mrl.105044') }, false)
}

const told = new WeakSet<object>()
/** For whoever has said why in better words, as a service's own or a page author's: no general ones take their place. */
export function markTold<Failure>(failure: Failure): Failure {
  if (typeof failure === 'object' && failure) told.add(failure)
  return failure
}

export const isTold = (failure: unknown): boolean => told.has(failure as object)

function sayUnlessTold(failure: unknown, message: string): void {
  if (!isTold(failure)) toast(message)
}
/** For what matters less than the words that stand there just now: whoever reads that theirs have arrived mustn't take them for lost. */
export function sayWhereQuiet(failure: unknown, message: string): void {
  if (!note.className) sayUnlessTold(failure, message)
}
/** The one place that tells the member why a request failed. */
export const showFailure = (failure: unknown): void => sayUnlessTold(failure, errorMessage(failure))
