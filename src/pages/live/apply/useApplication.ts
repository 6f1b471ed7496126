import { ref } from 'vue'
import { showFailure, toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { useLeft } from '@/common/navigation/useLeft'
import { statusOf } from '@/common/request/failure'
import { useLiveStore } from '../shared/settings.store'
import { applyForLive, isSuccess } from './apply.api'

const EVERY = 5000
const MOST_CHECKS = 24

/** Refused, or signed out meanwhile: the member hears why. */
const WITH_REASON = [401, 422]
export function errorResolve(failure: unknown): void {
  if (WITH_REASON.includes(statusOf(failure))) showFailure(failure)
  else toast(t('mrl.104325'))
}

/** Applies for a live and waits until its room stands. It ends with the form. */
export function useApplication(form: object) {
  const live = useLiveStore()
  const isLeft = useLeft()
  /** A live has been applied for and waits for its room: the next try asks for that one, and sends no other. */
  const isApply = ref(false)
  let currentLiveId = ''

  /** False: it took too long, or the form was left. */
  async function checkLiveStatus(): Promise<boolean> {
    for (let checks = 0; checks < MOST_CHECKS && !isLeft(); checks++) {
      if (await isSuccess(currentLiveId).catch(() => false)) return !isLeft()
      await new Promise((resolve) => setTimeout(resolve, EVERY))
    }
    if (!isLeft()) toast(t('mrl.live.apply.late'))
    return false
  }

  /** Resolves with the live's id once it can go on; with nothing when it can't, and the member has been told. */
  async function apply(body: object): Promise<string | undefined> {
    try {
      return await masked(async () => {
        if (!isApply.value) {
          currentLiveId = (await applyForLive(body, live.supplier, form)).id
          if (live.approvalStatus) return currentLiveId
          isApply.value = true
        }
        return (await checkLiveStatus()) ? currentLiveId : undefined
      })
    } catch (failure) {
      if (!isLeft()) errorResolve(failure)
    }
  }
  return { isApply, apply }
}
