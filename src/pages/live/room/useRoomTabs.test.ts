/*
 * Runs the tabs of a vhall room through a closing of questions and through new chat lines.
 */
import { expect, test } from 'vitest'
import { nextTick, reactive, ref } from 'vue'
import type { RoomNews } from '../shared/roomLine.types'
import { useRoomTabs } from './useRoomTabs'

test('the member stays on the tab being read when the host closes questions; new lines elsewhere are counted', async () => {
  const room = reactive<RoomNews>({})
  const [chat, questions] = [ref<unknown[]>([1]), ref<unknown[]>([])]
  const { active, labels, choose } = useRoomTabs({
    service: 'vhall',
    room,
    isLive: () => true,
    hasDocuments: true,
    lines: { chat, questions },
  })
  choose(3)
  room.isAskingOpen = false
  // Info moves from index 3 to 2 and stays active, as the choice is kept by name.
  expect([active.value, labels.value.length]).toEqual(['info', 3])
  expect(labels.value[1]).toMatch(/ 1$/)
  choose(1)
  // The read count follows in a watcher that runs with the next flush.
  await nextTick()
  expect(labels.value[1]).not.toMatch(/ \d+$/)
  choose(0)
  chat.value = Array(200).fill(1)
  // 200 lines less the 1 read make 199, shown as 99+.
  expect(labels.value[1]).toMatch(/ 99\+$/)
})
