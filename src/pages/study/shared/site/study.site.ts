/*
 * Answers the requests of course study: course details, registration, study logs and their
 * commits, finish checks and video files. The handlers share one study book, kept under the state
 * key 'study', and fetch it through bookOf, which also brings the book's rules and the file store
 * up to date. A member's visit starts in startLog, which hands out a log id; commit needs that id
 * to count time and position. What commits leave in the book is read again by the detail, progress
 * and finish handlers. Lookups that find nothing end in refuse, so the code after them can rely on
 * a value.
 */
import { makeOpenedSections, makeSubjectBook } from '@/pages/subject/site/subjectBook'
import { bookOf as classBookOf } from '@/pages/classes/site/classBook'
import type { CourseSection } from '@/contracts/course'
import { checkPaid } from '~/local/site/payBook'
import { marksOf } from '~/local/site/progress'
import { storeOf } from '~/local/site/store'
import {
  type GuestCall,
  open,
  page,
  refuse,
  reply,
  say,
  type SiteAnswers,
  type SiteCall,
  type SiteSockets,
} from '~/local/site/types'
import { serveStudySocket } from './studySocket'
import { packageFile, packageId } from './courses'
import { type Commit, FINISHED, makeStudyBook, type StudyBook } from './studyBook'
import { sentencesFile } from '../../site/readOut'

/** The service's memory; the files of the sections lie in the company's file store under ids of their own. */
function bookOf(call: GuestCall): StudyBook {
  // The socket and the video guide ask for the same key, so all of them work on one book.
  const book = call.state('study', makeStudyBook)
  // Copied on each request because the book reads its rules later, in isUnique and in the face
  // checks. The socket has no rules of its own and sees what the last request left here.
  book.companyRules = call.rules
  const { records } = storeOf(call)
  for (const [id, name] of book.files) {
    // The files are entered in one go, so if one id is there the rest are too.
    if (records.has(id)) break
    // A plain spread would read a getter once and keep its value. The descriptors carry getters
    // over as getters; only the id is replaced.
    records.set(
      id,
      Object.defineProperties(
        { ...call.company.files[name] },
        { ...Object.getOwnPropertyDescriptors(call.company.files[name]), id: { value: id, enumerable: true } },
      ),
    )
  }
  // Unlike the files above, these two are set anew on each request; the sentences depend on the
  // root of the call.
  records.set(packageId, packageFile())
  records.set(...sentencesFile(call.root))
  return book
}

/**
 * Takes the id from the path unless the handler passes one from the body or the query.
 */
const courseOf = (call: GuestCall, id = call.params.id) =>
  bookOf(call).courses.find((course) => course.id === id) ??
  refuse(30401, say('课程不存在或已下架', 'This course is no longer offered'))
const sectionOf = (call: SiteCall, id: string): CourseSection =>
  bookOf(call).sectionOf(id) ?? refuse(30402, say('章节不存在', 'There is no such section'))
/** Each sign-in has a token of its own; the socket brings it bare. */
const deviceOf = ({ headers }: SiteCall) => (headers.authorization ?? '').replace('Bearer__', '')

/** What the member has reached in a section; nothing for guests. */
function marks(call: GuestCall, section: CourseSection) {
  const { id } = section
  // A guest has no study to look up, and studyOf would create an entry for whatever id it was
  // given.
  if (!call.member) return { id }
  const book = bookOf(call)
  const { finishStatus, topScore } = marksOf(call, call.member.id, section)
  const { lessonLocation, broastLocation, stretches } = book.studyOf(call.member.id, id)
  // The status and score come from marksOf, the positions from the book. The stretches travel as a
  // JSON string, the form in which commits bring them back. Without a totalTime there is no
  // completedRate; 45 seconds of 180 give 25, unless a face check holds the rate lower.
  return {
    topScore,
    id,
    finishStatus,
    lessonLocation,
    broastLocation,
    completedLocation: JSON.stringify(stretches),
    studyTotalTime: book.seconds(call.member.id, id),
    ...(section.totalTime && { completedRate: book.rate(section, call.member.id) }),
  }
}

/** Links, and videos that stream from another company. */
function placeOf({ company, root }: GuestCall, { sectionType, fileType, resourceId }: CourseSection) {
  if (sectionType === 3)
    return { url: `${root}/api/v1/course-study/${fileType === 'xlsx' ? 'sample-sheet' : 'sample-page'}/${resourceId}` }
  // Other types get an empty object, so spreading it into the section changes nothing.
  return sectionType === 16 ? { url: `${root}/files/${company.files.video.path}`, body: [] } : {}
}

function courseInfo(call: GuestCall) {
  const { company, member } = call
  // The lecturer ids are taken out here and do not reach the answer; the chapters are taken out to
  // be rebuilt with marks and places, whose fields win over those of the section.
  const { lecturerIds, courseChapters, ...course } = courseOf(call)
  const book = bookOf(call)
  const sections = courseChapters.flatMap(({ courseChapterSections }) => courseChapterSections)
  // For a guest the keys begin with "undefined", which no handler writes: isRegister is false and
  // currentResourceId is empty. The progress id is the course id with its first character replaced
  // by 2, so 1abc becomes 2abc.
  return {
    ...course,
    releaseOrg: company.name,
    lecturers: company.members
      .filter(({ id }) => lecturerIds.includes(id))
      .map(({ id, lecturerId, fullName, headPortraitPath }) => ({
        lecturerId,
        lecturerName: fullName,
        headPortraitPath,
        lecturerType: 0,
        memberId: id,
      })),
    courseChapters: courseChapters.map((chapter) => ({
      ...chapter,
      courseChapterSections: chapter.courseChapterSections.map((section) => ({
        ...section,
        ...marks(call, section),
        ...placeOf(call, section),
      })),
    })),
    isRegister: book.registered.has(`${member?.id} ${course.id}`),
    studyProgress: {
      id: `2${course.id.slice(1)}`,
      currentResourceId:
        sections.find(({ id }) => id === book.last.get(`${member?.id} ${course.id}`))?.resourceId ?? '',
    },
  }
}

/** By itself, or with a class that the member is in. */
function checkBought(call: SiteCall, courseId: string): void {
  const { enrolments, activities } = classBookOf(call)
  const isAround = ({ memberId, classId, status }: (typeof enrolments)[number]) =>
    memberId === call.member.id && status === 2 && activities(classId).some(({ businessId }) => businessId === courseId)
  // The course id goes first, followed by the class of each enrolment of this member that has
  // status 2 and an activity for this course. Without such a class only the course itself is
  // checked.
  checkPaid(call, courseId, ...enrolments.filter(isAround).map(({ classId }) => classId))
}

function startLog(call: SiteCall) {
  const { body, member } = call
  const { id, courseId, isTrialWatch } = sectionOf(call, String(body.sectionId))
  // Trial sections can be studied without paying; for others this must come before the log is
  // opened.
  if (!isTrialWatch) checkBought(call, courseId)
  const book = bookOf(call)
  // One entry for each member and course, overwritten by each start; courseInfo reads it to tell
  // where to go on.
  book.last.set(`${member.id} ${courseId}`, id)
  // A createTime marks the log as offline study, whose time is told as a running total instead of
  // being timed by the clock. Opening also makes this device the member's current one.
  return { id: book.open(member.id, deviceOf(call), id, Boolean(body.createTime)).id }
}

/** After these the count begins anew, in a log of its own. */
const NEW_LOG = [40909, 40910, 40913]
/**
 * Not in NEW_LOG: opening a log for the refused device would make it the member's current one
 * again.
 */
const OTHER_DEVICE = 40920

/**
 * Checks come before counting: the log must exist, no refusal may be queued and the device must be
 * the current one. Only then does book.add change the study, so a refused commit adds no time.
 */
function commit(call: SiteCall) {
  const { member, body } = call
  const book = bookOf(call)
  const sent = body as Commit & { courseId?: string }
  // The time of the whole course is written: nothing else is told.
  if (!sent.logId) return { courseId: sent.courseId }
  // The member must match too, so the id of somebody else's log is refused like an unknown one.
  const log =
    book.logs.find(({ id, memberId }) => id === sent.logId && memberId === member.id) ?? refuse(40909, 'no such log')
  // Each commit uses up one queued refusal. With 40910 and 40920 queued, the first commit is
  // refused with a new log id, the second without one, and the third is counted.
  const refusal = book.refusals.shift()
  if (refusal)
    refuse(
      refusal,
      `refused with ${refusal}`,
      422,
      NEW_LOG.includes(refusal) ? { studyTempLogId: book.open(member.id, log.device, log.sectionId).id } : {},
    )
  // Compares the device that opened the log, not the one that sends this commit. A later log or
  // socket of the same member on another device changes deviceOf and so ends this log's turn.
  if (book.isUnique() && book.deviceOf.get(member.id) !== log.device)
    refuse(OTHER_DEVICE, say('您正在其他设备上学习', 'You are studying on another device'))
  const { finishStatus, stretches } = book.add(log, sent)
  // startLog looked the section up before it opened the log, so it is there.
  const section = book.sectionOf(log.sectionId)!
  return {
    finishStatus,
    completedLocation: JSON.stringify(stretches),
    studyTempLogId: log.id,
    courseId: section.courseId,
    resourceId: section.resourceId,
  }
}

function renditions(call: GuestCall) {
  // Two routes lead here: one has the id in its path, the other in the query.
  const id = call.params.id ?? call.query.attachmentId
  const { renditions: known } = bookOf(call)
  const { high, sound } = known.get(id) ?? refuse(10004, 'not a video')
  const { video, sound: audio } = call.company.files
  // Definitions below 4 also get a playlist address; the sound, with 4, has only its file.
  const one = (fileId: string, def: number, { path, size }: typeof video) => ({
    id: fileId,
    def,
    size,
    path: `${call.root}/files/${path}`,
    ...(def < 4 && { m3u8Path: `${call.root}/api/v1/file-agent/file/cloud/index.m3u8?attachmentId=${fileId}` }),
  })
  // Both pictures are the same file under two ids, so a change of definition shows in the id and
  // not in the content.
  return [one(id, 0, video), one(high, 2, video), one(sound, 4, audio)]
}

/** Courseware tells its own study: this one is a single page, read once it is open. */
function courseware(call: GuestCall) {
  const book = bookOf(call)
  const section = book.courses
    .flatMap(({ courseChapters }) => courseChapters)
    .flatMap(({ courseChapterSections }) => courseChapterSections)
    .find(({ resourceId }) => resourceId === call.params.id)
  // Opening is enough to finish the section for a member. Guests and unknown ids get the page as
  // well, but nothing is recorded.
  if (section && call.member) book.studyOf(call.member.id, section.id).finishStatus = FINISHED
  return { viewUrl: `${call.root}/api/v1/course-study/sample-page/kj` }
}

/** Behind the last page it begins again. */
function related(call: SiteCall) {
  const { courseId, page: asked = 1, pageSize = 10 } = call.query
  const others = bookOf(call).courses.filter(({ id }) => id !== courseId)
  // With 12 other courses and 10 to a page, page 2 starts at 10 and stays; page 3 would start at
  // 20, so page 1 is given. The page really used is told back as currentPage.
  const currentPage = (Number(asked) - 1) * Number(pageSize) < others.length ? Number(asked) : 1
  return {
    ...page(
      others.map(({ id, name, cover: coverPath }) => ({ id, name, coverPath })),
      { ...call.query, page: String(currentPage) },
    ),
    currentPage,
  }
}

const samplePage = open(() =>
  reply(
    `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${say('应急疏散路线', 'Evacuation routes')}</title>
<body style="font:16px/1.7 sans-serif;margin:24px"><h1 style="font-size:20px">${say('应急疏散路线', 'Evacuation routes')}</h1>
<p>${say('听到警报后放下手中的工作，沿绿色标志走到二号门外的集合点。不要使用电梯。', 'When the alarm sounds, leave your work and follow the green signs to the meeting point outside gate 2. Do not use the lifts.')}</p>`,
    { 'content-type': 'text/html; charset=utf-8' },
  ),
)

/**
 * Handlers wrapped in open take a call that may have no member; the others use call.member without
 * asking.
 */
export default {
  'GET api/v1/course-study/course-info/front/detail/:id': open(courseInfo),
  'GET api/v1/course-study/course-info/front/progress/:id': (call) =>
    courseOf(call).courseChapters.flatMap(({ courseChapterSections }) =>
      courseChapterSections.map((section) => marks(call, section)),
    ),
  'POST api/v1/course-study/course-register': (call) => {
    const { id } = courseOf(call, String(call.body.courseId))
    // Payment is checked before the member is entered. Registering twice changes nothing, as the
    // book keeps a set.
    checkBought(call, id)
    bookOf(call).registered.add(`${call.member.id} ${id}`)
    return { courseId: id }
  },
  'GET api/v1/course-study/course-rule': (call) => bookOf(call).rule,
  'GET api/v1/course-study/course-rule/old': (call) => {
    // Gives a copy with the switch off; the book's own rule, by which rates are counted, stays as
    // it is.
    const { processRule, courseTime } = bookOf(call).rule
    return { processRule: { ...processRule, ruleSwitch: 0 }, courseTime }
  },
  'GET api/v1/course-study/course-info/front/related': related,
  'POST api/v1/course-study/course-info/offline-count': () => undefined,

  'POST api/v1/course-study/study-log': startLog,
  'POST api/v1/course-study/study-log/video-progress': commit,
  'POST api/v1/course-study/study-log/doc-progress': commit,
  'GET api/v1/course-study/study-log/check-progress': () => ({ result: true }),
  'POST api/v1/course-study/study-log/subject-url': (call) =>
    void call.state('openedSections', makeOpenedSections).add(`${call.member.id} ${call.body.sectionId}`),
  'POST api/v1/course-study/study-log/client-progress': (call) => {
    const sections = courseOf(call, String(call.body.resourceId)).courseChapters.flatMap(
      ({ courseChapterSections }) => courseChapterSections,
    )
    // Every section counts here, required or not. A course without sections counts as finished.
    return {
      finishStatus: sections.every(({ id }) => bookOf(call).studyOf(call.member.id, id).finishStatus === FINISHED)
        ? FINISHED
        : 1,
    }
  },
  'POST api/v1/course-study/study-log/pdf-location': () => undefined,
  'GET api/v1/course-study/subject/course-finished': (call) => {
    const sections = courseOf(call, call.query.resourceId).courseChapters.flatMap(
      ({ courseChapterSections }) => courseChapterSections,
    )
    // Only sections with required 1 matter, so a course that has none succeeds at once.
    return {
      success: sections
        .filter(({ required }) => required === 1)
        .every(({ id }) => bookOf(call).studyOf(call.member.id, id).finishStatus === FINISHED),
    }
  },
  'GET api/v1/course-study/subject/next-course': (call) => {
    const courses =
      call
        .state('subjects', makeSubjectBook)
        .subjects.find(({ id }) => id === call.query.courseId)
        ?.subjectChapters.flatMap(({ courseChapterSections }) => courseChapterSections)
        .filter(({ sectionType }) => sectionType === 10) ?? []
    const at = courses.findIndex(({ resourceId }) => resourceId === call.query.resourceId)
    // Without the check an unknown course would have index -1 and lead to the first one. Behind
    // the last course there is no next, and the answer is undefined.
    const next = at < 0 ? undefined : courses[at + 1]
    return next && { resourceId: next.resourceId, name: next.name }
  },

  'GET api/v1/course-study/file/video/:id': open(renditions),
  'GET api/v1/course-study/file-cloud/video': renditions,
  'GET api/v1/course-study/courseware/:id': open(courseware),
  'GET api/v1/course-study/scorm/start': ({ company }) => ({ id: company.id }),
  'GET api/v1/course-study/sample-page/:name': samplePage,
} satisfies SiteAnswers

export const sockets = { '/course-study': serveStudySocket } satisfies SiteSockets
export const rules = { APP_FUNCTION_CONFIG: { courseDownload: 1 } }
