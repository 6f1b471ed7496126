import { onScopeDispose, shallowRef, watch } from 'vue'
import { t } from '@/common/i18n/i18n'
import { tagToEscape } from '@/common/html/markupText'
import { quietly } from '@/common/quietly'
import { deleteDraft, getDraft, saveDraft } from '../shared/community.api'
import { digestOf, draftOf, isEntered, putWritten, wordsOf, type ArticleData } from './articleWords'
import type { WrittenArticle } from './editor.api'

const MINUTE = 60_000
const REMEMBERED = 8

/**
 * What is written also goes to the server once a minute: another phone finds it there. What lies there from before is
 * offered first; until the member has chosen nothing is sent, or it would be gone.
 */
export function useServerDraft(form: ArticleData, onTaken: () => void) {
  const offer = shallowRef<WrittenArticle>()
  /** The account whose stored draft may be replaced. */
  let settled: string | undefined
  let sent = ''
  let saving: Promise<unknown> | undefined
  let isOver = false

  const noteSent = (digest: string) =>
    void (form.sentDrafts = [digest, ...form.sentDrafts.filter((one) => one !== digest)].slice(0, REMEMBERED))
  /** This phone holds the same words, or newer ones. */
  const isOwn = (stored: WrittenArticle) => [digestOf(draftOf(form)), ...form.sentDrafts].includes(digestOf(stored))

  async function look(): Promise<void> {
    const shareId = form.sharer.id
    if (!shareId) return
    const stored = await getDraft<WrittenArticle>({ shareId })
    if (isOver || form.sharer.id !== shareId || settled === shareId) return
    if (!stored?.id || isOwn(stored)) settled = shareId
    else offer.value = stored
  }
  /** The words have gone elsewhere. */
  async function drop(shareId: string): Promise<void> {
    await saving?.catch(() => undefined)
    const stored = await getDraft<WrittenArticle>({ shareId })
    if (stored?.id) await deleteDraft(stored.id)
  }
  watch(
    () => form.sharer.id,
    (_, before) => {
      // Under another account they are another draft.
      if (before && before === settled && form.sentDrafts.length) quietly('old draft', drop(before))
      if (before) form.sentDrafts = []
      settled = offer.value = undefined
      quietly('stored draft', look())
    },
    { immediate: true },
  )

  function takeOffer(): void {
    const stored = offer.value!
    if (isEntered(form)) {
      // Nothing of either text is lost: the stored one follows.
      const head = [stored.title, wordsOf(stored.introduction)].filter(Boolean)
      form.content +=
        head.map((line) => `<p><strong>${tagToEscape(line!)}</strong></p>`).join('') + (stored.content ?? '')
    } else putWritten(form, stored)
    noteSent(digestOf(stored))
    settled = form.sharer.id
    offer.value = undefined
    onTaken()
  }
  async function refuseOffer(): Promise<void> {
    await deleteDraft(offer.value!.id)
    settled = form.sharer.id
    offer.value = undefined
  }

  /** Sends what stands now, unless it has been. */
  async function save(): Promise<void> {
    if (settled === undefined || settled !== form.sharer.id) await look()
    if (settled === undefined || settled !== form.sharer.id) throw new Error(t('mrl.article.draftWaits'))
    const draft = draftOf(form)
    if (!isEntered(form) || JSON.stringify(draft) === sent) return
    noteSent(digestOf(draft))
    saving = saveDraft(draft)
    await saving
    sent = JSON.stringify(draft)
  }
  const timer = setInterval(() => !offer.value && quietly('draft', save()), MINUTE)
  function stop(): void {
    isOver = true
    clearInterval(timer)
  }
  onScopeDispose(stop)

  return {
    offer,
    takeOffer,
    refuseOffer,
    save,
    /** The article is out: no draft of it comes back. */
    async clear(): Promise<void> {
      stop()
      if (settled) await drop(settled)
    },
  }
}
