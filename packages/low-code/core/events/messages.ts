import { alertBox, confirmBox, toast } from '@/common/feedback/feedback'
import { besideReason } from '../request/failures'
import { getI18nText } from '../texts'
import type { I18nText, PageAction } from '@/contracts/lowCode'
import type { ActionHandler } from './action.types'

interface Message {
  type?: string
  content?: string
  contentI18n?: I18nText
  /** Seconds. */
  duration?: number
}

/** A short notice. Texts hold values that members have typed: they are shown as the text they are. */
export const warningTip: ActionHandler = (manager, { params }, payload) => {
  const { type, content, contentI18n, duration } = (params ?? {}) as Message
  // Whatever is under way has its own mask: no notice stays for good.
  const seconds = duration || (type === 'loading' ? 3 : 2)
  toast(besideReason(manager.text(content, payload, contentI18n)), { duration: seconds * 1000 })
}

interface Button {
  text?: string
  textI18n?: I18nText
  actions?: PageAction[]
}
interface Question {
  content?: string
  contentI18n?: I18nText
  title?: string
  titleI18n?: I18nText
  showCancel?: boolean
  ok?: Button
  cancel?: Button
}

/** A question. The list goes on meanwhile; what depends on the answer stands with its button, and runs whatever has stopped the list. */
export const confirm: ActionHandler = (manager, { params }, payload) => {
  const { content, contentI18n, title, titleI18n, showCancel, ok, cancel } = (params ?? {}) as Question
  // Whoever has left is asked nothing, but still hears what has become of it.
  if (showCancel && manager.isLeft()) return
  const textOf = (button?: Button) => getI18nText(button?.textI18n, button?.text) || undefined
  const box = {
    message: manager.text(content, payload, contentI18n),
    title: getI18nText(titleI18n, title) || undefined,
    confirmButtonText: textOf(ok),
  }
  const asked = showCancel ? confirmBox({ ...box, cancelButtonText: textOf(cancel) }) : alertBox(box).then(() => true)
  void asked.then((isConfirmed) => manager.runLater((isConfirmed ? ok : cancel)?.actions, payload))
}
