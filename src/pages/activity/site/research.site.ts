/*
 * Answers the questionnaire requests of the local site out of one research book. The exam and
 * training addresses share their handlers: `toAnswer` gives an empty paper, `submit` puts an
 * answer into the book and `shown` gives it back. Access and the class's list look into the same
 * book to tell whether the member has answered, so both change once something was submitted.
 */
import type { AnswerRecord } from '../research/research.api'
import { ABOUT_LECTURERS, makeResearchBook } from './researchBook'
import { periodOf } from '~/local/site/periods'
import { fromNow, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'

const DAY = 86_400_000
/**
 * Every handler must ask under this same name, or it wouldn't see what `submit` has added.
 */
const bookOf = ({ state }: Pick<SiteCall, 'state'>) => state('research', makeResearchBook)
const toAnswer = (call: SiteCall) => ({
  researchQuestionary: {
    ...bookOf(call).paperOf(call.query.researchQuestionaryId!),
    ...periodOf(call.company, call.query.researchQuestionaryId!),
  },
})
/**
 * Takes the id of a whole answer or of one record in it, and finds only answers of the member who
 * asks. The answer's id brings all its records; a record's id, such as `record 5`, brings those
 * about that one person.
 */
function shown(call: SiteCall) {
  const { answered, paperOf } = bookOf(call)
  const { researchRecordId: asked } = call.query
  const isAsked = ({ researchRecordId }: AnswerRecord) => researchRecordId === asked
  const answer =
    answered.find(
      ({ id, member, records }) => member.id === call.member.id && (id === asked || records.some(isAsked)),
    ) ?? refuse(30117, say('答卷不存在', 'There is no such answer'), 404)
  // About several people: a record for each.
  const records = answer.id === asked ? answer.records : answer.records.filter(isAsked)
  // `researchAnswerRecordMaps` is what makes `useResearch` treat the paper as read-only and skip
  // restoring unsent answers. Records carry no time of their own here, so each gets that of the
  // answer.
  return {
    researchQuestionary: {
      ...paperOf(answer.researchId),
      researchAnswerRecordMaps: [
        { researchAnswerRecords: records.map((record) => ({ ...record, createTime: answer.createTime })) },
      ],
    },
  }
}
/**
 * The records arrive as a JSON string. The reply is a list because the client reads the record id
 * from its first element.
 */
const submit = (call: SiteCall) => {
  const { researchQuestionaryId, businessId, classId, researchAnswerRecords, requestId } = call.body
  return [
    {
      researchRecordId: bookOf(call).add(
        researchQuestionaryId,
        call.member,
        JSON.parse(researchAnswerRecords),
        businessId ?? classId,
        requestId,
      ).id,
    },
  ]
}

/** Of a class: one paper for each of its lecturers, handed in together. */
const aboutLecturers = () => ({ id: ABOUT_LECTURERS, name: say('讲师评估', 'Rating the Lecturers') })
/**
 * Members without a `lecturerId` drop out. The person's id is the lecturer's, but the record id is
 * made from the member's.
 */
const lecturersOf = ({ company }: SiteCall) =>
  company.members.flatMap(({ id, fullName, lecturerId }) =>
    lecturerId ? [{ id: lecturerId, lecturerName: fullName, researchRecordId: `record ${id}` }] : [],
  )

/**
 * In the list every survey has status 3 and the query counts one lower: 2 finds them all, 1 finds
 * none, and 0 or no status doesn't filter. In the class's list a paper counts as finished only if
 * it was answered under that `classId`.
 */
export default {
  'GET api/v1/exam/research-activity/front/detail': toAnswer,
  'GET api/v1/training/research/front/detail': toAnswer,
  'GET api/v1/exam/research-record/front/detail': shown,
  'GET api/v1/training/research/front/view': shown,
  'POST api/v1/exam/research-record/front/submit': submit,
  'POST api/v1/exam/research-record/front/batch-submit': submit,
  'POST api/v1/training/research/front/submit': submit,
  'GET api/v1/exam/research-activity/front/access': (call) => ({
    researchRecordId: bookOf(call).find(call.query.id!, call.member.id, call.query.businessId)?.id,
    ...periodOf(call.company, call.query.id!),
    ...(call.query.id === aboutLecturers().id && { lecturers: lecturersOf(call) }),
  }),
  'GET api/v1/exam/research-activity/front/list': ({ company, query }) =>
    page(
      Object.values(company.surveys)
        .map(({ id, name }, n) => ({
          id,
          name,
          status: 3,
          ...periodOf(company, id),
          joinNumber: 128 - n * 40,
        }))
        .filter(({ status }) => !Number(query.status) || status === Number(query.status) + 1),
      { page: query.pageNum, pageSize: query.size },
    ).items,
  'GET api/v1/training/research/front/assess-list': (call) =>
    [...Object.values(call.company.surveys), aboutLecturers()].map(({ id, name }, n) => ({
      businessId: id,
      ownerId: call.query.classId,
      businessName: name,
      required: Number(n !== 1),
      activityStatus: 2,
      activityType: 2,
      startTime: fromNow(-DAY),
      endTime: fromNow(5 * DAY),
      classStudentActivityProgress: {
        finishStatus: Number(Boolean(bookOf(call).find(id, call.member.id, call.query.classId))),
      },
      classInfo: { status: 5, startTime: fromNow(-DAY) },
    })),
} satisfies SiteAnswers
