import type { Answer } from './container'

/** The only way into a service of the Android container. Answers come through the callbacks. */
export function exec(service: string, action: string, args: unknown[], success?: Answer, failure?: Answer): void {
  try {
    window.mrlContainer!.exec(service, action, args, success, failure)
  } catch (error) {
    console.error('exec:', error)
  }
}

// No page needs this yet.
/** A short notice of the container's own, for where the web view can't be seen. */
export const toastOnPhone = (text: string): void => exec('ToastUtils', 'show', [text])
