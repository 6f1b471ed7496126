import type { Actions } from '@/common/dispatch'
import { hasContainer } from '@/common/platform/container'
import { phoneKind } from '../platforms'

/** Web views and plain http pages have no clipboard of their own; a selected field can still be copied from. */
function copyFromField(text: string): boolean {
  const field = Object.assign(document.createElement('textarea'), { value: text, readOnly: true })
  field.style.cssText = 'position:fixed;top:0;opacity:0'
  // A dialog takes the focus back from whatever stands outside.
  ;(document.activeElement?.closest('[role="dialog"]') ?? document.body).append(field)
  field.select()
  field.setSelectionRange(0, text.length)
  const isCopied = document.execCommand('copy')
  field.remove()
  return isCopied
}

export const copyText: Actions['copyText'] = async (text) => {
  const { Utils } = window
  if (hasContainer() && phoneKind() === 'ios' && Utils) {
    await new Promise<unknown>((resolve, reject) => Utils.execNative('pasteboardSet', [text], resolve, reject))
    return
  }
  if (copyFromField(text)) return
  await navigator.clipboard.writeText(text)
}
