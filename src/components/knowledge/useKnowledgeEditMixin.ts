/*
 * Lets members edit and delete their knowledge items. For editing, the item, its tags and its file
 * are gathered into one record, put into the knowledge store, and then the form's page is opened.
 * Deleting asks first, then removes the item, raises the store's change counter and tells the
 * caller. A failure in either is shown here and not thrown on.
 */
import { getKnowledgeInfo, getKnowledgeTagIds, getKnowledgeTags } from '@/common/api/knowledge.api'
import { dispatch } from '@/common/dispatch'
import { confirmBox, showFailure, toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { askHere } from '@/common/navigation/stillHere'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { type NewKnowledge, useKnowledgeStore } from './knowledge.store'
import './ownTexts'

/**
 * Case does not matter, and both "jpg" and "jpeg" match. A file without an extension is tested as
 * an empty text and so counts as "file".
 */
const PICTURES = /jpe?g|png|gif|webp/i

async function findTags(id: string): Promise<NewKnowledge['tags']> {
  // The ids go as one text joined by commas. An item without tags gives an empty text, which
  // spares the second request.
  const ids = (await getKnowledgeTagIds(id)).map(({ topicId }) => topicId).join()
  return ids ? getKnowledgeTags(ids) : []
}
async function findResource(resourceId: string): Promise<NewKnowledge['resource']> {
  // Without a resource id nothing is asked: the empty array leaves `file` undefined, and the form
  // gets no resource.
  const [file] = resourceId ? await dispatch('getFileArr', resourceId) : []
  if (!file) return undefined
  return { ...file, typeForFE: PICTURES.test(file.extention ?? '') ? 'image' : 'file' } as NewKnowledge['resource']
}

/** An item as the form holds it. */
async function readForEditing(id: string): Promise<NewKnowledge> {
  // Item and tags need nothing but the id and load side by side; the file has to wait, since its
  // id comes with the item.
  const [item, tags] = await Promise.all([getKnowledgeInfo({ id }), findTags(id)])
  const { name, resourceId, integral = 0, description = '', shareScope, range, knowledgeCategory, cover = '' } = item
  return {
    id,
    name,
    score: integral,
    description,
    tags,
    range: shareScope ?? range ?? 0,
    resource: await findResource(resourceId),
    resourceId,
    categoryId: knowledgeCategory?.id ?? '',
    categoryName: knowledgeCategory?.name ?? '',
    cover,
  }
}

/** What members do with their own items. */
export function useKnowledgeEditMixin() {
  /** `backPageCount`: how many pages the form goes back once it is saved. */
  const { submit: handlerEditKnowledge } = useSubmit(async (id: string, backPageCount: number = -1) => {
    if (!id) return
    try {
      const record = await askHere(() => readForEditing(id))
      // Comes after the whole record has been read and before the page opens: a failed read leaves
      // the store as it was and opens nothing.
      useKnowledgeStore().SET_NEW_KNOWLEDGE(record)
      await openPage({ name: 'add-knowledge', query: { backPageCount } })
    } catch (failure) {
      showFailure(failure)
    }
  })

  const { submit: handlerDeleKnowledge } = useSubmit(async (id: string, onDeleted?: () => void) => {
    const question = { message: `${t('mrl.213535150422757376')}?`, confirmButtonText: t('mrl.105064'), danger: true }
    if (!(await confirmBox(question))) return
    try {
      await masked(() => dispatch('delProfileKnowledge', id))
      // Raised once the deletion has gone through, so a refusal or a failure does not count as a
      // change.
      useKnowledgeStore().changes++
      toast(`${t('mrl.213535151865597952')}!`, { position: 'bottom' })
      onDeleted?.()
    } catch (failure) {
      showFailure(failure)
    }
  })
  return { handlerEditKnowledge, handlerDeleKnowledge }
}
