import { computed, ref, watch } from 'vue'
import { memberId as idOfMember } from '@/bridge/offline/member'
import { useAnswer } from '@/common/answer/useAnswer'
import { forbiddenKeyApi, getSpeechSet } from '@/common/api/system.api'
import { now } from '@/common/clock'
import { showFailure, toast } from '@/common/feedback/feedback'
import { plainText } from '@/common/html/markupText'
import { t } from '@/common/i18n/i18n'
import { quietly } from '@/common/quietly'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { useCommentStore } from '../CommentInput/comment.store'
import type { Bookmark } from '../RichEditor/embeds'
import { getCourseNoteList, type NotePlace, saveNote, updateNote } from './notes.api'
import { noteMistake } from './noteText'

interface NoteEditor {
  getText: () => string
  getHtml: () => string
  getBookmarks: () => Bookmark[]
}

const NOTES = 12

/** The member's own note on a section: loaded, drafted, saved. */
export function useOwnNote(place: () => NotePlace, editor: () => NoteEditor | null | undefined) {
  const store = useCommentStore()
  const memberId = idOfMember()
  const key = () => `note ${place().courseId} ${place().resourceId}`
  const {
    face,
    data: note,
    load,
  } = useAnswer(
    async () => {
      if (!place().resourceId) return null
      const { items } = await getCourseNoteList({ ...place(), memberId, page: 1, pageSize: 10 })
      return items[0] ?? null
    },
    { about: place, isEmpty: () => false },
  )

  /** What was written and not saved wins over what the server has. */
  const html = computed(() => store.drafts[key()] ?? note.value?.content ?? '')
  const isEdited = computed(() => key() in store.drafts)
  const textareaInput = ({ html: written }: { html: string }) => void (store.drafts[key()] = written)

  const showPublic = ref(true)
  const showAudit = ref(false)
  const isPublic = ref(true)
  // A note that was kept private stays so, also where the service doesn't say it; only new ones start public.
  watch(
    [note, showPublic],
    () => (isPublic.value = showPublic.value && (!note.value || Number(note.value.isPublic) === 1)),
    { immediate: true },
  )
  quietly(
    'note settings',
    Promise.all([forbiddenKeyApi(NOTES), getSpeechSet()]).then(([{ estoppelBool }, settings]) => {
      showAudit.value = settings.some(({ code, status }) => code === 'public_course_note' && Number(status) === 1)
      showPublic.value = !estoppelBool
    }),
  )

  let unsaved = {}
  watch(key, () => (unsaved = {}))
  const { isSubmitting, submit: handleSave } = useSubmit(async () => {
    const own = editor()
    if (!own || face.value !== 'content') return
    const [draft, at] = [key(), place()]
    const message = isEdited.value ? noteMistake(own.getText().trim()) : undefined
    if (message) return toast(message)
    const written = own.getHtml()
    const bookmarks = own.getBookmarks()
    const content = plainText(written).trim() || bookmarks.length || /<img|<video/.test(written) ? written : ''
    const sent = {
      ...at,
      isPublic: content && isPublic.value ? 1 : 0,
      content,
      bookmarks: JSON.stringify(bookmarks.map(({ content: title, second }) => ({ content: title, second }))),
    } as const
    try {
      const { id } = note.value?.id
        ? await updateNote({ ...sent, noteId: note.value.id })
        : await saveNote(sent, unsaved)
      // Written on meanwhile: that is still to be saved.
      if (own.getHtml() === written || draft !== key()) delete store.drafts[draft]
      if (draft === key())
        note.value = {
          ...(note.value ?? { member: { id: memberId, fullName: '' }, modifyDate: now() }),
          id,
          content,
          isPublic: sent.isPublic,
        }
      toast(t(sent.isPublic && showAudit.value ? 'mrl.364181494572388352' : 'mrl.105104'), { duration: 1000 })
    } catch (failure) {
      showFailure(failure)
    }
  })
  return { memberId, face, load, html, textareaInput, showPublic, showAudit, isPublic, isSubmitting, handleSave }
}
