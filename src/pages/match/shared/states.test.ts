/*
 * Pins down the rules that turn raw records of works and competitions into states, score texts and
 * enrolment choices. They are tested as plain functions, without a page or a server. The helpers
 * build partial records and cast them, so a case names just the fields that its outcome depends
 * on.
 */
import { expect, test } from 'vitest'
import { cardStatus, enrolment } from './competitionState'
import type { CompetitionDetail, CompetitionWork } from './match.types'
import { awardState, isPublished, micStatusVal, resultOf, scoreText, statusVal } from './workState'

/**
 * An empty prize means that nothing was won. `more` is spread last, so `won` can replace that
 * prize, and `scored` sets its limit on the work itself, not on its stage.
 */
const work = (entry: object, stage: object = {}, more: object = {}) =>
  ({
    processWorks: entry,
    competitionProcess: stage,
    competitionPrize: {},
    ...more,
  }) as CompetitionWork
const scored = { workScoreLimit: 1 }
const over = { isFinish: 1 }
const won = { competitionPrize: { id: '1', name: '一等奖' } }

// The cases fix an order of precedence: a prize (7) beats a refusal, and a refusal (2) beats the
// end of the stage. A missing publish record doesn't hold back the 6, while a flag of 0 keeps the
// work at 4.
test.each([
  ['waits', work({ review: 0 }), 0],
  ['refused, though the stage is over', work({ review: 2 }, over), 2],
  ['accepted', work({ review: 1 }), 1],
  ['being scored', work({ review: 1 }, {}, scored), 4],
  ['passed', work({ review: 1, result: 1 }, over, scored), 5],
  ['over without a result', work({ review: 1, result: 0 }, over, scored), 6],
  [
    'over, its results not told yet',
    work({ review: 1 }, over, { ...scored, processPublishRecord: { publishResultFlag: 0 } }),
    4,
  ],
  ['a prize before all else', work({ review: 2 }, over, won), 7],
])('state of a work in a list: %s', (_, one, state) => expect(micStatusVal(one)).toBe(state))

// A 6 needs both a finished stage and a published result; either alone gives `undefined`. A
// published result of 1 gives 5 even without the finish.
test('while the jury works, and before the results are told, nobody has failed a stage', () => {
  const told = { processPublishRecord: { publishResultFlag: 1 } }
  const ended = { competitionProcess: { id: '1', isFinish: 1 as const } }
  expect([{}, ended, told, { ...told, ...ended }, { ...told, result: 1 }].map(statusVal)).toEqual([
    undefined,
    undefined,
    undefined,
    6,
    5,
  ])
})
// `isPublished` takes a missing flag for published, yet `resultOf` stays silent when the whole
// record is missing. Flags may come as number or text.
test('a result shows once its stage has told it, not before', () => {
  const winner = work({ review: 1, result: 1 }, over, won)
  expect(resultOf({ ...winner, processPublishRecord: { publishResultFlag: 0 } })).toBeUndefined()
  expect(resultOf(winner)).toBeUndefined()
  expect(resultOf({ ...winner, processPublishRecord: { publishResultFlag: '1' } })).toBe(7)
  expect([undefined, 1, '1', 0].map(isPublished)).toEqual([true, true, true, false])
})
test('winners of a stage, scores and cards', () => {
  expect([work({}, over), work({ result: 2 }, over), work({ result: 1 }), work({}, {}, won)].map(awardState)).toEqual([
    4,
    6,
    undefined,
    7,
  ])
  // Hundredths become one decimal, rounded, without a trailing zero: 955 gives 9.6 and 800 gives
  // 8.
  expect([850, 800, 955, undefined].map(scoreText)).toEqual(['8.5', '8', '9.6', '0'])
  // Status 0 has a mark of its own in the map, but cards show it as ended, just like the unknown
  // 9.
  expect([0, 2, 6, 9].map((status) => cardStatus(status).text)).toEqual([
    'mrl.105074',
    'mrl.105061',
    'mrl.105153',
    'mrl.105074',
  ])
})

const [BEGIN, END] = [100, 200]
/**
 * The stage starts at 150, inside the enrolment span of 100 to 200, so 120 and 160 fall on either
 * side of its start. The check against `undefined` lets status 0 still make an enrolment.
 */
const match = (reviewStatus?: number, more: Partial<CompetitionDetail> = {}) =>
  ({
    requireRegist: 1,
    registBegin: BEGIN,
    registEnd: END,
    // The only stage is the current one, also where the competition doesn't name it.
    competitionProcesses: [{ id: 's', startTime: 150 }],
    ...(reviewStatus !== undefined && { competitionRegist: { reviewStatus } }),
    ...more,
  }) as CompetitionDetail
// `inSignEnd` tells whether the block shows, not whether enrolment is open: at 50 it is true while
// `inSignUp` is false. For an accepted member it turns false between 120 and 160, as the stage
// begins at 150.
test.each([
  ['not open yet', match(), 50, { inSignEnd: true, inSignUp: false, canCancel: false }],
  ['open', match(), 120, { inSignUp: true, regBtnTitle: 'mrl.105139' }],
  ['waiting', match(0), 160, { inSignEnd: true, canCancel: true, signPass: false }],
  ['passed, the stage not begun', match(1), 120, { inSignEnd: true, signPass: true }],
  ['passed, the stage begun', match(1), 160, { inSignEnd: false }],
  ['refused', match(2), 160, { inSignUp: true, regBtnTitle: 'mrl.104349' }],
  ['closed', match(3), 201, { inSignEnd: false }],
  ['open without an end', match(undefined, { registEnd: undefined }), 201, { inSignEnd: true, inSignUp: true }],
  ['nobody has to enrol', match(undefined, { requireRegist: 0 }), 120, { inSignEnd: false }],
])('enrolment: %s', (_, one, now, expected) => expect(enrolment(one, now)).toMatchObject(expected))
