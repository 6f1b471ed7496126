import type { FunctionalComponent } from 'vue'
import { dispatch } from '@/common/dispatch'

interface BoxContent {
  title?: string
  /** A function draws what changes while the dialog stands. */
  message: string | FunctionalComponent
  cancelButtonText?: string
  messageAlign?: 'left' | 'center' | 'right'
  className?: string
  /** The message is markup from the server; it is sanitised. */
  isMarkup?: boolean
  /** Closes the dialog by itself, as a "no". */
  until?: Promise<unknown>
}

/** What can't be taken back is red, and its button says what it does: "Delete", not "OK". */
export type BoxOptions = BoxContent &
  ({ danger?: false; confirmButtonText?: string } | { danger: true; confirmButtonText: string })

declare module '@/common/dispatch' {
  interface Actions {
    /** Served beside the popups, so that questions look and close like them. */
    showBox: (options: BoxOptions, canCancel: boolean) => Promise<boolean>
  }
}

const withoutMarkup = (markup: string) => new DOMParser().parseFromString(markup, 'text/html').body.textContent ?? ''

export async function askInBox(options: BoxOptions, canCancel: boolean): Promise<boolean> {
  try {
    return await dispatch('showBox', options, canCancel)
  } catch (error) {
    console.warn('dialog', error)
    // Without a network the dialog may not load, but the question still wants its answer.
    const message = typeof options.message === 'string' ? options.message : ''
    const plain = [options.title, options.isMarkup ? withoutMarkup(message) : message].filter(Boolean).join('\n\n')
    return canCancel ? window.confirm(plain) : (window.alert(plain), true)
  }
}
