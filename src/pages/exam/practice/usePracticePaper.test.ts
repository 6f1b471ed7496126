/*
 * Checks how `usePracticePaper` loads a practice and what it makes of the answers. Each test
 * replaces the requests it needs or fills the session storage, calls `load`, and reads the state
 * that comes back. Members and practices share their ids here, so what one test stores can be seen
 * by the next.
 */
import { expect, test, vi } from 'vitest'
import * as api from './practice.api'
import { resultKey, usePracticePaper } from './usePracticePaper'

test('a practice goes on from the record that the service keeps of it', async () => {
  const question = (id: string): api.PracticeQuestion => ({
    id,
    originalQuestionId: `of ${id}`,
    type: 1,
    content: '',
    questionAttrCopys: [{ id: 'o', name: 1, value: 'x', isRight: 1 }],
  })
  vi.spyOn(api, 'getPracticeDetail').mockResolvedValue({
    practiceRecord: { paper: { questions: [question('a'), question('b')], questionNum: 2 } },
    practiceRecordId: 'record',
    practiceName: 'Every day',
    practiceAnswerRecordList: [
      { originalQuestionId: 'of a', questionCopyId: 'a', answer: '1', isRight: 1, errorRule: 0 },
    ],
    time: '3725',
    currentIndex: 2,
  })
  // Type "1" from the list is the one combination for which the service is asked for a saved
  // record.
  const { load, paper, name, index, questions } = usePracticePaper({ id: 'p', from: 'list', type: '1', memberId: 'm' })
  expect(await load()).toBe(3725)
  // Without the record's own id nothing could be handed in.
  expect([paper.value?.id, name.value, index.value]).toEqual(['record', 'Every day', 1])
  expect(questions.value.map(({ isSubmitted, isCorrect }) => [isSubmitted, isCorrect])).toEqual([
    [true, true],
    [false, undefined],
  ])
})

test('other clients find a half-right answer as wrong, with its letters', async () => {
  // The first and third options are right, hence "A C". Choosing only "1" is wrong as a whole, yet
  // `isCorrect` is 1, since one right option is enough for that mark.
  const options = [1, 0, 1].map((isRight, at) => ({ id: `${at}`, name: at + 1, value: 'x', isRight }))
  const question = { id: 'a', originalQuestionId: 'of a', type: 2, content: '', questionAttrCopys: options }
  vi.spyOn(api, 'getPracticeEnter').mockResolvedValue({
    id: 'record',
    practiceId: 'p',
    practiceName: '',
    memberId: 'm',
    paper: { questions: [question], questionNum: 1 },
  })
  const { load, current, submit, entries } = usePracticePaper({ id: 'p', from: 'wrong', type: '1', memberId: 'm' })
  await load()
  current.value!.chosen = ['1']
  submit()
  expect(entries(true)).toMatchObject([{ isRight: 0, isWrong: 1, isCorrect: 1, correctItem: 'A C', myAnswerItem: 'A' }])
})

test('the look back counts nothing as an answer that was only ticked', async () => {
  const options = [{ id: 'o', name: '1', value: 'x', isRight: true }]
  const question = { id: 'a', type: 2, content: '', options, chosen: ['1'], isSubmitted: false }
  // Type "2" reads the result from session storage and sends no request. The question has no
  // `isCorrect`, so it stays among those shown, but its tick is removed.
  sessionStorage.setItem(resultKey('p', 'm'), JSON.stringify({ questionsList: [question] }))
  const { load, current } = usePracticePaper({ id: 'p', from: 'list', type: '2', memberId: 'm' })
  await load()
  expect(current.value!.chosen).toEqual([])
})

test('a paper that was asked for twice on a slow line takes no answer back', async () => {
  const question = { id: 'a', originalQuestionId: 'of a', type: 1, content: '', questionAttrCopys: [] }
  const found = {
    id: 'r',
    practiceId: 'p',
    practiceName: '',
    memberId: 'm',
    paper: { questions: [question], questionNum: 1 },
  }
  // The first request is answered at once. The second stays open until `come` is called, after the
  // member has chosen.
  let come = () => {}
  vi.spyOn(api, 'getPracticeEnter')
    .mockResolvedValueOnce(found)
    .mockReturnValue(new Promise((resolve) => (come = () => resolve(found))))
  const { load, current } = usePracticePaper({ id: 'p', from: 'wrong', type: '1', memberId: 'm' })
  // Both calls send their request before either has an answer. The later one finds `paper` already
  // set and returns without replacing the questions.
  const [first, second] = [load(), load()]
  await first
  current.value!.chosen = ['1']
  come()
  await second
  expect(current.value!.chosen).toEqual(['1'])
})
