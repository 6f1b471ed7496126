/*
 * Answers the local site's requests for rating a colleague. A draft can be kept and fetched again
 * through the cache address while the paper is being filled in. Submitting stores the evaluation
 * and drops the draft; from then on the paper is refused to that member for the same colleague.
 * Drafts and evaluations live in one book in the site's state, which all these handlers share.
 */
import type { EvaluateInfo, TestPaper } from '../test/talentTest.api'
import { fromNow, bilingual, makeId, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'

interface Evaluation {
  member: string
  evaluated: string
  businessId: string
  records: { questionId: string; answer: string }[]
  requestId?: string
}
/**
 * `kept` holds drafts just as the client sent them, while `sent` holds records already parsed from
 * JSON.
 */
export const makeTestBook = () => ({ kept: new Map<string, string>(), sent: [] as (Evaluation & { id: string })[] })
const bookOf = ({ state }: Pick<SiteCall, 'state'>) => state('talentTests', makeTestBook)

/**
 * Each ability has its Chinese name, its English name and then any number of questions. `paper`
 * takes them apart by position.
 */
const ABILITIES = [
  ['沟通', 'Talking', ['说清楚目标', 'Makes goals clear'], ['听取意见', 'Listens']],
  [
    '带教',
    'Coaching',
    ['及时反馈', 'Gives feedback in time'],
    ['示范操作', 'Shows how it is done'],
    ['鼓励提问', 'Encourages questions'],
  ],
] as const
/**
 * Each question is worth up to 500, so the two abilities total 1000 and 1500. The options are
 * turned round and come as 3, 2, 1, 0: the order to show has to be taken from `name`.
 */
function paper(id: string): TestPaper {
  return {
    id,
    name: say('班组长能力评估', 'Rating a Team Leader'),
    questionaryDetailRich: say('<p>请根据最近三个月的共事情况作答。</p>', '<p>Think of the last three months.</p>'),
    endTime: fromNow(20 * 86_400_000),
    dimensions: ABILITIES.map(([zh, en, ...questions], k) => ({
      id: `ability${k}`,
      name: say(zh, en),
      totalScore: questions.length * 500,
      questions: questions.map((words, n) =>
        bilingual(
          {
            id: `ability${k}-${n}`,
            // In no order of their own.
            questionAttrs: (['总是', '经常', '有时', '很少'] as const)
              .map((often, place) =>
                bilingual(
                  { id: `a${place}`, name: place },
                  { value: [often, ['Always', 'Often', 'Sometimes', 'Rarely'][place]!] },
                ),
              )
              .reverse(),
          },
          { content: words },
        ),
      ),
    })),
  }
}
/**
 * The member asking is the one who rates; the colleague must belong to the company, or the request
 * is refused.
 */
function infoOf({ company, member }: SiteCall, evaluatedId?: string): EvaluateInfo {
  const { fullName } =
    company.members.find(({ id }) => id === evaluatedId) ??
    refuse(30514, say('该成员不存在', 'There is no such member'))
  return {
    id: makeId('evaluation', 0),
    evaluatedMember: { fullName },
    member: { id: member.id, fullName: member.fullName },
    evaluation: 1,
  }
}
/**
 * Who rates, which questionnaire, and who is rated. Reading, writing and deleting a draft must
 * build the same key, or a draft would outlive its submission.
 */
const keyOf = ({ member }: SiteCall, id: string, memberId: string) => `${member.id} ${id} ${memberId}`

export default {
  'GET api/v1/exam/research-evaluation/front/cache': (call) =>
    bookOf(call).kept.get(keyOf(call, call.query.id!, call.query.memberId!)) ?? null,
  'POST api/v1/exam/research-evaluation/front/cache': (call) => {
    bookOf(call).kept.set(keyOf(call, call.body.id, call.body.memberId), call.body.answerRecords)
  },
  'GET api/v1/exam/research-evaluation/front/record-id': (call) => ({
    researchRecord: infoOf(call, call.query.evaluatedMemberId),
  }),
  'GET api/v1/exam/research-evaluation/front/paper': (call) =>
    bookOf(call).sent.some(
      ({ member, evaluated }) => member === call.member.id && evaluated === call.query.evaluatedMemberId,
    )
      ? refuse(30526, say('您已提交过该评估', 'You have sent this already'))
      : { researchQuestionary: paper(call.query.researchQuestionaryId!) },
  'GET api/v1/exam/research-evaluation/front/report': (call) =>
    call.query.evaluatorMemberId === call.member.id ? [infoOf(call, call.query.memberId)] : [],
  'GET api/v1/exam/research-evaluation/front/record': (call) => {
    // Looked up by the id given on submission, not by the people involved.
    const { records } =
      bookOf(call).sent.find(({ id }) => id === call.query.researchRecordId) ??
      refuse(30117, say('评估不存在', 'There is no such evaluation'), 404)
    // Answers are option names, and each step down from Always costs 100: '0', '1' and '3' make
    // 500 + 400 + 200 = 1100. The paper gets a fixed id, since an evaluation doesn't store that of
    // its questionnaire.
    return {
      researchQuestionary: {
        ...paper('talent'),
        score: records.reduce((sum, { answer }) => sum + 500 - Number(answer) * 100, 0),
        researchAnswerRecordMaps: [{ researchAnswerRecords: records }],
      },
    }
  },
  'POST api/v1/exam/research-evaluation/front/submit': (call) => {
    const { sent, kept } = bookOf(call)
    const {
      researchQuestionaryId,
      evaluatedMemberId: evaluated,
      businessId,
      researchAnswerRecords,
      requestId,
    } = call.body
    const records = JSON.parse(researchAnswerRecords)
    // The questionnaire isn't compared, so a member has one evaluation for each colleague; the
    // paper request checks by the same two ids.
    const before = sent.find((one) => one.member === call.member.id && one.evaluated === evaluated)
    // Sent again after a lost answer.
    if (before && requestId && before.requestId === requestId) before.records = records
    else if (before) refuse(30526, say('您已提交过该评估', 'You have sent this already'))
    else
      sent.push({
        id: makeId('sentEvaluation', sent.length),
        member: call.member.id,
        evaluated,
        businessId,
        records,
        requestId,
      })
    // Comes last, so a refused submission leaves the draft in place.
    kept.delete(keyOf(call, researchQuestionaryId, evaluated))
  },
} satisfies SiteAnswers
