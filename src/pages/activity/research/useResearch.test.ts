/*
 * Runs the questionnaire composable with its feedback boxes and three of its requests mocked, so a
 * test sees what was asked for, shown and handed in. `beforeEach` sets up a paper with one
 * question and a submission that succeeds; a test overrides these where it needs another paper or
 * a failure. `begin` starts the composable in an effect scope, waits for the first load and
 * returns its refs together with the callback spies. Tests then write answers straight into the
 * question objects and call `submitForm` or `change`; stopping the scope plays the member leaving
 * the page.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { alertBox, confirmBox, toast } from '@/common/feedback/feedback'
import { getAccess, getResearchListAction, submitDataResearchAction } from './research.api'
import { useResearch } from './useResearch'

// `confirmBox` says yes unless a test queues another reply, so questions to the member don't hold
// up a submission by default.
vi.mock('@/common/feedback/feedback', () => ({
  toast: vi.fn(),
  showFailure: vi.fn(),
  alertBox: vi.fn(),
  confirmBox: vi.fn(async () => true),
}))
// The rest of the module stays real, because the composable also calls `isTran` from it when
// questions are left open.
vi.mock('./research.api', async (original) => ({
  ...(await original<object>()),
  getResearchListAction: vi.fn(),
  submitDataResearchAction: vi.fn(),
  getAccess: vi.fn(async () => ({})),
}))

/**
 * The answers below hold the option's `name`, '0', and not its id 'o'.
 */
const question = {
  id: 'q',
  type: 1,
  content: '',
  required: 1,
  dimensionId: 'd',
  questionAttrs: [{ id: 'o', name: '0', value: '' }],
}
// Unsent answers are filed by type, id and business id, which most tests share, so storage left
// over from one test could fill in the paper of the next.
beforeEach(() => {
  vi.clearAllMocks()
  localStorage.clear()
  vi.mocked(getResearchListAction).mockImplementation(async () => ({
    researchQuestionary: { id: 'r', type: 1, dimensions: [{ id: 'd', questions: [question] }] },
  }))
  vi.mocked(submitDataResearchAction).mockResolvedValue([{ researchRecordId: '9' }])
})
/**
 * Returns after the first load, so `questions.value[0]` is there at once. The scope comes along
 * for tests that stop it.
 */
async function begin(lecturers: { id: string; lecturerName: string; researchRecordId: string }[] = []) {
  const [onDone, onRefused, scope] = [vi.fn(), vi.fn(), effectScope()]
  const research = scope.run(() =>
    useResearch({ type: 'detail', id: 'r', lecturers, show: vi.fn(), onAnswered: vi.fn(), onDone, onRefused }),
  )!
  await flushPromises()
  return { ...research, onDone, onRefused, scope }
}

test('several lecturers: what was said of one stays and counts, and one who was not looked at holds all back', async () => {
  const { questions, person, submitForm, onDone } = await begin(
    ['a', 'b'].map((id) => ({ id, lecturerName: id, researchRecordId: `record ${id}` })),
  )
  questions.value[0]!.answer = ['0']
  await submitForm()
  // Only the paper of `a` has been loaded: 2 lecturers less 1 paper leaves 1 unseen, which brings
  // up the alert box and stops the submission.
  expect([vi.mocked(alertBox).mock.calls.length, onDone.mock.calls.length]).toEqual([1, 0])
  // Choosing a person loads their paper, and only a loaded paper counts as looked at.
  person.value = 'b'
  await flushPromises()
  expect(questions.value[0]!.answer).toEqual([])
  questions.value[0]!.answer = ['0']
  await submitForm()
  // Records come in the order in which the papers were loaded, each with the record id of its own
  // lecturer.
  expect(
    vi.mocked(submitDataResearchAction).mock.lastCall![0].records.map(({ researchRecordId }) => researchRecordId),
  ).toEqual(['record a', 'record b'])
  expect(onDone).toHaveBeenCalledWith('9')
})

test('too few choices about one lecturer lead back there', async () => {
  // Not required, yet one choice is still too few once anything is chosen.
  const choices = { ...question, type: 2, minChoice: 2, required: 0 }
  vi.mocked(getResearchListAction).mockImplementation(async () => ({
    researchQuestionary: { id: 'r', type: 1, dimensions: [{ id: 'd', questions: [choices] }] },
  }))
  const { questions, person, submitForm } = await begin(
    ['a', 'b'].map((id) => ({ id, lecturerName: id, researchRecordId: id })),
  )
  questions.value[0]!.answer = ['0']
  person.value = 'b'
  await flushPromises()
  questions.value[0]!.answer = ['0', '1']
  // `b` is on the screen and has two choices, so the first check passes. The gap is found only
  // when all papers are gone through, and `person` is set back to `a`.
  await submitForm()
  expect([person.value, vi.mocked(submitDataResearchAction).mock.calls.length]).toEqual(['a', 0])
})

test('an answer that ends the paper hands in nothing by a tap that missed', async () => {
  const end = { ...question.questionAttrs[0]!, skipRule: 1 }
  const ending = { ...question, questionAttrs: [end], dimensionQuestion: { skipMode: 1 } }
  vi.mocked(getResearchListAction).mockImplementation(async () => ({
    researchQuestionary: { id: 'r', type: 1, dimensions: [{ id: 'd', questions: [ending] }] },
  }))
  const { questions, change, onDone } = await begin()
  questions.value[0]!.answer = ['0']
  // Holds for one question only; the second `change` gets the default yes and hands the paper in.
  vi.mocked(confirmBox).mockResolvedValueOnce(false)
  await change(questions.value[0]!, end)
  expect(submitDataResearchAction).not.toHaveBeenCalled()
  await change(questions.value[0]!, end)
  expect(onDone).toHaveBeenCalledWith('9')
})

test('answers that weren’t sent are there again', async () => {
  const first = await begin()
  first.questions.value[0]!.answer = ['0']
  // Stopping a scope also ends the watchers in it, so this gives them their turn first.
  await flushPromises()
  first.scope.stop()
  expect((await begin()).questions.value[0]!.answer).toEqual(['0'])
})

test('only an answered refusal ends it; whoever has left hears of neither', async () => {
  const { questions, submitForm, onDone, onRefused, scope } = await begin()
  questions.value[0]!.answer = ['0']
  // Used up in this order: no status gives a toast, 422 with this code is shown but isn't final,
  // and a plain 422 calls `onRefused`. The fourth submission succeeds.
  vi.mocked(submitDataResearchAction)
    .mockRejectedValueOnce({ status: 0 })
    .mockRejectedValueOnce({ status: 422, body: { errorCode: 999001 } })
    .mockRejectedValueOnce({ status: 422 })
  await submitForm()
  // Too many at once: it may be taken later.
  await submitForm()
  expect([vi.mocked(toast).mock.calls.length, onRefused.mock.calls.length]).toEqual([1, 0])
  await submitForm()
  expect(onRefused).toHaveBeenCalledTimes(1)
  const last = submitForm()
  // Stopped while the request is under way: it still goes through, but `onDone` is held back.
  scope.stop()
  await last
  expect(onDone).not.toHaveBeenCalled()
})

test('what was sent is sent, also on a phone without room', async () => {
  const { questions, submitForm, onDone } = await begin()
  questions.value[0]!.answer = ['0']
  vi.spyOn(console, 'warn').mockReturnValue()
  // Has to come after `begin`, since loading calls `getItem`, which this stub lacks.
  vi.stubGlobal('sessionStorage', {
    setItem() {
      throw new Error('full')
    },
  })
  onTestFinished(() => void vi.unstubAllGlobals())
  await submitForm()
  expect(onDone).toHaveBeenCalledWith('9')
})

test('by a link: what was answered is shown, and what is over says so', async () => {
  const [onAnswered, scope] = [vi.fn(async () => undefined), effectScope()]
  const follow = async (access: object) => {
    vi.mocked(getAccess).mockResolvedValueOnce(access)
    const { refusal, research } = scope.run(() =>
      useResearch({
        type: 'detail',
        id: 'r',
        lecturers: [],
        isLinked: true,
        show: vi.fn(),
        onAnswered,
        onDone: vi.fn(),
        onRefused: vi.fn(),
      }),
    )!
    await flushPromises()
    return [refusal.value, Boolean(research.value)]
  }
  // A time of 1 is long past: as an end it closes the questionnaire, as a start it leaves it open.
  // A record goes before the closed reason, so the second case has no refusal, and no paper
  // either.
  expect([
    await follow({ endTime: 1 }),
    await follow({ researchRecordId: '9', endTime: 1 }),
    await follow({ startTime: 1 }),
  ]).toEqual([
    ['mrl.239622746160631808', false],
    ['', false],
    ['', true],
  ])
  expect(onAnswered.mock.calls).toEqual([['9', []]])
  scope.stop()
})

test('by a link the people are found that it is about, and an answer is looked at person by person', async () => {
  const people = ['a', 'b'].map((id) => ({ id, lecturerName: id, researchRecordId: `record ${id}` }))
  const askedFor = () => vi.mocked(getResearchListAction).mock.calls.map(([, id, about]) => [id, about])
  const use = (options: Pick<Parameters<typeof useResearch>[0], 'type' | 'lecturers' | 'isLinked'>) =>
    effectScope().run(() =>
      useResearch({ id: 'r', show: vi.fn(), onAnswered: vi.fn(), onDone: vi.fn(), onRefused: vi.fn(), ...options }),
    )!
  // The linked page starts without lecturers. They are taken from the access answer before the
  // paper is asked for, so the very first request already names `a`.
  vi.mocked(getAccess).mockResolvedValueOnce({ lecturers: people })
  const { lecturers } = use({ type: 'detail', lecturers: [], isLinked: true })
  await flushPromises()
  expect([lecturers.value, askedFor()]).toEqual([people, [['r', 'a']]])

  vi.mocked(getResearchListAction).mockClear()
  const { person } = use({ type: 'answer', lecturers: people })
  await flushPromises()
  person.value = 'b'
  await flushPromises()
  // With type 'answer' the record id of the person takes the place of 'r'.
  expect(askedFor().map(([id]) => id)).toEqual(['record a', 'record b'])
})
