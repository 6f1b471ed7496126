import { dispatch } from '@/common/dispatch'
import { confirmBox, showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { DISCUSSION, likedKind, type ContentRow, type RowAction } from './contentRow'

/** As the address of its editor does what is changed. */
const [QUESTION, REPLY] = [1, 4]

/** `change`: the row looks otherwise now; `reload`: it is gone; `share`: the sheet for it is wanted. */
export function useRowActions(
  item: () => ContentRow,
  { change, reload, share }: { change: (fields: Partial<ContentRow>) => void; reload: () => void; share: () => void },
) {
  const isAnswer = () => item().subjectType === DISCUSSION
  // An answer stands on the page of the post that it belongs to.
  const open = () => openThing('question', item().question?.id ?? item().id, { type: isAnswer() ? 2 : 1 })

  const steps: Record<RowAction, () => unknown> = {
    // Its editor asks for the whole text: a row may hold only the beginning.
    edit: () => openPage(`/share/edit/${encodeURIComponent(item().id)}/${isAnswer() ? REPLY : QUESTION}`),
    async delete() {
      const { id, subjectType } = item()
      if (
        !(await confirmBox({
          message: t('mrl.center.deleteContent'),
          confirmButtonText: t('mrl.105064'),
          danger: true,
        }))
      )
        return
      await dispatch(subjectType === DISCUSSION ? 'deleteSomeOneMessageDiscuss' : 'deleteSomeOneMessageQuestion', {
        id,
      })
      toast(t('mrl.common.property.110426'))
      reload()
    },
    share,
    async activate() {
      await dispatch('askActionSomeOneMessageDatas', { id: item().id })
      toast(t('mrl.104797'))
      change({ status: 0 })
    },
    async close() {
      await dispatch('askCloseSomeOneMessageDatas', { id: item().id })
      toast(t('mrl.104794'))
      change({ status: 1 })
    },
  }
  const { isSubmitting, submit: act } = useSubmit(async (action: RowAction) => {
    try {
      await steps[action]()
    } catch (failure) {
      showFailure(failure)
    }
  })
  const { submit: like } = useSubmit(async () => {
    const { id, praise, praiseNum = 0 } = item()
    try {
      if (praise?.id) {
        await dispatch('deletePraise', { id: praise.id })
        change({ praise: null, praiseNum: Math.max(0, praiseNum - 1) })
      } else
        change({
          praise: await dispatch('setPraise', { objectId: id, objectType: likedKind(item()) }),
          praiseNum: praiseNum + 1,
        })
    } catch (failure) {
      showFailure(failure)
    }
  })
  return { open, act, like, isSubmitting }
}
