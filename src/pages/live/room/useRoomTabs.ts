import { computed, reactive, ref, type Ref, watchEffect } from 'vue'
import { t } from '@/common/i18n/i18n'
import type { ServiceName } from '../shared/live.types'
import type { RoomNews } from '../shared/roomLine.types'

const NAMES = { info: 'mrl.105070', chat: 'mrl.103930', questions: 'mrl.203020', page: 'mrl.105137' }
type Tab = keyof typeof NAMES
const ORDER: Record<ServiceName, Tab[]> = {
  gensee: ['info', 'chat', 'questions', 'page'],
  vhall: ['page', 'chat', 'questions', 'info'],
}

interface Rooms {
  service: ServiceName
  room: RoomNews
  isLive: () => boolean
  /** The service draws them into the page. */
  hasDocuments: boolean
  lines: Record<'chat' | 'questions', Ref<unknown[]>>
}

/** Tabs of a room, with how many lines are new; a room that doesn't run only has what it was about. */
export function useRoomTabs({ service, room, isLive, hasDocuments, lines }: Rooms) {
  const tabs = computed((): Tab[] =>
    isLive()
      ? ORDER[service].filter(
          (tab) => (tab !== 'questions' || room.isAskingOpen !== false) && (tab !== 'page' || hasDocuments),
        )
      : ['info'],
  )
  const chosen = ref<Tab>()
  /** By name, not by place: tabs come and go under the member's hands. */
  const active = computed(() => (chosen.value && tabs.value.includes(chosen.value) ? chosen.value : tabs.value[0]!))

  const read = reactive({ chat: 0, questions: 0 })
  watchEffect(() => {
    if (active.value === 'chat' || active.value === 'questions') read[active.value] = lines[active.value].value.length
  })
  function labelOf(tab: Tab): string {
    const count = tab === 'chat' || tab === 'questions' ? lines[tab].value.length - read[tab] : 0
    return count > 0 ? `${t(NAMES[tab])} ${count > 99 ? '99+' : count}` : t(NAMES[tab])
  }
  return {
    tabs,
    active,
    labels: computed(() => tabs.value.map(labelOf)),
    choose: (index: number) => (chosen.value = tabs.value[index]),
  }
}
