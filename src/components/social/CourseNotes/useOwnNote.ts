/*
 * Loads the member's note on a section, keeps what is typed as a draft and saves it. The editor
 * shows the draft if there is one, else the stored text; typing goes into the draft through
 * textareaInput, and a save clears it once the service has answered. Place and editor are passed
 * as functions, since both may change while this is in use. Whatever runs across an await
 * therefore takes key and place beforehand.
 */
import { computed, ref, watch } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'
import { forbiddenKeyApi, getSpeechSet } from '@/common/api/system.api'
import { now } from '@/common/clock'
import { showFailure, toast } from '@/common/feedback/feedback'
import { plainText } from '@/common/html/markupText'
import { t } from '@/common/i18n/i18n'
import { memberId as idOfMember } from '@/common/identity/memberId'
import { quietly } from '@/common/quietly'
import { isRefused } from '@/common/request/failure'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { keepWords, typedWords } from '../CommentInput/typedWords'
import type { Bookmark } from '../RichEditor/embeds'
import { getCourseNoteList, getCourseNotePublicList, type NotePlace, saveNote, updateNote } from './notes.api'
import { noteMistake } from './noteText'

interface NoteEditor {
  getText: () => string
  getHtml: () => string
  getBookmarks: () => Bookmark[]
}

const NOTES = 12

/** Services needn't say it with the note itself. Who may not see the public ones has none among them. */
const isAmongPublic = async (noteId: string, own: Parameters<typeof getCourseNotePublicList>[0]): Promise<number> => {
  // Only a refusal counts as not being among them. Any other failure fails the load, since a
  // guessed 0 would show a public note as private.
  const { items } = await getCourseNotePublicList(own).catch((failure: unknown) => {
    if (isRefused(failure)) return { items: [] }
    throw failure
  })
  return Number(items.some(({ id }) => id === noteId))
}

/** The member's own note on a section: loaded, drafted, saved. */
export function useOwnNote(place: () => NotePlace, editor: () => NoteEditor | null | undefined) {
  const memberId = idOfMember()
  // Drafts are kept by place, so text typed on one section doesn't turn up on another.
  const key = () => `note ${place().courseId} ${place().resourceId}`
  const {
    face,
    data: note,
    load,
  } = useAnswer(
    async () => {
      // Without a resource there is nothing to ask for, and null stands for no note yet.
      if (!place().resourceId) return null
      // Taken before the first await: when the answer comes, key() may already name another
      // section.
      const about = key()
      const own = { ...place(), memberId, page: 1, pageSize: 10 }
      const { items } = await getCourseNoteList(own)
      if (items[0] && items[0].isPublic === undefined) items[0].isPublic = await isAmongPublic(items[0].id, own)
      const draft = typedWords(about)
      // A draft remembers the text it was written over. Say it holds B, written over A: if A is
      // still stored, the draft stays; if C is stored, it goes and the member is told; if B is
      // stored, it goes silently, for nothing is lost.
      const stored = items[0]?.content ?? ''
      // Written on elsewhere meanwhile: what lies here must not hide that, nor take its place.
      if (draft && draft.over !== stored) {
        keepWords(about)
        if (draft.text !== stored) toast(t('mrl.note.newer'))
      }
      return items[0] ?? null
    },
    { about: place, isEmpty: () => false, again: false },
  )

  const saved = () => note.value?.content ?? ''
  /** What was written and not saved wins over what the server has. */
  const html = computed(() => typedWords(key())?.text ?? saved())
  // Typing back to the saved text removes the draft, so there is nothing left to save.
  const textareaInput = ({ html: written }: { html: string }) =>
    keepWords(key(), written === saved() ? undefined : written, saved())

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
      // Forbidding public notes also turns isPublic off, by way of the watcher above.
      showPublic.value = !estoppelBool
    }),
  )

  // Tries to save at one place all pass this same object, which ties them to one note. Another
  // place gets a new one, or its note would be taken for the former.
  let unsaved = {}
  watch(key, () => (unsaved = {}))
  const { isSubmitting, submit: handleSave } = useSubmit(async () => {
    const own = editor()
    // Before the load has succeeded it isn't known whether a note exists, and an existing one
    // would be saved as new.
    if (!own || face.value !== 'content') return
    const [draft, at] = [key(), place()]
    // Only typed text is checked. A stored note can still be switched between public and private,
    // even if its text wouldn't pass today.
    const message = typedWords(draft) ? noteMistake(own.getText().trim()) : undefined
    if (message) return toast(message)
    const written = own.getHtml()
    const bookmarks = own.getBookmarks()
    // Markup without any text, such as an empty paragraph, is saved as empty, and an empty note is
    // always sent as private. A bookmark, picture or video counts as content even without words.
    const content = plainText(written).trim() || bookmarks.length || /<img|<video/.test(written) ? written : ''
    const sent = {
      ...at,
      isPublic: content && isPublic.value ? 1 : 0,
      content,
      bookmarks: JSON.stringify(bookmarks.map(({ content: title, second }) => ({ content: title, second }))),
    } as const
    // Brings the draft level with the editor's markup, so that after the answer any difference
    // means further typing.
    if (typedWords(draft)) keepWords(draft, written, saved())
    try {
      const { id } = note.value?.id
        ? await updateNote({ ...sent, noteId: note.value.id })
        : await saveNote(sent, unsaved)
      // Written on meanwhile: that is still to be saved.
      const left = typedWords(draft)?.text
      // What was typed meanwhile stays as a draft, now over the content just stored. Left over the
      // old text, it would be dropped at the next load as outdated.
      keepWords(draft, left === written ? undefined : left, content)
      // If the member has moved on to another section, note belongs to that one and must not be
      // overwritten.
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
