import { onScopeDispose, shallowRef, watch } from 'vue'
import { quietly } from '@/common/quietly'
import { deleteDraft, getDraft, saveDraft } from '../shared/community.api'
import { draftOf, isEntered, putWritten, type ArticleData } from './articleWords'
import type { WrittenArticle } from './editor.api'

const MINUTE = 60_000

/**
 * What is written also goes to the server once a minute: another phone finds it there. What lies there from before is
 * offered first; until it was read and the member has chosen nothing is sent, or it would be gone.
 */
export function useServerDraft(form: ArticleData, onTaken: () => void) {
  const offer = shallowRef<WrittenArticle>()
  const find = (shareId: string) => getDraft<WrittenArticle>({ shareId })
  if (!isEntered(form)) form.keptUnder = ''
  async function look(shareId?: string): Promise<void> {
    if (!shareId || form.keptUnder === shareId) return
    const stored = await find(shareId)
    if (stored?.id) offer.value = stored
    else form.keptUnder = shareId
  }
  watch(
    () => form.sharer.id,
    (shareId) => quietly('stored draft', look(shareId)),
    { immediate: true },
  )

  function choose(): void {
    form.keptUnder = form.sharer.id!
    offer.value = undefined
  }
  function takeOffer(): void {
    const typed = form.content
    putWritten(form, offer.value!)
    form.content += typed
    choose()
    onTaken()
  }
  async function refuseOffer(): Promise<void> {
    await deleteDraft(offer.value!.id)
    choose()
  }

  let sent = ''
  /** Sends what stands now, once: by the next time another phone may have gone on with it. */
  async function save(): Promise<void> {
    const draft = draftOf(form)
    const text = JSON.stringify(draft)
    if (!isEntered(form) || text === sent) return
    if (!form.keptUnder || form.keptUnder !== form.sharer.id) throw new Error('another draft may lie there')
    await saveDraft(draft)
    sent = text
  }
  const timer = setInterval(() => quietly('draft', save()), MINUTE)
  onScopeDispose(() => clearInterval(timer))

  return {
    offer,
    takeOffer,
    refuseOffer,
    save,
    /** The article is out: no draft of it comes back. */
    async clear(): Promise<void> {
      clearInterval(timer)
      const stored = form.keptUnder ? await find(form.keptUnder) : undefined
      if (stored?.id) await deleteDraft(stored.id)
    },
  }
}
