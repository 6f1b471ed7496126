import { onBeforeUnmount } from 'vue'
import { alertBox } from '@/common/feedback/feedback'
import { tipsMap } from '@/common/format/tips'
import { t } from '@/common/i18n/i18n'

const MESSAGES = ['hangcoursemsg0', 'hangcoursemsg1', 'hangcoursemsg2', 'hangcoursemsg3'] as const

/** Asks whether the learner is still there. One of four questions, the same one as long as the player lives. */
export function useIdlePrompt(): () => Promise<boolean> {
  const message = MESSAGES[Math.floor(Math.random() * MESSAGES.length)] ?? MESSAGES[0]
  const button = message === 'hangcoursemsg0' ? 'hangcoursemsgbtn0' : 'hangcoursemsgbtn1'
  let isOver = false
  onBeforeUnmount(() => (isOver = true))
  /** True: the learner has answered, and the player is still there. */
  return async () => {
    await alertBox({ title: t(tipsMap.title), message: t(tipsMap[message]), confirmButtonText: t(tipsMap[button]) })
    return !isOver
  }
}
