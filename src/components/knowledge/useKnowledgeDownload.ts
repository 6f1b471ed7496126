import { getGrade, getJudgeDownload, setKnowledgeDownCount } from '@/common/api/knowledge.api'
import { memberId } from '@/common/identity/memberId'
import { dispatch } from '@/common/dispatch'
import { alertBox, confirmBox, showFailure, toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { counted } from '@/common/format/shownTimes'
import { t } from '@/common/i18n/i18n'
import { useLeft } from '@/common/navigation/useLeft'
import { basePointNetRequest } from '@/common/reports/reports'
import { settings } from '@/common/settings/site'
import { useDownloadStore } from '@/common/stores/download/download.store'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import type { KnowledgeInfo } from '@/contracts/knowledge'
import { findDownload, keyOf } from './findDownload'

/** "free" also for who has paid before. */
type Price = 'free' | 'points' | 'refused'

async function askPrice({ id, integral = 0, uploadMemberId }: KnowledgeInfo): Promise<Price> {
  if (!integral || uploadMemberId === memberId()) return 'free'
  const [{ success }, { totalScore = 0 }] = await masked(() => Promise.all([getJudgeDownload(id), getGrade()]))
  if (success) return 'free'
  if (Math.floor(totalScore) < integral) {
    await alertBox({ message: t('mrl.213535147771957248') })
    return 'refused'
  }
  const isAgreed = await confirmBox({
    message: counted(`${t('mrl.104862')}${integral}${t('mrl.213535147868426240')}`),
    confirmButtonText: t('mrl.105141'),
  })
  return isAgreed ? 'points' : 'refused'
}

/** Takes an item's file along on the phone. What costs points is paid once, and only when there is a file to load. */
export function useKnowledgeDownload(onCounted: () => void, onQueued: (key: string) => void) {
  const isLeft = useLeft()

  async function load(knowledge: KnowledgeInfo): Promise<void> {
    await dispatch('getDBDownloadInfo')
    if (useDownloadStore().downloadListInfo[keyOf(knowledge)])
      return toast(t('mrl.202438'), { position: 'bottom', duration: 500 })
    // First of all: nobody is asked for points where there is nothing to load.
    const downSection = await masked(() => findDownload(knowledge))
    const price = isLeft() ? 'refused' : await askPrice(knowledge)
    if (price === 'refused' || isLeft()) return
    // The next member on this phone pays for nothing that the last one wanted.
    if (downSection.userId !== memberId()) return
    try {
      await masked(() => setKnowledgeDownCount(knowledge.id))
      onCounted()
    } catch (failure) {
      // Who is refused for want of points gets no file; a count that got lost troubles nobody.
      if (price === 'points') throw failure
      console.warn('download count', failure)
    }
    await dispatch('startDownload', { downSection, type: settings().dl.dlknowledge })
    if (!isLeft()) onQueued(keyOf(knowledge))
  }

  return useSubmit(async (knowledge: KnowledgeInfo) => {
    void basePointNetRequest({ action_type: 'download', business_type: 'knowledge', itemid: knowledge.id })
    await load(knowledge).catch(showFailure)
  })
}
