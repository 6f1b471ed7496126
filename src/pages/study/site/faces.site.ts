/*
 * Serves the face checks of a section and the faces and identities on file. A check finds its
 * point in the study book, compares the stored photo with the member's face on file and settles
 * the point. Passing also makes the book count what was held back behind that point. A face gets
 * on file by being added, or by the first check after an identity was entered if the company's
 * rule compares by identity.
 */
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import type { FacePoint } from './faceChecks'
import { facesOf, photoOf } from './faceFile'

/**
 * The rules of the current call are put into the book each time, so its face checks go by them and
 * not by those of an earlier call.
 */
const bookOf = ({ state, rules }: SiteCall) => Object.assign(state('study', makeStudyBook), { companyRules: rules })
const identitiesOf = ({ state }: SiteCall) => state('identities', () => new Map<string, string>())
/**
 * Without the setting this is `Number(undefined)`, which is NaN and not 0, so the rule has to be
 * set for identities to be used.
 */
const isByIdentity = ({ rules }: SiteCall) =>
  Number(
    (rules.FACE_CONFIG as { faceContrastCoursePickService?: number } | undefined)?.faceContrastCoursePickService,
  ) === 0

function pointOf(call: SiteCall): FacePoint {
  // The same lookup serves GET and POST; where both name a field, the body wins. A query carries
  // `gatherHour` as text, hence the `Number` below.
  const { sectionId, gatherHour } = { ...call.query, ...call.body }
  return (
    bookOf(call)
      .faces.of(call.member.id, sectionId)
      .points.find((point) => point.gatherHour === Number(gatherHour)) ??
    refuse(30402, say('没有这个核验点', 'There is no such check'))
  )
}
/** What was watched behind the point counts from here on. */
function pass(call: SiteCall, point: FacePoint): void {
  const book = bookOf(call)
  // Settling comes first: `watched` counts up to the first open point, so in the other order the
  // held seconds would stay held.
  book.faces.settle(point, true)
  book.watched(call.member.id, String(call.body.sectionId), [])
}

function check(call: SiteCall) {
  const point = pointOf(call)
  // A missing photo is refused before the point is touched, so it doesn't add to the failures.
  const photo =
    photoOf(call, String(call.body.attachmentId)) ??
    refuse(20151, say('未检测到人脸', 'There is no face in the picture'))
  const faces = facesOf(call)
  // The card's own picture isn't here: the first photo after the card was entered stands for it.
  if (isByIdentity(call) && identitiesOf(call).has(call.member.id) && !faces.has(call.member.id))
    faces.set(call.member.id, photo)
  // With no face on file this compares undefined with the photo, and the check fails.
  const result = faces.get(call.member.id) === photo
  if (result) pass(call, point)
  else bookOf(call).faces.settle(point, false)
  return { success: result, result, supportRound: !result && bookOf(call).faces.maySkip }
}

export default {
  'GET api/v1/course-study/face-check/gather-hours': (call) =>
    bookOf(call).faces.listed(call.member.id, call.query.sectionId),
  'POST api/v1/course-study/face-check': check,
  'POST api/v1/course-study/face-check/register': check,
  'POST api/v1/course-study/face-check/round': (call) => {
    if (!bookOf(call).faces.maySkip) refuse(130002, say('不能跳过人脸核验', "This check can't be skipped"))
    pass(call, pointOf(call))
  },
  'POST api/v1/course-study/face-check/audit': (call) => bookOf(call).faces.audit(pointOf(call)),
  'GET api/v1/course-study/face-check/audit': (call) => ({ auditStatus: pointOf(call).auditStatus }),

  'POST api/v1/human/face/accessSecret-validate': ({ body, member }) => ({
    status: body.accessSecret === member.password ? 1 : 0,
  }),
  'GET api/v1/human/face/on-file': (call) => ({ error_code: facesOf(call).has(call.member.id) ? 0 : 130006 }),
  'POST api/v1/human/face/add-update': (call) => {
    if (!call.body.imageStr) refuse(20151, say('未检测到人脸', 'There is no face in the picture'))
    // Decoding and encoding again gives the same form of base64 that `photoOf` returns, as `check`
    // compares the two texts exactly.
    facesOf(call).set(call.member.id, Buffer.from(call.body.imageStr, 'base64').toString('base64'))
    return { error_code: 0 }
  },
  'GET api/v1/human/face/identity': (call) => ({ result: identitiesOf(call).has(call.member.id) }),
  'POST api/v1/human/face/identity': (call) => {
    const { fullName, idCard } = call.body
    // A wrong name is an ordinary answer with a code, not a refusal, and leaves no identity
    // behind.
    if (fullName !== call.member.fullName) return { result: false, errorCode: 222352 }
    identitiesOf(call).set(call.member.id, idCard)
    return { result: true }
  },
} satisfies SiteAnswers
