/*
 * Sends members notices about lives: that one they wait for has begun, and what became of their
 * own application. The first goes out at once, the second from a timer.
 */
import { tell } from '~/local/site/tell'
import { inBoth, type Text } from '~/local/site/texts'
import type { SiteCall } from '~/local/site/types'
import { aboutOf, type BookedRoom } from './liveBook'
import { makeOwnLives, type OwnLive, roomsNow } from './ownLives'

type Call = Pick<SiteCall, 'company' | 'state'>

/** Whoever has put their name down hears that the live begins. */
export function tellStart(call: Call, room: BookedRoom): void {
  const name = inBoth(() => aboutOf(call.company, room).name)
  for (const id of room.subscribed)
    tell(call, id, room.service, room.id, ['您预约的直播开始了', 'Your live has begun'], name)
}

/** Whoever has applied hears what the company says. */
export function tellAnswer({ company, state }: Call, { id }: OwnLive, wait: number): void {
  // The extra 50 ms put the notice after the moment the answer falls due: a wait of 2000 speaks at
  // 2050. `unref` lets the process end while the timer is still pending.
  setTimeout(() => {
    // Room and live are looked up when the timer fires, not when it is set, so a changed name is
    // the one used. If the live has been deleted, or there is neither room nor refusal, nothing is
    // sent.
    const room = roomsNow({ state }).get(id)
    const live = state('own lives', makeOwnLives).lives.get(id)
    if (!live || !(room || live.refusal)) return
    const { subject } = live.form
    const [about, text]: [Text, Text] = live.refusal
      ? [
          ['直播申请未通过', 'Your live was not approved'],
          [`${subject}：原因见直播管理。`, `${subject}: see why under your lives.`],
        ]
      : [
          ['直播申请已通过', 'Your live was approved'],
          [`${subject}：可以分享给同事了。`, `${subject}: you can share it now.`],
        ]
    tell({ company, state }, live.memberId, 'address', '', about, text, '/live/manage')
  }, wait + 50).unref()
}
