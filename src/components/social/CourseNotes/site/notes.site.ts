/*
 * Answers the local site's requests for course notes and their audits. Each handler takes the book
 * from the state of the call and finds the place by course and resource. What others may read
 * passes through shown, while authors reach their own notes directly. Both save and update end in
 * write, which changes the stored note and, for a public one, adds an audit record. Nothing runs
 * in the background: whether an audit has passed is worked out when it is read.
 */
import { makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { type Audit, makeNoteBook, type Note } from './noteBook'

/** Public notes are read by an administrator first, who is quick. */
const AUDIT = 60_000
const bookOf = (call: SiteCall) => call.state('notes', makeNoteBook)
/**
 * Takes the query as well as the body, so a note saved with one is found with the other.
 */
const keyOf = ({ courseId, resourceId }: Record<string, string>) => `${courseId} ${resourceId}`
/**
 * The stored status stays 0; its age decides. After 59 seconds it still reads 0, from 60 on it
 * reads 1. A status other than 0 stands as it is.
 */
const statusOf = (audit: Audit) => (audit.auditStatus || Date.now() - audit.modifyDate < AUDIT ? audit.auditStatus : 1)

/** Others see what is public and has passed. */
function shown(call: SiteCall): Note[] {
  const { of, audits } = bookOf(call)
  return of(keyOf(call.query))
    .filter(({ id, isPublic }) => {
      // Audits are pushed in order of time, so the last one counts. A public note that is changed
      // therefore vanishes for others until its new audit has passed; samples have no audit and
      // show at once.
      const last = audits.filter(({ noteId }) => noteId === id).at(-1)
      return isPublic && (!last || statusOf(last) === 1)
    })
    .sort((one, other) => other.modifyDate - one.modifyDate)
}
const authorOf = ({ company }: SiteCall, { memberId }: Note) => {
  const { id, fullName } = company.members.find((member) => member.id === memberId)!
  return { id, fullName }
}
/**
 * Leaves out the key and the request mark, and gives the author by name instead of a bare
 * memberId.
 */
const show = (call: SiteCall) => (note: Note) => {
  const { id, content, isPublic, modifyDate, essenceStatus } = note
  return { id, content, isPublic, modifyDate, essenceStatus, member: authorOf(call, note) }
}

function write(call: SiteCall, note: Note) {
  const { content, isPublic, requestId } = call.body
  // The note is changed in place. An update that bears no requestId clears the stored one, so a
  // late repeat of the first save is refused and can't overwrite the newer text.
  Object.assign(note, { content, isPublic: Number(isPublic), modifyDate: Date.now(), requestId })
  const { audits } = bookOf(call)
  // A private note needs no audit; earlier records stay as they were.
  if (note.isPublic)
    audits.push({
      id: makeId('noteAudit', audits.length),
      noteId: note.id,
      modifyDate: note.modifyDate,
      auditStatus: 0,
      afterContent: content,
    })
  return { id: note.id }
}

export default {
  'GET api/v1/system/speech-set/front': () => [{ code: 'public_course_note', status: 1 }],
  'GET api/v1/course-study/course-note/list': (call) => {
    const { memberId } = call.query
    // Authors get their own note even when it is private or still waits; a note of somebody else
    // must be among the shown ones.
    const found = memberId === call.member.id ? bookOf(call).of(keyOf(call.query)) : shown(call)
    return page(found.filter((note) => note.memberId === memberId).map(show(call)), call.query)
  },
  'GET api/v1/course-study/course-note/public': (call) =>
    page(
      shown(call)
        .filter(({ memberId }) => !call.query.memberId || call.query.memberId === memberId)
        .map(show(call)),
      call.query,
    ),
  'GET api/v1/course-study/course-note/members': (call) =>
    page(
      shown(call)
        .filter(({ memberId }) => memberId !== call.member.id)
        .map((note) => authorOf(call, note)),
      call.query,
    ),
  'GET api/v1/course-study/course-note/count': (call) => shown(call).length,
  'GET api/v1/course-study/course-note/audit': (call) => {
    const { audits, of } = bookOf(call)
    // Audits know only the note's id, so the member's notes at this place are found first.
    const own = of(keyOf(call.query))
      .filter(({ memberId }) => memberId === call.member.id)
      .map(({ id }) => id)
    // The filter has made a new array, so turning it round to put the newest first leaves the
    // stored order alone.
    return page(
      audits
        .filter(({ noteId }) => own.includes(noteId))
        .map((audit) => ({ ...audit, auditStatus: statusOf(audit) }))
        .reverse(),
      call.query,
    )
  },
  'POST api/v1/course-study/course-note/save': (call) => {
    const { notes, of } = bookOf(call)
    const key = keyOf(call.body)
    // This call also lays out the samples, so a member who wrote one of them has a note here
    // already.
    const earlier = of(key).find(({ memberId }) => memberId === call.member.id)
    // Sent again, for the answer got lost. Else each member has one note.
    if (earlier && earlier.requestId !== call.body.requestId)
      refuse(30511, say('您已经有笔记了，请刷新后修改', 'You have a note already. Load it again to change it'))
    // The same text again only gives back the id, without a second audit or a new date. Other text
    // under the same mark is written over the same note.
    if (earlier) return earlier.content === call.body.content ? { id: earlier.id } : write(call, earlier)
    // Incomplete until write has filled in content, isPublic and modifyDate.
    const note = { id: makeId('note', notes.length), key, memberId: call.member.id } as Note
    notes.push(note)
    return write(call, note)
  },
  'POST api/v1/course-study/course-note/update': (call) => {
    // The author is part of the search: the id of another member's note is answered like an
    // unknown one.
    const note = bookOf(call).notes.find(({ id, memberId }) => id === call.body.noteId && memberId === call.member.id)
    return write(call, note ?? refuse(30512, say('笔记不存在', 'There is no such note'), 404))
  },
} satisfies SiteAnswers
