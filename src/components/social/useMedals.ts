import { reactive, watch } from 'vue'
import { findWornMedal, type MedalRecord } from '@/common/api/medal.api'
import { quietly } from '@/common/quietly'

/** The medals that authors wear. Texts never wait for them: a badge comes when it is there. */
export function useMedals(memberIds: () => string[]): (memberId?: string) => MedalRecord | undefined {
  const medals = reactive(new Map<string, MedalRecord | undefined>())
  watch(
    () => memberIds().filter((id) => !medals.has(id)),
    (unknown) => {
      const ids = [...new Set(unknown)]
      if (!ids.length) return
      for (const id of ids) medals.set(id, undefined)
      quietly(
        'medals',
        findWornMedal({ ids: ids.join() }).then((found) => {
          for (const medal of found ?? []) if (medal.memberId) medals.set(medal.memberId, medal)
        }),
      )
    },
    { immediate: true },
  )
  return (memberId = '') => medals.get(memberId)
}
