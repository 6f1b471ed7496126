import { expect, test, vi } from 'vitest'
import * as api from './practice.api'
import { usePracticePaper } from './usePracticePaper'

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
  const { load, paper, name, index, questions } = usePracticePaper({ id: 'p', from: 'list', type: '1', memberId: 'm' })
  expect(await load()).toBe(3725)
  // Without the record's own id nothing could be handed in.
  expect([paper.value?.id, name.value, index.value]).toEqual(['record', 'Every day', 1])
  expect(questions.value.map(({ isSubmitted, isCorrect }) => [isSubmitted, isCorrect])).toEqual([
    [true, true],
    [false, undefined],
  ])
})
