import { t } from '@/common/i18n/i18n'
import { errorMessage } from '@/common/feedback/errorCodes'
import { askInBox, type BoxOptions } from './box'

export type { BoxOptions } from './box'

export interface ToastOptions {
  position?: 'top' | 'middle' | 'bottom'
  /** Milliseconds; 0 leaves it until the next one. */
  duration?: number
}

let note: HTMLElement | undefined
let hiding: ReturnType<typeof setTimeout> | undefined

/** A short notice over the page; an empty text shows nothing. Not the kit's: it must come without a network too. */
export function toast(message: string, { position = 'bottom', duration = 2000 }: ToastOptions = {}): void {
  if (!message) return
  clearTimeout(hiding)
  note ??= Object.assign(document.createElement('div'), { role: 'status' })
  note.className = `ui-toast ${position}`
  note.textContent = message
  // What fills the screen hides everything beside it.
  ;(document.fullscreenElement ?? document.body).append(note)
  if (duration) hiding = setTimeout(() => note?.remove(), duration)
}

/** Resolves with true when the member confirms, with false when they cancel or go back. */
export const confirmBox = (options: BoxOptions): Promise<boolean> =>
  askInBox({ confirmButtonText: t('mrl.105044'), cancelButtonText: t('mrl.105041'), ...options }, true)

/** A notice that stays until the member has read it. */
export async function alertBox(options: Omit<BoxOptions, 'cancelButtonText'>): Promise<void> {
  await askInBox({ confirmButtonText: t('mrl.105044'), ...options }, false)
}

/** The one place that tells the member why a request failed. */
export const showFailure = (failure: unknown): void => toast(errorMessage(failure))
