import { errorMessage } from '@/common/session/errorCodes'
import { t } from '@/common/i18n/i18n'

export interface ToastOptions {
  position?: 'top' | 'middle' | 'bottom'
  /** Milliseconds; 0 leaves it until the next one. */
  duration?: number
}

export interface BoxOptions {
  title?: string
  message: string
  confirmButtonText?: string
  cancelButtonText?: string
}

// The kit's parts load on first use, so that the entry stays light.
const loadToast = () => Promise.all([import('vant/es/toast'), import('vant/es/popup/index.css'), import('vant/es/toast/index.css')]).then(([kit]) => kit)
const loadDialog = () => Promise.all([import('vant/es/dialog'), import('vant/es/popup/index.css'), import('vant/es/dialog/index.css')]).then(([kit]) => kit)

/** A short notice over the page; an empty text shows nothing. */
export async function toast(message: string, { position = 'bottom', duration = 2000 }: ToastOptions = {}): Promise<void> {
  if (!message) return
  const { showToast } = await loadToast()
  showToast({ message, duration, position, className: 'layer-toast' })
}

/** Resolves with true when the member confirms, with false when they cancel or go back. */
export async function confirmBox(options: BoxOptions): Promise<boolean> {
  const { showConfirmDialog } = await loadDialog()
  return showConfirmDialog({ confirmButtonText: t('mrl.105044'), cancelButtonText: t('mrl.105041'), ...options }).then(() => true, () => false)
}

/** A notice that stays until the member has read it. */
export async function alertBox(options: Omit<BoxOptions, 'cancelButtonText'>): Promise<void> {
  const { showDialog } = await loadDialog()
  await showDialog({ confirmButtonText: t('mrl.105044'), ...options })
}

/** The one place that tells the member why a request failed. */
export function showFailure(failure: unknown): Promise<void> {
  return toast(errorMessage(failure))
}
