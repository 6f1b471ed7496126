/*
 * Gives the rows of the expert's content lists their actions. `useContentMarks` likes and follows
 * a record; `useContentActs` edits, closes, activates or deletes one. The steps that close,
 * activate or delete ask first, then call the service, and change the record or the list only once
 * that has succeeded. Failures end in `showFailure`, so a refused call leaves the row as it was.
 */
import { attentionApi, cancelAttentionApi, FOLLOWED } from '@/common/api/follows.api'
import { dispatch } from '@/common/dispatch'
import { confirmBox, showFailure, toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { DISCUSSION, FOR_WRITERS, likedKind } from '~/packages/center-components/blocks/AppExpertListItem/contentRow'
import type { ExpertContentRecord } from '../expert.api'
import type { ContentAction } from './contentActions'
import { editContent } from './editContent'

/**
 * Kinds that aren't listed, such as 1, give undefined here and are followed as
 * `FOLLOWED.question`.
 */
const FOLLOWED_POSTS: Record<number, number | undefined> = { 2: FOLLOWED.article, 3: FOLLOWED.share }
const isAnswer = ({ subjectType }: ExpertContentRecord) => subjectType === DISCUSSION

/** Likes and follows a record, in place. Rows hear of a follow by themselves (`useFollowedRows`). */
export function useContentMarks() {
  const { submit: zan } = useSubmit(async (record: ExpertContentRecord) => {
    // Read before anything changes: the lines below still need the old `praise` after
    // `record.praise` is overwritten. A liked record with 3 likes gets null and 2, an unliked one
    // the new like and 4.
    const { id, praise, praiseNum = 0 } = record
    try {
      if (praise?.id) await dispatch('deletePraise', { id: praise.id })
      record.praise = praise?.id ? null : await dispatch('setPraise', { objectId: id, objectType: likedKind(record) })
      // Never below 0, also where a liked record came without a count.
      record.praiseNum = Math.max(0, praiseNum + (praise?.id ? -1 : 1))
      toast(t(praise?.id ? 'mrl.105206' : 'mrl.105164'))
    } catch (failure) {
      showFailure(failure)
    }
  })
  const { submit: follow } = useSubmit(async (record: ExpertContentRecord) => {
    // A record without `type` counts as a question. `attention` isn't written here, unlike
    // `praise` above.
    const { id, attention, type = 1 } = record
    try {
      if (attention?.id) await cancelAttentionApi(attention.id)
      else await attentionApi({ businessId: id, businessType: FOLLOWED_POSTS[type] ?? FOLLOWED.question })
      toast(t(attention?.id ? 'mrl.105207' : 'mrl.105177'))
    } catch (failure) {
      showFailure(failure)
    }
  })
  return { zan, follow }
}

interface Hooks {
  isForbidden: () => boolean
  /** The record is gone. */
  remove: (record: ExpertContentRecord) => void
}
/** Does what the sheet offers. */
export function useContentActs({ isForbidden, remove }: Hooks) {
  const sure = (message: string, confirmButtonText: string, danger = false) =>
    confirmBox({ title: t('mrl.105046'), message, confirmButtonText, danger })

  // The type demands a step for every action but `report`, so a new `ContentAction` doesn't
  // compile until it has one here.
  const steps: Record<Exclude<ContentAction, 'report'>, (record: ExpertContentRecord) => unknown> = {
    edit: editContent,
    async close(record) {
      if (!(await sure(`${t('mrl.186796')}${t('mrl.expert.comma')}${t('mrl.186797')}?`, t('mrl.share.stuside.close'))))
        return
      await masked(() => dispatch('askCloseSomeOneMessageDatas', { id: record.id }))
      // Reached only if the call succeeded; a rejection goes on to the `catch` of the submit
      // below. 1 is closed, 0 is active.
      record.status = 1
      toast(t('mrl.common.property.110425'))
    },
    async activate(record) {
      if (!(await sure(`${t('mrl.102807')}?`, t('mrl.share.stuside.activate')))) return
      await masked(() => dispatch('askActionSomeOneMessageDatas', { id: record.id }))
      record.status = 0
      toast(t('mrl.common.property.110424'))
    },
    async delete(record) {
      const name = t(isAnswer(record) ? 'mrl.105090' : 'mrl.105086')
      if (!(await sure(t('mrl.102808', { 1: name }), t('mrl.105064'), true))) return
      await masked(() =>
        dispatch(isAnswer(record) ? 'deleteSomeOneMessageDiscuss' : 'deleteSomeOneMessageQuestion', { id: record.id }),
      )
      remove(record)
      toast(t('mrl.105065'))
    },
  }
  return useSubmit(async (action: Exclude<ContentAction, 'report'>, record: ExpertContentRecord) => {
    // Refuses before any question is asked, and only what `FOR_WRITERS` lists; other actions go
    // on.
    if (isForbidden() && FOR_WRITERS.includes(action)) return toast(t('mrl.105252'))
    try {
      await steps[action](record)
    } catch (failure) {
      showFailure(failure)
    }
  })
}
