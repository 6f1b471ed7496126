/*
 * Finds out during setup whether the course is collected, then turns that on or off with each
 * `onCollect`. The record's id in `collectId` is both the flag that is shown and the key for
 * deleting, so one value decides which request is sent.
 */
import { ref } from 'vue'
import { knowledgeApiPaths } from '@/common/api/knowledge.api'
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { quietly } from '@/common/quietly'
import { basePointNetRequest } from '@/common/reports/reports'
import { http } from '@/common/request/http'
import { useStudyStore } from '@/common/stores/study/study.store'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import type { CoursePage } from './coursePage'

const COURSE = 1
const { systemCollectUrl: path } = knowledgeApiPaths

/** The course among the member's collections; `collectId` is empty when it isn't there. */
export function useCollect({ courseId, isOpenPreview }: CoursePage) {
  const collectId = ref('')
  if (!isOpenPreview) quietly('collection', http.get<{ id?: string } | null>(path, { params: { businessId: courseId } }).then((record) => void (collectId.value = record?.id ?? '')))

  const { submit: onCollect } = useSubmit(async () => {
    try {
      // `collectId` changes only after the service has answered, so a failed request leaves the
      // earlier state standing and shows its failure.
      if (collectId.value) {
        await http.delete(`${path}/${encodeURIComponent(collectId.value)}`)
        collectId.value = ''
        return
      }
      const { id } = await http.post<{ id: string }>(path, { businessId: courseId, businessType: COURSE, collectName: useStudyStore().courseInfo.name })
      // Keeping the new record's id lets the next tap delete it without looking it up again.
      collectId.value = id
      toast(t('mrl.105230'))
      void basePointNetRequest({ action_type: 'collect', business_type: 'course', itemid: courseId })
    } catch (failure) {
      showFailure(failure)
    }
  })
  return { collectId, onCollect }
}
