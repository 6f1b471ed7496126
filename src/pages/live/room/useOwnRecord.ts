/*
 * Loads the member's own record as soon as it is called and keeps the reservation, the score and
 * the collection as state for the page. Reserving and collecting take the room as argument,
 * because their messages and entries need its subject, cover or start time.
 */
import { computed, ref } from 'vue'
import { alertBox, showFailure, toast } from '@/common/feedback/feedback'
import { shortTime } from '@/common/format/shownTimes'
import { t } from '@/common/i18n/i18n'
import { quietly } from '@/common/quietly'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { useCollection } from '@/components/social/useCollection'
import { getOwnRecord, subscribe } from '../shared/live.api'
import type { LiveRoom, ServiceName } from '../shared/live.types'

/** What the member has done with a live: reserved, collected, rated. */
export function useOwnRecord(service: ServiceName, id: string, from: { type?: string; businessId?: string }) {
  const isSubscribed = ref(false)
  const score = ref(0)
  // Two points make a star, so a score of 7 gives 3.5.
  const stars = computed(() => score.value / 2)
  quietly(
    'own live record',
    getOwnRecord(service, id).then((own) => {
      isSubscribed.value = own.subStatus === 1
      score.value = own.score ?? 0
    }),
  )

  const { submit: toggleSubscription, isSubmitting } = useSubmit(async (room: LiveRoom) => {
    try {
      const { subStatus } = await subscribe(service, id, !isSubscribed.value, from)
      // Taken from the answer, not just flipped; subscribe() falls back to the wanted state where
      // the service doesn't name one.
      isSubscribed.value = subStatus === 1
    } catch (failure) {
      // Leaves before the messages below, with the reservation unchanged.
      return showFailure(failure)
    }
    if (!isSubscribed.value) return toast(t('mrl.103741'))
    await alertBox({
      title: t('mrl.105046'),
      message: t('mrl.215260503222652928', { 1: room.subject, 2: shortTime(room.startTime) }),
      confirmButtonText: t('mrl.105045'),
    })
  })
  const { collectId, toggle: toggleCollection } = useCollection({
    businessId: id,
    kind: 'live',
    describe: ({ subject, coverPath, cover }: LiveRoom) => ({ collectName: subject, cover: coverPath ?? cover }),
    onDropped: () => toast(t('mrl.105208')),
    onFailure: (_, wasCollected) => toast(t(wasCollected ? 'mrl.199415' : 'mrl.199416')),
  })
  return { isSubscribed, isSubmitting, collectId, score, stars, toggleSubscription, toggleCollection }
}
