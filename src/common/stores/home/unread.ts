import { reactive } from 'vue'
import { messageAllMessageNumber } from '@/common/api/home.api'
import { onSessionChange } from '@/common/session/session'
import { useHomeStore } from '@/common/stores/home/home.store'

/** How many are unread: the tabs show each, the home's bell their sum. */
export const unread = reactive({ notices: 0, mentions: 0 })

let asked = 0
onSessionChange(() => {
  asked++
  Object.assign(unread, { notices: 0, mentions: 0 })
})

/** The server counts: others read and write messages too. Only the newest answer is taken. */
export async function countUnread(): Promise<void> {
  const own = ++asked
  const { innerCount = 0, atCount = 0 } = await messageAllMessageNumber()
  if (own !== asked) return
  Object.assign(unread, { notices: innerCount, mentions: atCount })
  useHomeStore().HOME_SET_RED_NUMBER(innerCount + atCount)
}
