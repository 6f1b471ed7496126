import { computed, ref } from 'vue'
import { alertBox, showFailure, toast } from '@/common/feedback/feedback'
import { dateMinute } from '@/common/format/dates'
import { t } from '@/common/i18n/i18n'
import { quietly } from '@/common/quietly'
import { basePointNetRequest } from '@/common/reports/reports'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { collect, dropCollected, getCollected, getOwnRecord, subscribe } from '../shared/live.api'
import type { LiveRoom, ServiceName } from '../shared/live.types'

/** What the member has done with a live: reserved, collected, rated. */
export function useOwnRecord(service: ServiceName, id: string) {
  const isSubscribed = ref(false)
  const collectId = ref('')
  const score = ref(0)
  const stars = computed(() => score.value / 2)
  quietly('own live record', getOwnRecord(service, id).then((own) => {
    isSubscribed.value = own.subStatus === 1
    score.value = own.score ?? 0
  }))
  quietly('collection', getCollected(id).then((record) => void (collectId.value = record?.id ?? '')))

  const { submit: toggleSubscription, isSubmitting } = useSubmit(async (room: LiveRoom) => {
    try {
      const { subStatus } = await subscribe(service, id, !isSubscribed.value)
      isSubscribed.value = subStatus === 1
    } catch (failure) {
      return showFailure(failure)
    }
    if (!isSubscribed.value) return toast(t('mrl.103741'))
    await alertBox({ title: t('mrl.105046'), message: t('mrl.215260503222652928', { 1: room.subject, 2: dateMinute(room.startTime) }), confirmButtonText: t('mrl.105045') })
  })
  const { submit: toggleCollection } = useSubmit(async (room: LiveRoom) => {
    const wasCollected = collectId.value
    try {
      if (wasCollected) await dropCollected(wasCollected)
      collectId.value = wasCollected ? '' : (await collect(room)).id
      toast(t(wasCollected ? 'mrl.105208' : 'mrl.105230'))
      if (!wasCollected) void basePointNetRequest({ action_type: 'collect', business_type: 'live', itemid: id })
    } catch {
      toast(t(wasCollected ? 'mrl.199415' : 'mrl.199416'))
    }
  })
  return { isSubscribed, isSubmitting, collectId, score, stars, toggleSubscription, toggleCollection }
}
