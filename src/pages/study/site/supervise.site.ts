/*
 * Plays the outside service that supervises the study of certain subjects. Registering comes
 * first: it opens a log and returns the study id that the later calls on a section send as
 * `sectionProgressId`. Study time is then reported by log until the study ends, while checks by
 * code or face are issued and committed one at a time. All of this lives in the supervision book;
 * the study book is asked only about sections and whether they are finished.
 */
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { storeOf, takeUpload } from '~/local/site/store'
import { makeId, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { makeSuperviseBook, type SupervisedStudy } from './superviseBook'

const done = (more: object = {}) => ({ returnCode: '0', returnMsg: '', ...more })
/**
 * Refusals are ordinary answers with code '1', not thrown errors.
 */
const refused = (returnMsg: string) => ({ returnCode: '1', returnMsg })
const bookOf = ({ state }: Pick<SiteCall, 'state'>) => state('supervision', makeSuperviseBook)

/** Answers for a section that is registered; the service turns others away. */
const within =
  (answer: (study: SupervisedStudy, call: SiteCall) => object) =>
  (call: SiteCall): object => {
    // The member is compared too, so an id from someone else's registration finds nothing.
    const study = bookOf(call).studies.find(
      ({ id, memberId }) => id === call.body.sectionProgressId && memberId === call.member.id,
    )
    return study ? answer(study, call) : refused(say('本节学习尚未登记', "This section isn't registered"))
  }

function register(call: SiteCall) {
  const { subjectId, sectionId } = call.body as Record<string, string>
  // Sections are checked here once, which is why `hour` can rely on `sectionOf` finding one.
  if (!bookOf(call).subjects.has(subjectId) || !call.state('study', makeStudyBook).sectionOf(sectionId))
    return refused(say('该专题不在监管范围内', "This subject isn't supervised"))
  // Registering again finds the same study but adds a log at 0. The total is the sum over all
  // logs: after 120 seconds in the first, a second visit starts at 120.
  const { study, logId } = bookOf(call).open(call.member.id, subjectId, sectionId)
  return done({
    data: { id: study.id, studyTotalTime: [...study.logs.values()].reduce((sum, seconds) => sum + seconds, 0), logId },
  })
}

function plan({ codeTimes, faceTimes, hasFaceRecord, subjectId }: SupervisedStudy, call: SiteCall) {
  const { config = [], videoStartPoint = 0 } = bookOf(call).subjects.get(subjectId) ?? {}
  return { config, videoStartPoint, codeTimes, faceTimes, hasFaceRecord }
}

function hour(study: SupervisedStudy, call: SiteCall) {
  const { logId, studyTime, lessonLocation, studyHourLimit } = call.body as {
    logId: string
    studyTime: number
    lessonLocation: number
    studyHourLimit: number
  }
  const known = study.logs.get(logId)
  // A fresh log stands at 0, so only undefined means unknown. An ended log takes no more time; the
  // member has to register again.
  if (known === undefined || study.ended.includes(logId))
    return refused(say('本次学习已结束，请重新进入', 'This study has ended. Please open it again'))
  // Reports are running totals and may arrive late or twice: 60 followed by 30 stays 60.
  study.logs.set(logId, Math.max(known, studyTime))
  const book = call.state('study', makeStudyBook)
  const { resourceId } = book.sectionOf(study.sectionId)!
  return done({
    data: {
      resourceId,
      finishStatus: book.studyOf(call.member.id, study.sectionId).finishStatus,
      lessonLocation,
      studyTotalTime: [...study.logs.values()].reduce((sum, seconds) => sum + seconds, 0),
      timeLimit: studyHourLimit,
    },
  })
}

/**
 * Shared by all studies in this process, so numbers go on from one member to the next.
 */
let issues = 0
/**
 * The default is worked out before the counter moves. A new check replaces the open one, whose
 * `bizCode` then counts as expired.
 */
function issue(study: SupervisedStudy, bizCode = makeId('superviseCheck', issues)) {
  issues++
  study.issued = bizCode
  return done({ returnData: { bizCode } })
}

/** Each check counts once, also when its answer got lost and it is sent again. */
function pass(study: SupervisedStudy, count: 'codeTimes' | 'faceTimes', bizCode: string, fault: string | false) {
  // A repeat of the last passed check skips the tests and the counting and gets the same count
  // again. A wrong answer leaves `issued` in place, so the member can retry the same check.
  if (bizCode !== study.passed) {
    if (bizCode !== study.issued) return refused(say('核验已过期，请重试', 'This check has expired. Please try again'))
    if (fault) return refused(fault)
    study[count]++
    study.passed = bizCode
  }
  return done({ [count]: study[count] })
}

/**
 * The `s` flag lets the dots match any byte, line breaks included.
 */
const STARTS = { picture: /^(?:\x89PNG|\xff\xd8\xff|RIFF.{4}WEBP)/s, video: /^(?:.{4}ftyp|\x1a\x45\xdf\xa3)/s }
/** A stored file that really is one. */
function isProof(call: SiteCall, kind: keyof typeof STARTS): boolean {
  const file = storeOf(call).records.get(String(call.body.fileId))
  // Latin-1 turns each byte into one character, so the patterns can name bytes such as \x89.
  // Sixteen bytes are enough, as the longest pattern spans twelve.
  return Boolean(file && STARTS[kind].test(storeOf(call).bytesOf(file).toString('latin1', 0, 16)))
}

export default {
  'POST api/v1/supervise-adapter/progress/register': register,
  'POST api/v1/supervise-adapter/video/on-hook': within(plan),
  'POST api/v1/supervise-adapter/study/hour': within(hour),
  'POST api/v1/supervise-adapter/study/end': within((study) => {
    // Ends every log that is still open, in the order of their opening; those that ended before
    // aren't listed twice.
    study.ended.push(...[...study.logs.keys()].filter((logId) => !study.ended.includes(logId)))
    return done()
  }),
  'POST api/v1/supervise-adapter/check/code': within((study) => issue(study, String(1000 + ((issues * 7919) % 9000)))),
  'POST api/v1/supervise-adapter/check/face': within((study) => issue(study)),
  'POST api/v1/supervise-adapter/check/code/commit': within((study, { body }) =>
    pass(
      study,
      'codeTimes',
      body.bizCode,
      String(body.verificationCode).trim() !== study.issued && say('验证码错误', 'Wrong code'),
    ),
  ),
  'POST api/v1/supervise-adapter/check/face/commit': within((study, call) =>
    pass(
      study,
      'faceTimes',
      call.body.bizCode,
      !isProof(call, 'picture') && say('未识别到人脸，请重拍', 'There is no face in the picture'),
    ),
  ),
  'POST api/v1/supervise-adapter/check/video/commit': within((study, call) => {
    // Once a recording was accepted, sending it again succeeds without looking at the file.
    if (!study.hasFaceRecord && !isProof(call, 'video'))
      return refused(say('视频无法播放，请重新录制', "The video can't be played. Please record it again"))
    study.hasFaceRecord = true
    return done({ hasFaceRecord: true })
  }),
  'POST api/v1/supervise-adapter/file/upload-file': (call) => [takeUpload(call)],
} satisfies SiteAnswers
